/*
 * Reads the picker's photos and selection from the store. The curried selectors take an album
 * title first, and without one they read the list of all media. The `getCurrent…` functions take a
 * snapshot, so a component that calls them isn't rendered again on a change.
 */
import type { RootState } from '@/app/store';
import { store } from '@/core/store/store';
import { listOf } from './cameraRollSlice';

export const getCameraRollPhotos = (albumName?: string) => (state: RootState) =>
  listOf(state.cameraRoll.cameraRollPhotos, albumName);

export const getPhotosNotReadAgain = (albumName?: string) => (state: RootState) =>
  listOf(state.cameraRoll.notReadAgain, albumName);

export const getCameraRollSelected = (state: RootState) => state.cameraRoll.cameraRollSelected;

export const getSelectedCount = (state: RootState) => getCameraRollSelected(state).length;

export const getIdTickedSelector = (state: RootState) => state.cameraRoll.idTicked;

/** The album's list as the picker has it now; undefined if it was never fetched. */
export function getCurrentPhotoList(albumName?: string) {
  // While [a, b] are read again and c isn't yet, this gives [a, b, c].
  const state = store.getState();
  return getCameraRollPhotos(albumName)(state)?.concat(getPhotosNotReadAgain(albumName)(state) ?? []);
}

export const getCurrentSelection = () => getCameraRollSelected(store.getState());
