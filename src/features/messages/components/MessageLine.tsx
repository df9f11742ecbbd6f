import type { ReactNode } from 'react';
import { View } from 'react-native';
import { traitsOf } from '@/features/chat/functions/messageTraits';
import { isFromBot } from '../functions/rowRules';
import { useRoomTraits } from '../hooks/useRoomTraits';
import { BotAvatar, MessageAvatar, MessageName } from './MessageSender';
import { rowStyles, sideStyle } from './rowLayout';
import type { RowProps } from './rowProps';

interface MessageLineProps extends Pick<RowProps, 'message' | 'isMySide'> {
  /** It takes the full width, without avatar and name. */
  isWide: boolean;
  /** Stands beside the bubble, towards the middle of the screen. */
  beside?: ReactNode;
  children: ReactNode;
}

/** The sender's avatar and name, and the bubble. */
export function MessageLine({ message, isMySide, isWide, beside, children }: MessageLineProps) {
  const { isMemo } = useRoomTraits();
  const isBot = isFromBot(message);
  const frame = traitsOf(message.type)?.frame;
  const hasName = !isWide && !isBot && !isMySide && !isMemo && frame !== 'wide';
  const isFilling = frame === 'filling' || !!message.content.webContent;
  return (
    <View style={[rowStyles.line, sideStyle(isMySide)]}>
      {!isWide && <MessageAvatar member={message.creator} defaultAvatar={isBot ? <BotAvatar /> : undefined} />}
      <View style={isWide ? rowStyles.fullBox : [rowStyles.box, isFilling && { flexGrow: 1 }]}>
        {hasName && <MessageName member={message.creator} />}
        {children}
      </View>
      {beside}
    </View>
  );
}
