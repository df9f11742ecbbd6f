import { createNextState } from '@reduxjs/toolkit';
import { persist, type PersistStorage } from 'zustand/middleware';
import { createStore } from 'zustand/vanilla';
import { openKeyValueStore } from '@/core/platform/keyValue';
import { onLocalDataCleared } from '@/core/storage/personal';
import { withDefaults } from '@/core/utils/objects';
import { isPlainRecord } from '@/core/utils/values';
import { chatStoreOperations, type ChatStoreOperations } from './chatStoreOperations';
import { emptyCollections, type ChatState } from './chatStoreState';
import { withLongLists } from './longLists';

/*
 * The persisted chat store: folders with their members, albums, running uploads, bookmarks and memo icons. They are
 * needed at start. Groups, messages and posts are in the database (`databaseChatStore`); their collections
 * here stay empty.
 */

const saved = withLongLists(openKeyValueStore('Chat-Store'), ['images']);

const isCollection = (value: unknown) =>
  isPlainRecord(value) &&
  (isPlainRecord(value.byGroupId) || (isPlainRecord(value.byId) && Array.isArray(value.allIds)));

function readState(name: string): Partial<ChatState> {
  try {
    const { state } = saved.read(name) as { state?: unknown };
    const fields = Object.entries(isPlainRecord(state) ? state : {});
    return Object.fromEntries(fields.filter(([name, value]) => name === 'memoIcons' || isCollection(value)));
  } catch {
    return {};
  }
}

const storage: PersistStorage<ChatState> = {
  getItem: name => ({ state: readState(name) as ChatState, version: 0 }),
  setItem(name, value) {
    try {
      saved.write(name, value);
    } catch (error) {
      // A browser's storage can be full. The state in memory stays valid, and the next change saves again.
      console.warn('CheckStore: the chat store could not be saved', error);
    }
  },
  removeItem: saved.clear,
};

export const chatStore = createStore<ChatState & ChatStoreOperations>()(
  persist(
    (set, get) => ({
      ...emptyCollections(),
      ...chatStoreOperations(recipe => set(state => createNextState(state, recipe)), get),
    }),
    {
      name: 'chat-storage',
      storage,
      merge: withDefaults,
      partialize: state =>
        Object.fromEntries(Object.entries(state).filter(([, value]) => typeof value !== 'function')) as ChatState &
          ChatStoreOperations,
    },
  ),
);

/** The store's state and operations, for code outside components. */
export const getChatStore = chatStore.getState;

/** Deletes the saved copy. What is in memory stays, and is saved again with the next change. */
export const clearChatStore = saved.clear;

onLocalDataCleared(() => chatStore.setState({ ...emptyCollections(), memoIcons: undefined }));
