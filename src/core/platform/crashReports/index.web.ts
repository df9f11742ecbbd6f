/*
 * Gives browsers the reporter that does nothing, so no report is sent.
 */
import type { CrashReports } from './types';
import { unavailable } from './unavailable';

export const crashReports: CrashReports = unavailable;
