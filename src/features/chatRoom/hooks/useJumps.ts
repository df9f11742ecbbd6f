import type { LegendListRef } from '@legendapp/list/react-native';
import { useEffect, useEffectEvent, useRef, useState, type RefObject } from 'react';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { myEmitter } from '@/core/utils/emitter';
import { useEmitter } from '@/core/utils/hooks/useEmitter';
import { wait } from '@/core/utils/timing';
import type { ChatMessage } from '@/features/chat/data/members/observePeople';
import { useChatMessage } from '@/features/chat/hooks/useChatContext';
import type { MessageRow } from '../functions/messageRows';

/** An animation renders every row on its way, so a longer jump is made in one step. */
const LONGEST_ANIMATED = 10;
/** Time to find the message on screen before it bounces, in milliseconds. */
const BEFORE_BOUNCE = 150;
const MOST_CORRECTIONS = 3;
const MIDDLE = { viewPosition: 0.5, viewPositionFallback: 'start' } as const;

interface Jump {
  message: ChatMessage;
  isAnimated: boolean;
  /** The list stands at the message, or as near to it as estimated heights lead. */
  hasLanded: boolean;
  hasEnded: boolean;
  /** False once the person scrolls, or another jump has begun. */
  isWanted(): boolean;
}

/** Asked anew for each step, since older messages may load above in between. */
function locate(list: LegendListRef, { id }: ChatMessage) {
  const { data, start, end, scroll, isAtEnd } = list.getState();
  const rows = data as readonly MessageRow[];
  const index = rows.findIndex(row => row.message.id === id);
  const rowsAway = index < 0 ? Infinity : Math.max(start - index, index - end, 0);
  return { index, rowsAway, scroll, isAtEnd, newest: rows.at(-1) };
}

async function centre(list: LegendListRef, jump: Jump) {
  const { message, isAnimated, isWanted } = jump;
  const { index, rowsAway, newest } = locate(list, message);
  await list.scrollToIndex({ index, ...MIDDLE, animated: isAnimated && rowsAway < LONGEST_ANIMATED });
  jump.hasLanded = true;
  // The jump went by estimated heights. The rows around the message are measured only after it.
  for (let count = 0; count < MOST_CORRECTIONS; count++) {
    await wait(BEFORE_BOUNCE);
    const landed = locate(list, message);
    // A list that has followed a new message to its end stays there.
    const hasFollowed = landed.isAtEnd && landed.newest?.message.id !== newest?.message.id;
    if (!isWanted() || landed.index < 0 || hasFollowed) break;
    await list.scrollToIndex({ index: landed.index, ...MIDDLE, animated: false });
    if (Math.abs(list.getState().scroll - landed.scroll) < 1) break;
  }
  jump.hasEnded = true;
  myEmitter.emit('BOUNCING_MESSAGE', { id: message.id, message_id: message.message_id });
}

/**
 * Carries out "SCROLL_TO_MESSAGE" and the route's `focusMessage`. A message above the loaded ones is loaded first.
 * `cancelJump` gives up one that hasn't ended yet. While one `isUnderWay`, nothing but the person may scroll the list.
 */
export function useJumps(listRef: RefObject<LegendListRef | null>, isListReady: boolean) {
  const { messages, hasMore, isLoading, loadTo } = useChatMessage();
  const { focusMessage, focusMessageFromOutside, jumpId } = useRouteParams(ScreenConstant.CHAT);
  const [target, setTarget] = useState<{ number: number; isAnimated: boolean }>();
  const runningRef = useRef<Jump>(undefined);
  useEffect(() => () => (runningRef.current = undefined), []);

  // Routes and bookmarks may give the number as a text.
  const request = (id: unknown, isAnimated: boolean) => {
    if (Number(id)) setTarget({ number: Number(id), isAnimated });
  };
  useEmitter('SCROLL_TO_MESSAGE', id => request(id, true));

  const jump = focusMessageFromOutside && `${focusMessageFromOutside} ${jumpId}`;
  const [route, setRoute] = useState<{ focusMessage?: typeof focusMessage; jump?: string }>({});
  if (route.focusMessage !== focusMessage || route.jump !== jump) {
    setRoute({ focusMessage, jump });
    // Another screen may lead to the same message again.
    if (route.focusMessage !== focusMessage || jump) request(focusMessage, false);
  }

  const isTarget = ({ message_id }: { message_id: number }) => message_id === target?.number;
  const carryOut = useEffectEvent(() => {
    if (!target || !isListReady || !listRef.current) return;
    const message = messages.find(isTarget);
    if (message) {
      setTarget(undefined);
      const isWanted = () => runningRef.current === jump;
      const jump: Jump = { message, isAnimated: target.isAnimated, hasLanded: false, hasEnded: false, isWanted };
      runningRef.current = jump;
      void centre(listRef.current, jump);
    } else if (hasMore && target.number > 0) {
      loadTo(target.number);
    }
  });
  // oxlint-disable-next-line react/set-state-in-effect -- the target is done with once the list moves
  useEffect(() => carryOut(), [target, messages, isListReady]);

  const mayBegin = (number: number) =>
    isLoading ||
    messages.some(isTarget) ||
    (hasMore && !messages.some(({ message_id }) => message_id > 0 && message_id < number));
  const cancelJump = () => {
    runningRef.current = undefined;
    setTarget(undefined);
  };
  return {
    cancelJump,
    isUnderWay: () => runningRef.current?.hasLanded === false,
    /** Whether a jump hasn't ended, or is still to begin. One to a message that isn't there never does. */
    isAhead: () => runningRef.current?.hasEnded === false || (!!target && (!isListReady || mayBegin(target.number))),
    /** The number of the message that the last jump leads to, until the person scrolls. */
    getTarget: () => target?.number ?? runningRef.current?.message.message_id,
  };
}
