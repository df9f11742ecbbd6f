/*
 * Draws the bar of a room's pinned item from what readPinned makes of the message. Two local
 * switches change its look: one expands the bar and uncovers the hide and unpin actions, the other
 * leaves nothing but a round floating button. A press on the bar either opens the detail screen of
 * the post or vote, or emits an event with the message's id for the list to scroll to. Without a
 * pinned message the customer panel stands alone.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import Megaphone from 'lucide-react-native/icons/megaphone';
import Pin from 'lucide-react-native/icons/pin';
import Vote from 'lucide-react-native/icons/vote';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { inDirectionOf } from '@/core/i18n/languages';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import { MyTextBold, MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { myEmitter } from '@/core/utils/emitter';
import type { ChatMessage } from '@/features/chat/data/members/observePeople';
import { unpinMessage } from '@/features/chat/data/messages/changeMessage';
import { getNameDisplay } from '@/features/chat/functions/names';
import { useGroupMember, useMayPin } from '@/features/chat/hooks/useMembers';
import { useWithheldLabel } from '@/features/messages/hooks/useWithheldLabel';
import { getUserDisplayName } from '@/features/people/functions/userDisplayName';
import { readPinned } from '../../functions/pinnedText';
import { useBarFont } from '../../hooks/useBarFont';
import { CustomerComponent } from './CustomerComponent';

/**
 * Keyed by the kind that readPinned returns, so a new kind there needs an icon here.
 */
const ICONS = { post: Megaphone, vote: Vote, message: Pin };
const ICON_SIZE = normalize(18);

/** The bar with the room's pinned message, post or vote, and below it the customer panel. */
export function PinnedItemComponent({ groupId, messagePined }: { groupId: string; messagePined?: ChatMessage }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const font = useBarFont();
  const sender = useGroupMember(groupId, messagePined?.creator_id);
  const withheld = useWithheldLabel(messagePined);
  const mayPin = useMayPin(groupId);
  // Both switches live only in this component and start as false, so after a remount the bar is
  // back and collapsed.
  const [isExpanded, setIsExpanded] = useState(false);
  const [isHidden, setIsHidden] = useState(false);
  // This return has to stay below the hooks, because React needs the same hooks in the same order
  // whether or not something is pinned. That is also why the calls above accept a missing message.
  if (!messagePined) return <CustomerComponent groupId={groupId} />;

  const { kind, text, targetId } = readPinned(messagePined, t);
  // The label wins over the text unless it is null or undefined. The name prefix below is built
  // from the same value, so both parts of the line always belong together.
  const shown = withheld ?? text;
  const Icon = ICONS[kind];
  // The members are read a moment later than the message, and whoever has left is none of them.
  const name = sender ? getNameDisplay(sender) : getUserDisplayName(messagePined.creator, undefined, false);
  // Hide can only be reached while the bar is expanded, and isExpanded isn't touched here. A press
  // on the floating button therefore brings the bar back in its expanded form.
  if (isHidden) {
    return (
      <MyTouchableOpacity
        aria-label={t('label_chat_pinned_message')}
        onPress={() => setIsHidden(false)}
        style={[styles.floating, { backgroundColor: color.interface[0] }]}
      >
        <Icon size={ICON_SIZE} color={color.primary} />
      </MyTouchableOpacity>
    );
  }

  // A withheld item never leads to its detail screen, even if it has a target; it scrolls to the
  // message instead. The last branch takes every kind other than post for a vote, so it relies on
  // a plain message having no targetId.
  const open = () => {
    if (!targetId || withheld) myEmitter.emit('SCROLL_TO_MESSAGE', messagePined.message_id);
    else if (kind === 'post') navigate(ScreenConstant.EVENT_DETAIL_SCREEN, { eventId: targetId, groupId });
    else navigate(ScreenConstant.VOTE_DETAIL_SCREEN, { voteId: targetId, groupId });
  };
  // The line styles set only widths. The colour depends on the theme, so it is added while
  // rendering.
  const line = { borderColor: color.interface[30] };

  // Expanding raises the text from one line to three and adds the second row. Hiding is offered to
  // everybody and changes only this component's state, while unpinning needs mayPin and goes
  // through unpinMessage. With Hide alone in the row, the dividing line after it is left out.
  return (
    <>
      <View style={[styles.row, styles.lineBelow, line]}>
        <MyTouchableOpacity onPress={open} style={styles.pinned}>
          <Icon size={ICON_SIZE} color={color.primary} />
          <MyText autolink={false} numberOfLines={isExpanded ? 3 : 1} style={[globalStyles.fill, font]}>
            {kind === 'message' && (
              <MyTextBold autolink={false} style={font}>
                {inDirectionOf(shown, `${name}: `)}
              </MyTextBold>
            )}
            {shown}
          </MyText>
        </MyTouchableOpacity>
        <MyTouchableOpacity
          aria-label={t('label_chat_pinned_message')}
          aria-expanded={isExpanded}
          onPress={() => setIsExpanded(!isExpanded)}
          style={[styles.chevron, isExpanded && styles.turned]}
        >
          <ChevronDown size={normalize(20)} color={color.text[60]} />
        </MyTouchableOpacity>
      </View>
      {isExpanded && (
        <View style={[styles.row, styles.lineBelow, line]}>
          <MyTouchableOpacity
            onPress={() => setIsHidden(true)}
            style={[styles.action, mayPin && styles.lineAfter, line]}
          >
            <MyTextSm>{t('btn_pin_message_hide')}</MyTextSm>
          </MyTouchableOpacity>
          {mayPin && (
            <MyTouchableOpacity
              onPress={() => void unpinMessage(groupId, messagePined.message_id)}
              style={styles.action}
            >
              <MyTextSm>{t('btn_pin_message_unpin')}</MyTextSm>
            </MyTouchableOpacity>
          )}
        </View>
      )}
      <CustomerComponent groupId={groupId} />
    </>
  );
}

/**
 * The floating button is positioned absolutely with its top at 100%, so it hangs just below its
 * containing box and takes no room in the layout. Its radius of 17 is half of its side of 34,
 * which makes it a circle. Start and end are used instead of left and right, so the bar mirrors
 * itself in right-to-left languages.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  lineBelow: { borderBottomWidth: StyleSheet.hairlineWidth },
  lineAfter: { borderEndWidth: StyleSheet.hairlineWidth },
  pinned: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xs,
    paddingStart: Spacing.md,
    paddingVertical: Spacing.xsm,
  },
  chevron: { ...globalStyles.center, width: normalize(48) },
  turned: { transform: [{ rotate: '180deg' }] },
  action: { ...globalStyles.center, flex: 1, minHeight: normalize(40) },
  floating: {
    ...globalStyles.center,
    ...globalStyles.shadow,
    position: 'absolute',
    top: '100%',
    end: Spacing.sm,
    marginTop: Spacing.xsm,
    width: normalize(34),
    height: normalize(34),
    borderRadius: normalize(17),
  },
});
