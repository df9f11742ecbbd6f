import { useEffect, useState } from 'react';
import { isRefusal } from '@/core/network/failure';
import { chatApi } from '@/core/network/services/registry';
import { interactions } from '@/core/platform/interactions';
import { getInt } from '@/core/utils/values';
import { GroupType } from '@/features/chat/constants/groupTypes';
import { fetchFolderList } from '@/features/chat/data/folders/fetchFolders';
import { pullGroup } from '@/features/chat/data/groups/fetchGroups';
import { listenerMyAppSupportGroup, removeListenerMyAppSupportGroup } from '@/features/chat/data/live/socketEvents';
import { reportRead } from '@/features/chat/data/messages/receipts';
import type { ChatParams } from '@/features/chat/data/opening/openChat';
import { getGoneText } from '@/features/chat/functions/groupKind';
import { isAppSupportGroup } from '@/features/chat/functions/supportChats';
import { useChatGroup, useChatUI } from '@/features/chat/hooks/useChatContext';
import { useGroupOrGone } from '@/features/chat/hooks/useGroup';
import { clearNotificationsByGroupId } from '@/features/notifications/data/clearNotifications';
import { VIEWING_TIME } from '../functions/SeenWatch';
import { isAppActive } from './useSeenWatch';

/**
 * Opening a room at its end counts as reading it. Afterwards, and where it opens at an older message, the list reports what
 * comes into view.
 */
function useOpeningSeenReport({ groupId, focusMessage }: ChatParams) {
  const { group } = useChatGroup();
  const { isFirstScroll: isFirstScrollRef } = useChatUI();
  const [newest, seen] = [getInt(group?.current_message_id), getInt(group?.latest_seen)];
  useEffect(() => {
    if (!isFirstScrollRef.current || focusMessage) return undefined;
    const timer = setTimeout(() => {
      if (newest > 0 && seen < newest && isAppActive()) void reportRead(groupId, newest);
    }, VIEWING_TIME);
    return () => clearTimeout(timer);
  }, [groupId, focusMessage, newest, seen, isFirstScrollRef]);

  useEffect(() => {
    const timer = setTimeout(() => (isFirstScrollRef.current = false), VIEWING_TIME);
    return () => clearTimeout(timer);
  }, [isFirstScrollRef]);
}

/** The folder tells staff whether they may still answer. A link or a push can open a room before the chat tab has fetched it. */
function useMissingFolder() {
  const { groupType, groupFolder, isStaff } = useChatGroup();
  const isMissing = groupType === GroupType.SUPPORT_FOLDER && isStaff && !groupFolder;
  useEffect(() => {
    if (isMissing) void fetchFolderList();
  }, [isMissing]);
}

/** Why there is no chat to show, as the key of a text; empty while it may still come. */
function useProblem({ groupId, draftGroup, isGroupVererizi, needFetchGroupDetail = true }: ChatParams) {
  const [problem, setProblem] = useState('');
  const { group, isGone } = useGroupOrGone(groupId);
  // The caller may have failed to fetch the chat.
  const needsFetch = needFetchGroupDetail || !group;
  useEffect(() => {
    if (!needsFetch) return undefined;
    const tell = (error: unknown) =>
      // Only a refusal says that the person isn't in the chat. On a bad line, members get no answer either.
      setProblem(isRefusal(error) ? getGoneText(groupId, undefined) : 'error_app_network_error');
    // The messages come first.
    const ask = isGroupVererizi ? chatApi.fetchGroupVereriziDetail : undefined;
    return interactions.runAfter(() => void pullGroup(groupId, ask).catch(tell));
  }, [groupId, isGroupVererizi, needsFetch]);

  if (group) return isGone ? getGoneText(groupId, group) : '';
  return draftGroup ? '' : problem;
}

/** What happens when a room opens. Returns why it can't be shown, as the key of a text, or an empty text. */
export function useRoomOpening(params: ChatParams): string {
  const { groupId } = params;
  useEffect(() => {
    clearNotificationsByGroupId(groupId);
    if (!isAppSupportGroup(groupId)) return undefined;
    listenerMyAppSupportGroup();
    return removeListenerMyAppSupportGroup;
  }, [groupId]);
  useOpeningSeenReport(params);
  useMissingFolder();
  return useProblem(params);
}
