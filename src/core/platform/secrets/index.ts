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

/** 32 characters: the key length of AES-256 in bytes. */
const newKey = () => Array.from(random.bytes(32), byte => LETTERS[byte % LETTERS.length]).join('');

function openSecrets(): Secrets {
  try {
    let key = getItem(KEY_NAME);
    if (!key) {
      // An existing store can't be decrypted without its lost key.
      if (existsMMKV(STORE)) deleteMMKV(STORE);
      key = newKey();
      setItem(KEY_NAME, key);
    }
    const mmkv = createMMKV({ id: STORE, encryptionKey: key, encryptionType: 'AES-256' });
    return { ...withChanges(mmkvStore(mmkv)), protection: 'keyStore' };
  } catch {
    // Signing in again after a restart is better than storing a token unencrypted.
    return { ...withChanges(memoryStore()), protection: 'session' };
  }
}

export const secrets = openSecrets();
