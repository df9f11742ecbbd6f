/** Small texts that outlive the app's restart. Every call answers at once. */
export interface KeyValueStore {
  /** Nothing when the key is absent; an empty text is a text. */
  get(key: string): string | undefined;
  /** Replaces what stood there. Throws when the device has no room left. */
  set(key: string, text: string): void;
  delete(key: string): void;
  keys(): string[];
  /** Tells each change of the key, by whichever part of the app or other browser tab. Returns the way to stop. */
  onChange(key: string, listener: () => void): () => void;
}

export type KeyValueStoreName = 'default' | 'device' | 'Chat-Store' | 'Vererizi-Store' | 'Social-Store' | 'Map-Store';

/** Gives the one store of that name; two callers share it. */
export type OpenKeyValueStore = (name: KeyValueStoreName) => KeyValueStore;
