/*
 * Draws a floating button with the number of bookmarks in the room, and nothing while there are
 * none. The numbers come from the bookmark hook, while an effect asks for a fresh copy once the
 * room's group is known. A press either emits the scroll event for the message list or navigates
 * to the bookmark screen, depending on how many bookmarks there are and whether the one message
 * can be shown.
 */
import Bookmark from 'lucide-react-native/icons/bookmark';
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { interactions } from '@/core/platform/interactions';
import { MyBadge } from '@/core/ui/badges/MyBadge';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { normalize } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { myEmitter } from '@/core/utils/emitter';
import { formatMaxNumber } from '@/core/utils/number';
import { useChatGroup, useChatStatic } from '@/features/chat/hooks/useChatContext';
import { fetchBookMark } from '@/features/messages/data/bookmarks';
import { useMessage } from '@/features/messages/hooks/useMessage';
import { useMessageBookMark } from '@/features/messages/hooks/useMessageBookMark';
import { useWithheldLabel } from '@/features/messages/hooks/useWithheldLabel';
import { FLOATING_SIZE, floatingButton } from '../list/floatingButton';

/**
 * Counts the room's bookmarks. It jumps to the only one, or opens their list. `isLifted` leaves room for the button below it.
 */
export function BookMarkButtonComponent({ isLifted }: { isLifted: boolean }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { groupId } = useChatStatic();
  // A boolean, so that the effect below runs again when the group appears, but not each time its
  // data changes.
  const hasGroup = !!useChatGroup().group;
  const numbers = useMessageBookMark().bookMarkMessages(groupId);

  // A recalled message has no menu, so its bookmark can only be removed in the list.
  const only = useMessage(groupId, numbers.length === 1 ? numbers[0] : undefined);
  const withheld = useWithheldLabel(only);

  // The fetch waits for running interactions. What runAfter returns becomes the effect's cleanup,
  // which React calls when the room changes or the button unmounts. The effect stands above the
  // empty return, so it also runs while no button is shown.
  useEffect(() => {
    return hasGroup ? interactions.runAfter(() => void fetchBookMark({ group_id: groupId })) : undefined;
  }, [groupId, hasGroup]);

  if (numbers.length === 0) return null;
  // A single bookmark opens the list too while its message isn't at hand or has a withheld label,
  // as there would be nothing to scroll to or to remove it from.
  const open = () =>
    only && !withheld
      ? myEmitter.emit('SCROLL_TO_MESSAGE', only.message_id)
      : navigate(ScreenConstant.BOOK_MARK_SCREEN, { groupId });
  return (
    <MyTouchableOpacity
      aria-label={`${t('title_book_mark_my_book_mark')} ${numbers.length}`}
      onPress={open}
      style={[
        floatingButton.place,
        floatingButton.circle,
        styles.faint,
        isLifted && styles.lifted,
        { backgroundColor: color.interface[0] },
      ]}
    >
      <Bookmark size={normalize(18)} color={color.primary} fill={color.primary} />
      <MyBadge badge={formatMaxNumber(numbers.length)} style={styles.badge} />
    </MyTouchableOpacity>
  );
}

const styles = StyleSheet.create({
  faint: { opacity: 0.9 },
  lifted: { marginBottom: normalize(50) },
  badge: { position: 'absolute', top: -0.3 * FLOATING_SIZE, end: -0.1 * FLOATING_SIZE },
});
