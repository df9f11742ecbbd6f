import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Spacing } from '@/core/ui/sizes';
import { MessageState } from '@/features/chat/constants/messageTypes';
import { getMessageTypeFlags } from '../functions/rowRules';
import { useRoomTraits } from '../hooks/useRoomTraits';
import { FailedButtons } from './FailedButtons';
import { MessageContentDate, renderStateMessage } from './MessageContentDate';
import { MessageContentEmoji } from './MessageContentEmoji';
import { MessageLine } from './MessageLine';
import { rowStyles } from './rowLayout';
import type { RowProps } from './rowProps';

/** The frame around a bubble: the sender, the buttons of a failed message, the reactions and the date row. */
export function MessageContent({ message, isMySide, isSchedule, children }: RowProps & { children: ReactNode }) {
  const { isMemo } = useRoomTraits();
  const { isMessagePoll, isSpecialMessage } = getMessageTypeFlags(message.type);
  const failedButtons = message.state === MessageState.STATE_FAILED && <FailedButtons message={message} />;

  if (isSpecialMessage) {
    return (
      <>
        {children}
        {failedButtons && (
          <View style={styles.failed}>
            {renderStateMessage(message)}
            {failedButtons}
          </View>
        )}
      </>
    );
  }
  return (
    <View style={rowStyles.frame}>
      <MessageLine message={message} isMySide={isMySide} isWide={!!isMemo || isMessagePoll} beside={failedButtons}>
        {children}
      </MessageLine>
      <MessageContentEmoji message={message} isMySide={isMySide} />
      <MessageContentDate message={message} isMySide={isMySide} isSchedule={isSchedule} />
    </View>
  );
}

const styles = StyleSheet.create({
  failed: {
    flexDirection: 'row',
    justifyContent: 'flex-end',
    alignItems: 'center',
    gap: Spacing.xs,
    paddingHorizontal: Spacing.sm,
    paddingBottom: Spacing.xls,
  },
});
