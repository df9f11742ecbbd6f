import type { KeyValueStore } from '../keyValue/types';

/** One text that survives a kill of the app from the moment `write` resolves. */
export interface Backup {
  read(): Promise<string | undefined>;
  /** `undefined` deletes it. */
  write(text: string | undefined): Promise<void>;
}

/** A separate key-value store for tokens. */
export interface Secrets extends KeyValueStore {
  /**
   * - `keyStore`: encrypted, with a key that the system's key store guards.
   * - `session`: the key store failed, so values are kept in memory only.
   * - `open`: this platform (a browser, a test) has no key store, so they are stored like settings.
   */
  readonly protection: 'keyStore' | 'session' | 'open';
  /** Only where `set` reaches the disk late: a browser writes `localStorage` out some seconds afterwards. */
  readonly backup?: Backup;
}
