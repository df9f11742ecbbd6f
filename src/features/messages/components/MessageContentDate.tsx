import Bookmark from 'lucide-react-native/icons/bookmark';
import CircleAlert from 'lucide-react-native/icons/circle-alert';
import Pencil from 'lucide-react-native/icons/pencil';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { FontSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBoldXs, MyTextXxsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatDateHHmm, formatDateMMDDYYYYHHmm, type DateInput } from '@/core/utils/dates';
import { MessageState } from '@/features/chat/constants/messageTypes';
import type { ChatMessage } from '@/features/chat/data/members/observePeople';
import { getMessageDateDisplay } from '@/features/chat/functions/messageTexts';
import { getMessageTypeFlags, isAlbumOnItsWay } from '../functions/rowRules';
import { useIsBookmarked } from '../hooks/useMessageBookMark';
import { useRoomTraits } from '../hooks/useRoomTraits';
import { sideStyle } from './rowLayout';
import type { RowProps } from './rowProps';
import { UnreadMessageComponent } from './UnreadMessageComponent';

const STATE_MARK = normalize(16);
const SMALL_MARK = normalize(12);
/** The theme's grey is too faint for small print on the room's background. */
const MUTED = '#625C70';

function SendingMark() {
  const { color } = useTheme();
  const { t } = useTranslation();
  return <ActivityIndicator aria-label={t('label_message_sending')} size={STATE_MARK} color={color.primary} />;
}

function FailedMark() {
  const { color } = useTheme();
  const { t } = useTranslation();
  return (
    <View role="img" aria-label={t('label_message_failed')}>
      <CircleAlert size={STATE_MARK} color={color.accents.primary} />
    </View>
  );
}

/** The mark of a message that is on its way or has failed. An album shows its own progress. */
export function renderStateMessage(message: Pick<ChatMessage, 'state' | 'type'>) {
  if (message.state === MessageState.STATE_FAILED) return <FailedMark />;
  return message.state === MessageState.STATE_SENDING && !isAlbumOnItsWay(message) ? <SendingMark /> : null;
}

interface MessageTimeProps {
  time: DateInput;
  isMe?: boolean;
  isSchedule?: boolean;
  textStyle?: StyleProp<TextStyle>;
  style?: StyleProp<ViewStyle>;
}

export function MessageTime({ time, isMe = false, isSchedule, textStyle, style }: MessageTimeProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  if (!time) return null;
  return (
    <View style={[styles.time, isMe && styles.ownTime, style]}>
      <MyTextXxsGray autolink={false} style={[styles.muted, textStyle]}>
        {isSchedule ? `${formatDateMMDDYYYYHHmm(time)} - ` : formatDateHHmm(time)}
      </MyTextXxsGray>
      {isSchedule && (
        <MyTextBoldXs style={[styles.small, { color: color.accents.primary }]}>
          {t('title_chat_message_schedule_waiting')}
        </MyTextBoldXs>
      )}
    </View>
  );
}

/** Tells the owner, who still sees the content, that the others don't. */
function MessageHideComponent() {
  const { t } = useTranslation();
  const { isOwner } = useRoomTraits();
  return isOwner ? <MyTextBoldXs style={[styles.small, styles.muted]}>{t('title_message_hidden')}</MyTextBoldXs> : null;
}

/** The small marks under a bubble. */
export function MessageContentDate({ message, isMySide, isSchedule }: Omit<RowProps, 'isGroupMessages'>) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { isMemo } = useRoomTraits();
  const isBookmarked = useIsBookmarked(message.group_id, message.message_id);
  if (isMemo || getMessageTypeFlags(message.type).isMessagePoll) return null;
  return (
    <View style={[styles.row, sideStyle(isMySide)]}>
      {isBookmarked && (
        <View role="img" aria-label={t('btn_message_component_book_mark')}>
          <Bookmark size={SMALL_MARK} color={color.primary} fill={color.primary} />
        </View>
      )}
      <MessageTime time={getMessageDateDisplay(message)} isMe={isMySide} isSchedule={isSchedule} />
      {!!message.is_edited && (
        <View role="img" aria-label={t('label_message_edited')} style={styles.edited}>
          <Pencil size={SMALL_MARK} color={color.text[80]} />
        </View>
      )}
      {isMySide && renderStateMessage(message)}
      {message.is_hide ? <MessageHideComponent /> : <UnreadMessageComponent message={message} />}
    </View>
  );
}

const styles = StyleSheet.create({
  // As high as its highest mark, so that a row keeps its height when one comes or goes.
  row: {
    alignItems: 'center',
    gap: Spacing.xls,
    minHeight: normalize(18),
    marginTop: Spacing.xxxs,
    marginHorizontal: normalize(55),
  },
  time: { flexDirection: 'row', flexWrap: 'wrap', flexShrink: 1 },
  ownTime: { justifyContent: 'flex-end' },
  small: { fontSize: FontSizes.xxs },
  muted: { color: MUTED },
  edited: { opacity: 0.5 },
});
