/** A synchronous, persistent store for small strings. */
export interface KeyValueStore {
  /** Undefined if the key is missing. An empty string is a valid value. */
  get(key: string): string | undefined;
  /** Throws if the storage is full. */
  set(key: string, text: string): void;
  delete(key: string): void;
  keys(): string[];
  /** Calls the listener when the key changes, also from another browser tab. Returns an unsubscribe function. */
  onChange(key: string, listener: () => void): () => void;
}

export type KeyValueStoreName = 'default' | 'device' | 'Chat-Store' | 'Vererizi-Store' | 'Social-Store' | 'Map-Store';

/** Returns the same instance for the same name. */
export type OpenKeyValueStore = (name: KeyValueStoreName) => KeyValueStore;
