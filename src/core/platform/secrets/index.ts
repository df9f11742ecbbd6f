import { getItem, setItem } from 'expo-secure-store';
import { createMMKV, deleteMMKV, existsMMKV } from 'react-native-mmkv';
import { withChanges } from '../keyValue/changes';
import { memoryStore } from '../keyValue/memoryStore';
import { mmkvStore } from '../keyValue/mmkvStore';
import { random } from '../random';
import type { Secrets } from './types';

const STORE = 'Secrets';
const KEY_NAME = 'vemochat.secrets';
const LETTERS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_';

/** 32 letters, which is as many bytes as the cipher takes. */
const newKey = () => Array.from(random.bytes(32), byte => LETTERS[byte % LETTERS.length]).join('');

function openSecrets(): Secrets {
  try {
    let key = getItem(KEY_NAME);
    if (!key) {
      // What the store holds can't be read without the key that it was written with.
      if (existsMMKV(STORE)) deleteMMKV(STORE);
      key = newKey();
      setItem(KEY_NAME, key);
    }
    const mmkv = createMMKV({ id: STORE, encryptionKey: key, encryptionType: 'AES-256' });
    return { ...withChanges(mmkvStore(mmkv)), protection: 'keyStore' };
  } catch {
    // Signing in again after a restart is better than a token that lies open.
    return { ...withChanges(memoryStore()), protection: 'session' };
  }
}

export const secrets = openSecrets();
