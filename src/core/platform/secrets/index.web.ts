import { openStore } from '../keyValue';
import { indexedDbBackup } from './indexedDbBackup';
import type { Secrets } from './types';

export const secrets: Secrets = {
  ...openStore('Secrets'),
  protection: 'open',
  // Tests under Node load this file too, and have no IndexedDB.
  backup: 'indexedDB' in globalThis ? indexedDbBackup : undefined,
};
