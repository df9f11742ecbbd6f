import { eq } from 'drizzle-orm';
import { useEffect, useState } from 'react';
import type { NotificationRecord } from '@/core/network/answers/notifications';
import { defineTable, flag, number, text } from '@/core/storage/database/columns';
import { database } from '@/core/storage/database/database';
import { useLiveQuery } from '@/core/storage/database/useLiveQuery';
import { useAppSelector } from '@/core/store/store';
import { AppStateType, useAppState } from '@/core/utils/hooks/useAppState';
import { useDebounce } from '@/core/utils/hooks/useDebounce';
import { useEmitter } from '@/core/utils/hooks/useEmitter';
import { ProfileType } from '@/features/people/constants/profileType';
import { getBadgeCountOfGroupList } from '../data/groups/unread';
import { queryGroupsFiltered } from '../data/search/queries';
import { useChatStore } from './useChatStore';

/*
 * Narrow views of two tables. Badges are counted again after every message, and a whole group row would bring all its
 * members along. Only for reading: the tables are created and written through their full schemas.
 */
const countedGroups = defineTable('groups', {
  group_type: text(),
  parent_id: text(),
  is_staff: flag(),
  is_hidden: flag(),
  latest_seen: number(),
  current_message_id: number(),
});
const countedProfiles = defineTable('profiles', { type: text() });

const BURST = 600;
declare module '@/core/utils/emitter' {
  interface EventPayloads {
    [FORCE_UPDATE_BADGE]: undefined;
  }
}

const FORCE_UPDATE_BADGE = 'FORCE_UPDATE_BADGE';

/** What `useMainBadge` gives until the chats have been counted. */
export const noBadges = { messageBadge: 0, groupFolderBadge: 0, friendBadge: 0, notificationBadge: 0, totalBadge: 0 };
export type Badges = typeof noBadges;

interface NotificationState {
  notification: { notifications: { total_unseen: number; total_unread: number; messages: NotificationRecord[] } };
}
export const notificationBadgeSelector = (state: NotificationState) => state.notification.notifications.total_unseen;
export const notificationsSelector = (state: NotificationState) => state.notification.notifications.messages;
export const unReadNotificationsSelector = (state: NotificationState) => state.notification.notifications.total_unread;

/** Undefined until the chats have been read. */
function useUnreadCount(folderId?: string): number | undefined {
  const { groupFolders } = useChatStore();
  const groups = useLiveQuery(database.query(countedGroups, queryGroupsFiltered({ folderId, isStaff: true })));
  return groups && getBadgeCountOfGroupList(groups, { groupFolders });
}

/** Unread messages of one tab of the chat list, or of all chats. */
export const useBadgeByFolderId = (folderId?: string): number => useUnreadCount(folderId) ?? 0;

export const useGroupsBadge = () => useBadgeByFolderId();

/** Friend requests that wait for an answer. */
export const useFriendBadge = (): number =>
  useLiveQuery(database.query(countedProfiles, eq(countedProfiles.type, ProfileType.INVITATIONS)))?.length ?? 0;

/**
 * The badge counts of the tabs and the launcher icon. Updates are debounced, and paused while the app is in the
 * background.
 */
export function useMainBadge(folderId?: string): Badges {
  const appState = useAppState();
  const messages = useUnreadCount();
  const inFolder = useBadgeByFolderId(folderId);
  const friends = useFriendBadge();
  const notifications = useAppSelector(notificationBadgeSelector);
  const [badges, setBadges] = useState(noBadges);

  const publish = useDebounce(
    (messageBadge: number | undefined, groupFolderBadge: number, friendBadge: number, notificationBadge: number) =>
      messageBadge !== undefined &&
      setBadges({
        messageBadge,
        groupFolderBadge,
        friendBadge,
        notificationBadge,
        totalBadge: messageBadge + friendBadge + notificationBadge,
      }),
    BURST,
    { leading: false, trailing: true },
  );

  useEffect(() => {
    if (appState === AppStateType.ACTIVE) publish(messages, inFolder, friends, notifications);
  }, [appState, messages, inFolder, friends, notifications, publish]);
  useEmitter(FORCE_UPDATE_BADGE, () => publish(messages, inFolder, friends, notifications));

  return badges;
}
