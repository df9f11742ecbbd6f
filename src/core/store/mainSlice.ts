import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

export interface Coordinates {
  latitude: number;
  longitude: number;
}

/** A notification's data payload. Its keys determine which screen it opens. */
export type NotificationData = Record<string, unknown>;

interface MainState {
  errorMessage: string;
  /** The main screen is mounted, so a tapped notification can be opened at once. */
  hasMain: boolean;
  isInternetReachable: boolean;
  /** A notification that was tapped before the main screen existed, for the main screen to open. */
  notificationData?: NotificationData | null;
  location?: Coordinates;
}

const initialState: MainState = { errorMessage: '', hasMain: false, isInternetReachable: true };

export const mainSlice = createSlice({
  name: 'main',
  initialState,
  reducers: {
    setHasMain(state, { payload }: PayloadAction<boolean>) {
      state.hasMain = payload;
    },
    setNotificationData(state, { payload }: PayloadAction<NotificationData | null>) {
      state.notificationData = payload;
    },
    updateLocation(state, { payload }: PayloadAction<Coordinates>) {
      state.location = payload;
    },
    updateIsInternetReachable(state, { payload }: PayloadAction<boolean>) {
      state.isInternetReachable = payload;
    },
  },
});

export const { setHasMain, setNotificationData, updateLocation, updateIsInternetReachable } = mainSlice.actions;
export const mainReducer = mainSlice.reducer;
