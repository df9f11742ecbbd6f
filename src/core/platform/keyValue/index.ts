/*
 * Opens MMKV stores by name, with change listeners added. The map keeps one instance per name, so
 * listeners hear changes made by other callers too.
 */
import { createMMKV } from 'react-native-mmkv';
import { withChanges } from './changes';
import { mmkvStore } from './mmkvStore';
import type { KeyValueStore, KeyValueStoreName, OpenKeyValueStore } from './types';

const opened = new Map<KeyValueStoreName, KeyValueStore>();

export const openKeyValueStore: OpenKeyValueStore = name => {
  const store = opened.get(name) ?? withChanges(mmkvStore(createMMKV({ id: name })));
  opened.set(name, store);
  return store;
};
