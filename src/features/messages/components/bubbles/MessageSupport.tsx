/* oxlint-disable react/no-array-index-key -- suggestions have no ids, and may repeat */
import { StyleSheet, View } from 'react-native';
import { tryDecode } from '@/core/network/shapes';
import { getUid } from '@/core/storage/signInKeys';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { submitMessage } from '@/features/chat/data/sending/sendMessage';
import { MessageModel } from '@/features/chat/functions/messageModel';
import { useChatStatic } from '@/features/chat/hooks/useChatContext';
import { SupportData } from '../../functions/contentShapes';
import { useChatFont } from '../../hooks/useChatFont';
import { useRoomTraits } from '../../hooks/useRoomTraits';
import { rowStyles, sideStyle } from '../rowLayout';
import type { RowProps } from '../rowProps';

/** What the support bot says, with the answers that it suggests. */
export function MessageSupport({ message, isMySide }: RowProps) {
  const { color } = useTheme();
  const { scrollToBottom } = useChatStatic();
  const { isFolderDeleted } = useRoomTraits();
  const font = useChatFont();
  const data = tryDecode(SupportData, message.content.data);
  const suggestions = data?.suggestions ?? [];
  const ink = { color: isMySide ? color.text[0] : color.text[100] };

  function handlePressOption(suggestion: string) {
    void submitMessage(MessageModel.generateTextMessage(message.group_id ?? '', getUid(), suggestion));
    scrollToBottom();
  }

  return (
    <View style={sideStyle(isMySide)}>
      <View style={[rowStyles.bubble, { backgroundColor: isMySide ? color.primary : color.interface[0] }]}>
        <MyTextSm highlightStyle={ink} style={[font, ink]}>
          {data?.message}
        </MyTextSm>
        {suggestions.length > 0 && (
          <View style={[styles.suggestions, { borderColor: color.chat.line_date }]}>
            {suggestions.map((suggestion, index) => (
              <MyTouchableOpacity
                key={index}
                disabled={isFolderDeleted}
                onPress={() => handlePressOption(suggestion)}
                style={[styles.suggestion, { backgroundColor: color.interface[20] }]}
              >
                <MyTextSm autolink={false} style={font}>
                  {suggestion}
                </MyTextSm>
              </MyTouchableOpacity>
            ))}
          </View>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  suggestions: {
    gap: Spacing.xls,
    marginTop: Spacing.xs,
    marginHorizontal: -Spacing.sm,
    paddingTop: Spacing.xs,
    paddingHorizontal: Spacing.xs,
    borderTopWidth: 1,
  },
  suggestion: { paddingHorizontal: Spacing.sm, paddingVertical: Spacing.xsm, borderRadius: RadiusSizes.xs },
});
