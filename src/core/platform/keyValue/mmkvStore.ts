/*
 * Adapts an MMKV instance to the plain store interface; `withChanges` can then add listeners.
 */
import type { MMKV } from 'react-native-mmkv';
import type { PlainStore } from './changes';

export const mmkvStore = (mmkv: MMKV): PlainStore => ({
  get: key => mmkv.getString(key),
  set: (key, text) => mmkv.set(key, text),
  delete: key => void mmkv.remove(key),
  keys: () => mmkv.getAllKeys(),
});
