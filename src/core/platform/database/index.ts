import { openExpoDriver } from './expoDriver';
import { typed } from './problems';
import { COMMON_SETTINGS } from './settings';
import type { OpenDatabase } from './types';

export const openDatabase: OpenDatabase = name =>
  typed(() => openExpoDriver(`${name}.db`, `${COMMON_SETTINGS}; pragma busy_timeout = 500`));
