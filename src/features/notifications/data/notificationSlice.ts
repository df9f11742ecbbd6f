import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

export interface NotificationItem {
  id: string | number;
  created_at?: string | number;
  [field: string]: unknown;
}

interface NotificationState {
  notifications: { total_unseen: number; total: number; total_unread: number; messages: NotificationItem[] };
}

const initialState: NotificationState = {
  notifications: { total_unseen: 0, total: 0, total_unread: 0, messages: [] },
};

export const notificationSlice = createSlice({
  name: 'notification',
  initialState,
  reducers: {
    setBadge(state, { payload }: PayloadAction<number>) {
      state.notifications.total_unseen = payload;
    },
  },
  extraReducers: builder => builder.addCase('LOGOUT', () => initialState),
});

export const { setBadge } = notificationSlice.actions;
export const notificationReducer = notificationSlice.reducer;
