/*
 * Opens `name.db` through expo-sqlite with the common settings; a statement waits up to 500 ms for
 * a locked file.
 */
import { openExpoDriver } from './expoDriver';
import { typed } from './problems';
import { COMMON_SETTINGS } from './settings';
import type { OpenDatabase } from './types';

export const openDatabase: OpenDatabase = (name, options) =>
  typed(() => openExpoDriver(`${name}.db`, `${COMMON_SETTINGS}; pragma busy_timeout = 500`, options));
