import { afterAll, vi } from 'vitest';

/** For files that share their modules: the next one finds the true functions, clock, globals and environment. */
export function endStandIns() {
  vi.restoreAllMocks();
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.unstubAllEnvs();
}

afterAll(endStandIns);
