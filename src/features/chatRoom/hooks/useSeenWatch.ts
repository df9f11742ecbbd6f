import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef, useState, type RefObject } from 'react';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { appState } from '@/core/platform/appState';
import { globalVariable } from '@/core/utils/globalVariable';
import { AppStateType, useAppState } from '@/core/utils/hooks/useAppState';
import { useShadowValue } from '@/core/utils/hooks/useShadowValue';
import { sendSeenMessage } from '@/features/chat/data/messages/receipts';
import { isNeedUpdateSeenMessage } from '@/features/chat/functions/groupMarks';
import { useChatGroup, useChatStatic, useChatUI } from '@/features/chat/hooks/useChatContext';
import { isOwnMessage } from '@/features/messages/functions/withheld';
import { SeenWatch, VIEWING_TIME } from '../functions/SeenWatch';

interface Message {
  id: string;
  message_id: number;
  group_id?: string | null;
  creator_id?: string | null;
}

export const isAppActive = () => appState.current() === AppStateType.ACTIVE;

/**
 * The list's `SeenWatch`. It lives as long as the list, and reads the room's current state. `newest` is the newest message,
 * and `isAwayRef` says whether the list has left its end.
 */
export function useSeenWatch(newest: Message | undefined, isAwayRef: RefObject<boolean>) {
  const { groupId } = useChatStatic();
  const { isFirstScroll: isFirstScrollRef } = useChatUI();
  const groupRef = useShadowValue(useChatGroup().group);
  const [isFocused, state] = [useIsFocused(), useAppState()];
  const isLooking = isFocused && state === AppStateType.ACTIVE;
  const isLookingRef = useShadowValue(isLooking);
  const newestRef = useShadowValue(newest);

  const [watch] = useState(
    // oxlint-disable-next-line react/refs -- the watch reads them only from timers and events
    () =>
      new SeenWatch<Message>({
        isInView: () =>
          isAppActive() && isLookingRef.current && globalVariable.groupActive === groupId && !isFirstScrollRef.current,
        newestAtEnd: () => (isAwayRef.current ? undefined : newestRef.current),
        needsReport: message => !isOwnMessage(message) && isNeedUpdateSeenMessage(message, groupRef.current),
        report: ({ message_id }) => void sendSeenMessage(groupId, message_id),
      }),
  );

  const { focusMessage } = useRouteParams(ScreenConstant.CHAT);
  const opensAtMessageRef = useRef(!!focusMessage);
  useEffect(() => {
    // On opening at its end, the room makes the first report itself.
    if (!isLooking || (isFirstScrollRef.current && !opensAtMessageRef.current)) return undefined;
    const timer = setTimeout(() => watch.lookAgain(), isFirstScrollRef.current ? 2 * VIEWING_TIME : VIEWING_TIME);
    return () => clearTimeout(timer);
  }, [isLooking, isFirstScrollRef, watch]);

  return watch;
}
