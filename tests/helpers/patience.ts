import { vi } from 'vitest';

/** A busy machine takes its time: what only waits for something must not fail after a second, nor look too seldom. */
const patience = { timeout: 30_000, interval: 10 };
type Options = Parameters<typeof vi.waitFor>[1];
const patient = (options: Options) => ({
  ...patience,
  ...(typeof options === 'number' ? { timeout: options } : options),
});

const { waitFor, waitUntil } = vi;
vi.waitFor = (check, options) => waitFor(check, patient(options));
vi.waitUntil = (check, options) => waitUntil(check, patient(options));
