/*
 * Chooses the reporter once, at load. `crashlytics` throws without its native module, so
 * `isLinked` is asked first.
 */
import { isLinked } from '../isLinked';
import { crashlytics } from './crashlytics';
import type { CrashReports } from './types';
import { unavailable } from './unavailable';

export const crashReports: CrashReports = isLinked('NativeRNFBTurboCrashlytics') ? crashlytics() : unavailable;
