/*
 * Keeps one number in a Redux slice: it starts at 0, and each updateVersionCode replaces it with
 * the payload.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

const initialState: { versionCode: number } = { versionCode: 0 };

export const profileSlice = createSlice({
  name: 'profile',
  initialState,
  reducers: {
    updateVersionCode(state, { payload }: PayloadAction<number>) {
      state.versionCode = payload;
    },
  },
});

export const { updateVersionCode } = profileSlice.actions;
export const profileReducer = profileSlice.reducer;
