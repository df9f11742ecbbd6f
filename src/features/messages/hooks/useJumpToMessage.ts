import { useNavigation } from '@react-navigation/native';
import { navigate } from '@/core/navigation/navigation';
import type { OwnNavigation } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { myEmitter } from '@/core/utils/emitter';
import { useChatStatic, useChatUI } from '@/features/chat/hooks/useChatContext';

interface Jump {
  /** The number of the message that the person is reading. */
  from: number;
  to: number | string;
  /** False in a list of one member's messages: the jump then happens in the room. */
  isGroupMessages?: boolean;
}

/** Jumps from a row to the message that it refers to, and offers the way back. */
export function useJumpToMessage() {
  const { groupId, previousReadingButtonRef } = useChatStatic();
  const { previousReadingId: previousReadingRef } = useChatUI();
  const navigation = useNavigation<OwnNavigation<typeof ScreenConstant.CHAT>>();
  return ({ from, to, isGroupMessages = true }: Jump) => {
    // A room that isn't on the stack yet would miss the event, so the route names the message too.
    if (!isGroupMessages) navigate(ScreenConstant.CHAT, { groupId, focusMessage: to });
    previousReadingButtonRef.current?.show();
    previousReadingRef.current = from;
    navigation.setParams({ focusMessageFromOutside: undefined });
    myEmitter.emit('SCROLL_TO_MESSAGE', to);
  };
}
