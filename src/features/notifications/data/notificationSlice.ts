import { createAction, createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { NotificationListAnswer, NotificationRecord } from '@/core/network/answers/notifications';
import { isPersonLeaving } from '@/core/store/personalData';
import type { WorkerCallback } from '@/core/store/worker';
import { globalVariable } from '@/core/utils/globalVariable';
import { NotificationState } from '../constants/notificationState';

/** An entry of the notification list. */
export type NotificationItem = NotificationRecord;

const initialState = {
  notifications: { total_unseen: 0, total: 0, total_unread: 0, messages: [] as NotificationItem[] },
};

/** Tells the server, and changes what is shown at once. `SEEN` needs no id. */
export const sendNotificationState = createAction<{ state: NotificationState; id?: string; callback?: WorkerCallback }>(
  'SEND_NOTIFICATION_STATE',
);

/** One entry for each id: at its first place, with its last content. */
const merge = (...items: NotificationItem[]) => [...new Map(items.map(item => [String(item.id), item])).values()];

export const notificationSlice = createSlice({
  name: 'notification',
  initialState,
  reducers: {
    fetchNotificationsSuccess(
      { notifications },
      { payload }: PayloadAction<{ needClear: boolean; data: NotificationListAnswer }>,
    ) {
      const { messages, total, total_unread } = payload.data;
      const present = payload.needClear ? [] : notifications.messages;
      Object.assign(notifications, { total, total_unread, messages: merge(...present, ...messages) });
    },

    /** News, newest first. One that came over two ways counts once, and none while the list is being looked at. */
    addNotificationItems({ notifications }, { payload }: PayloadAction<NotificationItem[]>) {
      const present = new Set(notifications.messages.map(({ id }) => String(id)));
      const fresh = merge(...payload).filter(({ id }) => !present.has(String(id)));
      notifications.messages.unshift(...fresh);
      if (!globalVariable.notificationActive) notifications.total_unseen += fresh.length;
    },

    fetchNotificationBadgeSuccess({ notifications }, { payload }: PayloadAction<number>) {
      notifications.total_unseen = payload;
    },
  },
  extraReducers: builder =>
    builder
      .addCase(sendNotificationState, ({ notifications }, { payload }) => {
        if (payload.state === NotificationState.SEEN) notifications.total_unseen = 0;
        const opened = notifications.messages.find(({ id }) => id === payload.id);
        if (payload.state !== NotificationState.READ || !opened || opened.is_read) return;
        opened.is_read = true;
        notifications.total_unread = Math.max(0, notifications.total_unread - 1);
      })
      .addMatcher(isPersonLeaving, () => initialState),
});

export const { fetchNotificationsSuccess, addNotificationItems, fetchNotificationBadgeSuccess } =
  notificationSlice.actions;
export const notificationReducer = notificationSlice.reducer;
