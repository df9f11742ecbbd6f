/*
 * One message becomes one row, by a choice made in steps. History and events go to `HistoryLine`,
 * a message without text gives no row, and the rest get a bubble, placed by whether the person
 * wrote it. Own messages carry their state: `SentMark` beside the bubble, and `FailedActions`
 * below it once sending has failed. Those of others carry an avatar, a name and the time.
 */
import CircleAlert from 'lucide-react-native/icons/circle-alert';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import type { Translate } from '@/core/i18n/i18n';
import { useTranslation } from '@/core/i18n/useTranslation';
import { isMe } from '@/core/storage/signInKeys';
import { MyPrimaryTextButton } from '@/core/ui/buttons/smallButtons';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { FontSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import { MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatDateHHmm } from '@/core/utils/dates';
import { getPhotoUrl } from '@/core/utils/files/mediaUrls';
import { plainText } from '@/core/utils/markup';
import { BOT_SUPPORT_ID, MessageState, MessageType } from '@/features/chat/constants/messageTypes';
import type { ChatMessage } from '@/features/chat/data/members/observePeople';
import { recallMessage } from '@/features/chat/data/messages/changeMessage';
import { submitMessage } from '@/features/chat/data/sending/sendMessage';
import { getLastMessageDisplay } from '@/features/chat/functions/messageTexts';
import { getNameDisplay } from '@/features/chat/functions/names';
import { HistoryLine } from './HistoryLine';
import { UnreadMessageComponent } from './UnreadMessageComponent';

/** A message that didn't get there waits until it is sent again or given up. */
function FailedActions({ message }: { message: ChatMessage }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // Retrying submits the same message object again and not a copy with a new id. Giving up goes
  // through the same recall as for a message that was delivered.
  return (
    <View style={styles.actions}>
      <CircleAlert size={normalize(16)} color={color.accents.primary} />
      <MyPrimaryTextButton
        title={t('btn_album_uploading_retry')}
        styleTitle={styles.action}
        onPress={() => void submitMessage(message)}
      />
      <MyPrimaryTextButton
        title={t('btn_app_delete')}
        styleTitle={[styles.action, { color: color.accents.primary }]}
        // Only its answer may have been lost, and then the others have it.
        onPress={() => void recallMessage(message.group_id ?? '', message.id)}
      />
    </View>
  );
}

/** Beside the own message: that it is on its way, or when it went out and who has yet to see it. */
function SentMark({ message }: { message: ChatMessage }) {
  const { color } = useTheme();
  // A failed message has no mark here because `FailedActions` below the row already tells its
  // state.
  if (message.state === MessageState.STATE_FAILED) return null;
  if (message.state === MessageState.STATE_SENDING) {
    // An album on its way shows neither spinner nor time.
    return message.type === MessageType.ALBUM ? null : <ActivityIndicator size={normalize(16)} color={color.primary} />;
  }
  // The remaining states get the time, with the unread mark above it.
  return (
    <View style={styles.marks}>
      <UnreadMessageComponent message={message} />
      <Time message={message} />
    </View>
  );
}

const Time = ({ message }: { message: ChatMessage }) => (
  <MyTextXsGray autolink={false} style={styles.time}>
    {formatDateHHmm(message.delivered_at)}
  </MyTextXsGray>
);

/** Empty for a kind that has no bubble. */
function textOf(message: ChatMessage, t: Translate): string {
  // The order decides when both flags are set: a message that is recalled and hidden reads as
  // deleted. Both tests come before the content is touched, so the original text isn't shown.
  if (message.is_recalled) return t('title_message_deleted');
  if (message.is_hide) return t('title_message_hidden');
  // A text message shows its own words in full, with a missing text counting as empty. Other kinds
  // borrow the wording that `getLastMessageDisplay` gives them.
  return message.type === MessageType.TEXT ? (message.content.message ?? '') : getLastMessageDisplay(message, t);
}

/** A message where it belongs: the own ones at the end of the line, those of others with their names. */
export function MessageRow({ message }: { message: ChatMessage }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { type, state, creator, creator_id, is_recalled, is_hide } = message;
  // This must come before the text is asked for, since these kinds have no bubble and are worded
  // by `HistoryLine`.
  if (type === MessageType.HISTORY || type === MessageType.EVENT) return <HistoryLine message={message} />;
  const text = textOf(message, t);
  // Without this an empty bubble would be drawn, for instance for a text message whose content has
  // no `message`.
  if (!text) return null;

  // The creator's `original_id` goes first: with an `original_id` of "a" and a `creator_id` of
  // "b", "a" is compared with the person's own id. `creator_id` steps in when the creator isn't
  // loaded or has no original id.
  const isMine = isMe(creator?.original_id ?? creator_id);
  // Both sides share this bubble and differ only in its colour. The grey text sets the notice for
  // a deleted or hidden message apart from words somebody wrote.
  const bubble = (
    <View style={[styles.bubble, { backgroundColor: isMine ? color.primaryLight : color.interface[20] }]}>
      <MyText url enableScaleFont style={is_recalled || is_hide ? { color: color.text[60] } : undefined}>
        {plainText(text)}
      </MyText>
    </View>
  );
  // The mark comes before the bubble, on its inner side, because own rows are pushed to the end of
  // the line. The actions are a row of their own, outside the bubble's.
  if (isMine) {
    return (
      <>
        <View style={[styles.row, styles.own]}>
          <SentMark message={message} />
          {bubble}
        </View>
        {state === MessageState.STATE_FAILED && <FailedActions message={message} />}
      </>
    );
  }
  // Messages from `BOT_SUPPORT_ID` show no name. For others the name is built from the id and the
  // creator together, as the creator may be missing.
  return (
    <View style={styles.row}>
      <MyAvatar source={getPhotoUrl(creator?.avatar)} size={normalize(36)} style={styles.avatar} />
      <View style={styles.said}>
        {creator_id !== BOT_SUPPORT_ID && (
          <MyTextXsGray autolink={false} numberOfLines={1}>
            {getNameDisplay({ member_id: creator_id, user: creator })}
          </MyTextXsGray>
        )}
        <View style={styles.line}>
          {bubble}
          <Time message={message} />
        </View>
      </View>
    </View>
  );
}

/**
 * The bubble may shrink and the time may not, so a long text wraps and leaves the time whole.
 * `paddingStart` in `own` outranks the row's horizontal padding on that side, which keeps a long
 * own message from filling the full width.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: Spacing.xs,
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.xxs,
  },
  own: { justifyContent: 'flex-end', paddingStart: normalize(48) },
  line: { flexDirection: 'row', alignItems: 'flex-end', gap: Spacing.xs },
  time: { flexShrink: 0 },
  actions: {
    flexDirection: 'row',
    justifyContent: 'flex-end',
    alignItems: 'center',
    gap: Spacing.md,
    paddingHorizontal: Spacing.md,
    paddingBottom: Spacing.xs,
  },
  action: { fontSize: FontSizes.sm },
  marks: { alignItems: 'flex-end' },
  avatar: { alignSelf: 'flex-start' },
  said: { flex: 1, gap: Spacing.xxs },
  bubble: {
    flexShrink: 1,
    alignSelf: 'flex-start',
    borderRadius: normalize(14),
    paddingHorizontal: Spacing.sm,
    paddingVertical: Spacing.xs,
  },
});
