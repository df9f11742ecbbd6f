/*
 * A reporter that does nothing, so callers needn't check `available` first.
 */
import type { CrashReports } from './types';

export const unavailable: CrashReports = { available: false, report() {}, setRoute() {} };
