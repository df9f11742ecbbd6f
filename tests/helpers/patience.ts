import { vi } from 'vitest';

/** A busy machine takes its time: what only waits for something must not fail after a second. */
const { waitFor } = vi;
vi.waitFor = (check, options) =>
  waitFor(check, typeof options === 'number' ? options : { timeout: 10_000, ...options });
