/*
 * Draws the round button over the message list, with a dot derived from the group's unread count.
 * The caller decides when it is shown and what a press does.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { normalize } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getBadgeCountOfGroup } from '@/features/chat/data/groups/unread';
import { useChatGroup } from '@/features/chat/hooks/useChatContext';
import { floatingButton } from './floatingButton';
import { PopIn } from './PopIn';

/** Leads to the newest message. A dot on it says that there are unread ones. */
export function DownButtonComponent({ isShowButton, onDownPress }: { isShowButton: boolean; onDownPress: () => void }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // Read from the chat context on each render, so the dot follows the group's data and needs no
  // state of its own.
  const hasUnread = getBadgeCountOfGroup(useChatGroup().group) > 0;
  // The button is rendered even when it isn't shown, with PopIn handling its appearance, so it has
  // to be disabled as well.
  return (
    <PopIn isShown={isShowButton} style={floatingButton.place}>
      <MyTouchableOpacity
        aria-label={t('label_chat_go_to_newest')}
        disabled={!isShowButton}
        onPress={onDownPress}
        style={[floatingButton.circle, { backgroundColor: color.interface[0] }]}
      >
        <ChevronDown size={normalize(22)} color={color.text[100]} />
        {hasUnread && <View testID="unread-mark" style={[styles.mark, { backgroundColor: color.accents.primary }]} />}
      </MyTouchableOpacity>
    </PopIn>
  );
}

const MARK = normalize(10);
/**
 * With a size of 10 the top is -5, so half of the dot stands out above the circle's edge.
 */
const styles = StyleSheet.create({
  mark: { position: 'absolute', top: -MARK / 2, width: MARK, height: MARK, borderRadius: MARK / 2 },
});
