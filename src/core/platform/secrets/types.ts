import type { KeyValueStore } from '../keyValue/types';

/** Where tokens lie. Same calls as any key-value store, of its own. */
export interface Secrets extends KeyValueStore {
  /**
   * - `keyStore`: encrypted, with a key that the system's key store guards.
   * - `session`: the key store failed; what is written is forgotten when the app ends, and never lies open.
   * - `open`: this platform (a browser, a test) has nothing to guard them with; they lie as open as settings do.
   */
  readonly protection: 'keyStore' | 'session' | 'open';
}
