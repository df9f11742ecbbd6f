import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

interface GalleryEntry {
  node: unknown;
}

interface PhotosLoaded {
  /** The empty name stands for all photos of the device. */
  albumName?: string;
  photos: GalleryEntry[];
  isOverride?: boolean;
  isFetchList?: boolean;
}

const initialState: { photos: Record<string, GalleryEntry[]> } = { photos: {} };

export const cameraRollSlice = createSlice({
  name: 'cameraRoll',
  initialState,
  reducers: {
    updateCameraRollPhotos(state, { payload }: PayloadAction<PhotosLoaded>) {
      const { albumName = '', photos, isOverride, isFetchList } = payload;
      const known = state.photos[albumName] ?? [];
      if (isOverride) state.photos[albumName] = photos;
      else state.photos[albumName] = isFetchList ? [...known, ...photos] : [...photos, ...known];
    },
  },
});

export const { updateCameraRollPhotos } = cameraRollSlice.actions;
export const cameraRollReducer = cameraRollSlice.reducer;
