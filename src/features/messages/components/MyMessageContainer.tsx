import type { ChatMessage } from '@/features/chat/data/members/observePeople';
import { getScheduledTime } from '@/features/chat/functions/messageTexts';
import { isOnMySide } from '../functions/rowRules';
import { getWithheldKey } from '../functions/withheld';
import { useRoomTraits } from '../hooks/useRoomTraits';
import { getMessageComponent } from './bubbles/getMessageComponent';
import { MessageActionComponent2 } from './MessageActionComponent2';
import type { RowProps } from './rowProps';
import { WithheldMessage } from './WithheldMessage';

function MyMessage(props: RowProps) {
  const { isOwner = false } = useRoomTraits();
  const withheld = getWithheldKey(props.message, isOwner);
  // No bubble and no menu, so nothing can show, copy or forward the content.
  if (withheld) return <WithheldMessage {...props} textKey={withheld} />;
  return <MessageActionComponent2 {...props}>{getMessageComponent(props)}</MessageActionComponent2>;
}

interface MyMessageContainerProps {
  message: ChatMessage;
  /** False in a list of one member's messages. */
  isGroupMessages?: boolean;
}

/** The row of a message of any type. It needs a `MessageRowsProvider` above it. */
export function MyMessageContainer({ message, isGroupMessages = true }: MyMessageContainerProps) {
  const isMySide = isOnMySide(message, useRoomTraits());
  return (
    <MyMessage
      message={message}
      isMySide={isMySide}
      isSchedule={!!getScheduledTime(message)}
      isGroupMessages={isGroupMessages}
    />
  );
}
