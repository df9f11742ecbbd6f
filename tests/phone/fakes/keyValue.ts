/** MMKV, which comes through Nitro, and the key store that holds the key of the encrypted one. */
import { ignored, nativeObject, type Fake } from '../border';

export const keyValue: Fake = app => {
  const { keyValueStores: stores, keyStore } = app.android;

  function createMMKV({ id, encryptionKey }: { id: string; encryptionKey?: string }) {
    const kept = stores.get(id);
    // With another key, nothing of what was stored can be read.
    const values = kept && kept.encryptionKey === encryptionKey ? kept.values : new Map<string, string>();
    stores.set(id, { encryptionKey, values });
    return nativeObject(app, 'MMKV', {
      getString: (key: string) => values.get(key),
      getAllKeys: () => [...values.keys()],
      remove: (key: string) => values.delete(key),
      // Only this process writes.
      ...ignored('checkContentChanged'),
      set(key: string, value: unknown) {
        if (!key || typeof value !== 'string') app.faults.add(`MMKV can't store ${typeof value} under "${key}"`);
        values.set(key, String(value));
      },
    });
  }

  const hybridObjects: Record<string, object> = {
    MMKVPlatformContext: { getBaseDirectory: () => '/mmkv' },
    MMKVFactory: {
      createMMKV,
      initializeMMKV() {},
      existsMMKV: (id: string) => stores.has(id),
      deleteMMKV: (id: string) => stores.delete(id),
    },
  };

  return {
    turbo: { NitroModules: { install() {} } },
    globals: {
      NitroModulesProxy: nativeObject(app, 'Nitro', {
        version: '0.37.2',
        createHybridObject: (name: string) => nativeObject(app, name, hybridObjects[name] ?? {}),
        isHybridObject: () => false,
        box: (object: object) => ({ unbox: () => object }),
      }),
    },
    expo: {
      ExpoSecureStore: {
        getValueWithKeySync: (key: string) => keyStore.get(key) ?? null,
        setValueWithKeySync: (value: string, key: string) => void keyStore.set(key, value),
      },
    },
  };
};
