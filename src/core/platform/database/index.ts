import { openExpoDriver } from './expoDriver';
import { typed } from './problems';
import type { OpenDatabase } from './types';

export const openDatabase: OpenDatabase = name =>
  typed(() =>
    openExpoDriver(`${name}.db`, 'pragma journal_mode = wal; pragma synchronous = normal; pragma busy_timeout = 500'),
  );
