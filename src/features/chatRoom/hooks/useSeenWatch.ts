import { useEffect, useState, type RefObject } from 'react';
import { useStore } from 'zustand';
import { appState } from '@/core/platform/appState';
import { useIsLooking } from '@/core/ui/useIsInFront';
import { globalVariable } from '@/core/utils/globalVariable';
import { AppStateType } from '@/core/utils/hooks/useAppState';
import { useEmitter } from '@/core/utils/hooks/useEmitter';
import { useShadowValue } from '@/core/utils/hooks/useShadowValue';
import { getInt } from '@/core/utils/values';
import { lastPulls } from '@/features/chat/data/messages/fetchMessages';
import { reportRead } from '@/features/chat/data/messages/receipts';
import { isNeedUpdateSeenMessage } from '@/features/chat/functions/groupMarks';
import { useChatGroup, useChatStatic, useChatUI } from '@/features/chat/hooks/useChatContext';
import { isOwnMessage } from '@/features/messages/functions/withheld';
import { SeenWatch } from '../functions/SeenWatch';

interface Message {
  id: string;
  message_id: number;
  group_id?: string | null;
  creator_id?: string | null;
}

export const isAppActive = () => appState.current() === AppStateType.ACTIVE;

/**
 * The list's `SeenWatch`. It lives as long as the list, and reads the room's current state. `newest` is the newest message,
 * and `isAwayRef` says whether the list has left its end. While a jump `isAhead`, nobody reads what it starts from.
 */
export function useSeenWatch(newest: Message | undefined, isAwayRef: RefObject<boolean>, isAhead: () => boolean) {
  const { groupId } = useChatStatic();
  const { isFirstScroll: isFirstScrollRef } = useChatUI();
  const groupRef = useShadowValue(useChatGroup().group);
  const isLooking = useIsLooking();
  const isLookingRef = useShadowValue(isLooking);
  const newestRef = useShadowValue(newest);
  const isAheadRef = useShadowValue(isAhead);

  const [watch] = useState(
    // oxlint-disable-next-line react/refs -- the watch reads them only from timers and events
    () =>
      new SeenWatch<Message>({
        isInView: () =>
          isAppActive() &&
          isLookingRef.current &&
          globalVariable.groupActive === groupId &&
          !isFirstScrollRef.current &&
          !isAheadRef.current(),
        newestAtEnd: () => {
          const last = newestRef.current;
          if (isAwayRef.current || !last) return undefined;
          // A chat may also count messages that the person is never given, and their own after these.
          const counted = lastPulls.getState()[groupId] === 'done' ? getInt(groupRef.current?.current_message_id) : 0;
          return counted >= last.message_id ? { id: last.id, group_id: groupId, message_id: counted } : last;
        },
        needsReport: message => !isOwnMessage(message) && isNeedUpdateSeenMessage(message, groupRef.current),
        report: ({ message_id }) => void reportRead(groupId, message_id),
      }),
  );

  useEmitter('BOUNCING_MESSAGE', () => watch.arrive());
  const isComplete = useStore(lastPulls, pulls => pulls[groupId] === 'done');
  useEffect(() => {
    // On opening, the room makes the first report itself.
    if (isLooking && !isFirstScrollRef.current) watch.arrive();
  }, [isLooking, isComplete, isFirstScrollRef, watch]);

  return watch;
}
