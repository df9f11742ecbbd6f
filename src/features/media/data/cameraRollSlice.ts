import { createSlice, original, type PayloadAction } from '@reduxjs/toolkit';
import { isPersonLeaving } from '@/core/store/personalData';
import type { FileList } from '../functions/selectedFile';

interface CameraRollState {
  /** By album title, newest first. The empty title stands for all media. */
  cameraRollPhotos: Record<string, FileList>;
  /**
   * While an album is read again: the files of its previous list that the new pages haven't brought yet. The picker
   * shows these after them, or its grid would shrink to one page and lose its scroll position.
   */
  notReadAgain: Record<string, FileList>;
  /** In the order of picking. */
  cameraRollSelected: FileList;
  /** The `uri` at which a range selection starts. */
  idTicked?: string;
}

interface PhotosLoaded {
  albumName?: string;
  photos: FileList;
  /** Replaces the album's list. */
  isOverride?: boolean;
  /** A page of a fetch, which is appended. Other photos go in front. */
  isFetchList?: boolean;
}

/** Immer skips frozen values. Otherwise it would walk the whole library for each page, and freeze callers' records. */
const frozen = (list: FileList) => Object.freeze(list);

const NONE = frozen([]);

/** An album can have any title, also "constructor". */
export const listOf = (lists: Record<string, FileList>, albumName = '') =>
  Object.hasOwn(lists, albumName) ? lists[albumName] : undefined;

function without(list: FileList, others: FileList) {
  const uris = new Set(others.map(({ uri }) => uri));
  return list.filter(({ uri }) => !uris.has(uri));
}

const initialState: CameraRollState = { cameraRollPhotos: {}, notReadAgain: {}, cameraRollSelected: NONE };

export const cameraRollSlice = createSlice({
  name: 'cameraRoll',
  initialState,
  reducers: {
    updateCameraRollPhotos(draft, { payload }: PayloadAction<PhotosLoaded>): CameraRollState {
      const { albumName = '', photos, isOverride, isFetchList } = payload;
      const state: CameraRollState = original(draft)!;
      const known = listOf(state.cameraRollPhotos, albumName) ?? NONE;
      const rest = listOf(state.notReadAgain, albumName) ?? NONE;
      const withLists = (list: FileList, notRead: FileList) => ({
        ...state,
        cameraRollPhotos: { ...state.cameraRollPhotos, [albumName]: frozen(list) },
        notReadAgain: { ...state.notReadAgain, [albumName]: frozen(notRead) },
      });
      if (isOverride) return withLists([...photos], isFetchList ? without(known.concat(rest), photos) : NONE);
      // A photo that is saved during a fetch may be in a page already, and shifts the following pages by one.
      if (!isFetchList) return withLists(photos.concat(without(known, photos)), rest);
      return withLists(known.concat(without(photos, known.slice(-photos.length))), without(rest, photos));
    },
    /** What the fetch hasn't found again is no longer on the device. */
    finishCameraRollFetch(draft, { payload: albumName }: PayloadAction<string>): CameraRollState {
      const state: CameraRollState = original(draft)!;
      return { ...state, notReadAgain: { ...state.notReadAgain, [albumName]: NONE } };
    },
    removeCameraRollPhotos(draft, { payload }: PayloadAction<readonly string[]>): CameraRollState {
      const state: CameraRollState = original(draft)!;
      const removed = payload.map(uri => ({ uri }));
      const withoutRemoved = (lists: Record<string, FileList>) =>
        Object.fromEntries(Object.entries(lists).map(([title, list]) => [title, frozen(without(list, removed))]));
      return {
        ...state,
        cameraRollPhotos: withoutRemoved(state.cameraRollPhotos),
        notReadAgain: withoutRemoved(state.notReadAgain),
      };
    },
    updateCameraRollSelected: (draft, { payload }: PayloadAction<FileList>): CameraRollState => ({
      ...original(draft)!,
      cameraRollSelected: frozen([...payload]),
    }),
    updateIdTicked(state, { payload }: PayloadAction<string | undefined>) {
      state.idTicked = payload;
    },
  },
  // In a browser the library is the person's own, and is deleted with their other files.
  extraReducers: builder => builder.addMatcher(isPersonLeaving, () => initialState),
});

export const {
  updateCameraRollPhotos,
  finishCameraRollFetch,
  removeCameraRollPhotos,
  updateCameraRollSelected,
  updateIdTicked,
} = cameraRollSlice.actions;
export const cameraRollReducer = cameraRollSlice.reducer;
