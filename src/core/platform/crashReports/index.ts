import type { CrashReports } from './types';

export const crashReports: CrashReports = { available: false, report: () => {}, setRoute: () => {} };
