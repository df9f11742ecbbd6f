import { createAction, createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { NotificationListAnswer, NotificationRecord } from '@/core/network/answers/notifications';
import { hasGaps } from '@/core/network/shapes';
import { isPersonLeaving } from '@/core/store/personalData';
import { getMilliseconds } from '@/core/utils/dates';
import { globalVariable } from '@/core/utils/globalVariable';
import { NotificationState } from '../constants/notificationState';
import { createNotificationMode, type PushPayload } from '../functions/createNotificationMode';

export type NotificationEntry = NotificationRecord;

const initialState = {
  notifications: { total_unseen: 0, total: 0, total_unread: 0, messages: [] as NotificationEntry[] },
};

/** `SEEN` needs no id. */
export interface StateReport {
  state: NotificationState;
  id?: string;
}

/** Tells the server, and changes what is shown at once. */
export const sendNotificationState = createAction<StateReport>('SEND_NOTIFICATION_STATE');

const timeOf = ({ created_at }: NotificationEntry) => getMilliseconds(created_at);

/** One entry for each id: at its first place, with its last content. */
const merge = (...lists: NotificationEntry[][]) => [...new Map(lists.flat().map(entry => [entry.id, entry])).values()];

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
      Object.assign(notifications, { total, total_unread, messages: merge(present, messages) });
    },

    /** What is newer than the last fetch. An entry that a push has brought already isn't counted again. */
    addNotificationItems(
      { notifications },
      { payload }: PayloadAction<Pick<NotificationListAnswer, 'messages' | 'total'>>,
    ) {
      if (payload.messages.length === 0) return;
      const present = new Set(notifications.messages.map(({ id }) => id));
      const counted = payload.messages.filter(({ id }) => present.has(id)).length;
      notifications.messages = merge(payload.messages, notifications.messages);
      if (!globalVariable.notificationActive) notifications.total_unseen += Math.max(0, payload.total - counted);
    },

    addNotificationItem({ notifications }, { payload }: PayloadAction<PushPayload>) {
      const entry = createNotificationMode(payload);
      if (notifications.messages.some(({ id }) => id === entry.id)) return;
      notifications.messages.unshift(entry);
      if (!globalVariable.notificationActive) notifications.total_unseen += 1;
    },

    updateNotificationStateSuccess({ notifications }, { payload }: PayloadAction<StateReport>) {
      if (payload.state === NotificationState.SEEN) notifications.total_unseen = 0;
      const opened = notifications.messages.find(({ id }) => id === payload.id);
      if (payload.state !== NotificationState.READ || !opened || opened.is_read) return;
      opened.is_read = true;
      notifications.total_unread = Math.max(0, notifications.total_unread - 1);
    },

    fetchNotificationBadgeSuccess({ notifications }, { payload }: PayloadAction<number>) {
      notifications.total_unseen = payload;
    },

    /** What is new, what has been read on another device, and what is gone, from the newest page. */
    followNewestPage({ notifications }, { payload }: PayloadAction<NotificationListAnswer>) {
      const { messages, total_unread } = payload;
      notifications.messages = merge(messages, notifications.messages);
      const marks = new Map(messages.map(({ id, is_read }) => [id, is_read]));
      // Then older entries, which aren't on the page, are read, too. An unreadable count is also 0.
      const areAllRead = total_unread === 0 && messages.every(({ is_read }) => is_read);
      // An invitation goes when its plan is cancelled. What a push brings may be newer than the page.
      const times = messages.map(timeOf);
      const isGone = (entry: NotificationEntry) =>
        !marks.has(entry.id) && timeOf(entry) > Math.min(...times) && timeOf(entry) < Math.max(...times);
      if (!hasGaps(messages)) notifications.messages = notifications.messages.filter(entry => !isGone(entry));
      // Also back to unread, as the count says: the server may not have heard yet what was read here.
      for (const entry of notifications.messages) entry.is_read = areAllRead || (marks.get(entry.id) ?? entry.is_read);
      notifications.total_unread = total_unread;
    },

    readAllNotificationSuccess({ notifications }) {
      for (const entry of notifications.messages) entry.is_read = true;
      notifications.total_unread = 0;
    },
  },
  extraReducers: builder => builder.addMatcher(isPersonLeaving, () => initialState),
});

export const {
  fetchNotificationsSuccess,
  addNotificationItems,
  addNotificationItem,
  updateNotificationStateSuccess,
  fetchNotificationBadgeSuccess,
  followNewestPage,
  readAllNotificationSuccess,
} = notificationSlice.actions;
export const notificationReducer = notificationSlice.reducer;
