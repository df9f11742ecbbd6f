/*
 * Reads albums and their upload jobs out of the chat store, so a component draws again when the
 * part it selected changes. Ids may be missing, and a lookup that finds nothing gives an empty
 * list or undefined. Nothing is requested here.
 */
import { useStore } from 'zustand';
import { chatStore } from '@/features/chat/data/store/chatStore';
import { selectAlbum, selectUploadAlbum } from '@/features/chat/data/store/chatStoreState';

type Id = string | null | undefined;

/**
 * One shared array: a new [] from a selector would count as a change on each read.
 */
const NO_IDS: readonly string[] = [];

/** A group's albums, in the order in which they were stored. */
export function useAlbums(groupId: Id) {
  const stored = useStore(chatStore, state => state.albums.byGroupId[groupId ?? '']);
  const albumIds = stored?.allIds ?? NO_IDS;
  return { albumIds, albums: albumIds.map(id => ({ id, name: stored?.byId[id]?.name })) };
}

export const useAlbum = (groupId: Id, albumId: Id) =>
  useStore(chatStore, state => selectAlbum(state, groupId, albumId));

/** The ids of an album's upload jobs. */
export const useUploadAlbums = (groupId: Id, albumId: Id) =>
  useStore(chatStore, state => state.uploadAlbums.byGroupId[groupId ?? '']?.[albumId ?? '']?.allIds ?? NO_IDS);

export const useUploadAlbum = (groupId: Id, albumId: Id, uploadId: Id) =>
  useStore(chatStore, state => selectUploadAlbum(state, groupId, albumId, uploadId));
