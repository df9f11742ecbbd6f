import CircleAlert from 'lucide-react-native/icons/circle-alert';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { getPhotoUrl } from '@/core/network/mediaUrls';
import { isMe } from '@/core/storage/signInKeys';
import { MyPrimaryTextButton } from '@/core/ui/buttons/smallButtons';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import { MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatDateHHmm } from '@/core/utils/dates';
import { plainText } from '@/core/utils/markup';
import { MessageState, MessageType } from '@/features/chat/constants/messageTypes';
import type { ChatMessage } from '@/features/chat/data/observePeople';
import { submitMessage } from '@/features/chat/data/sendMessage';
import { getLastMessageDisplay } from '@/features/chat/functions/messageTexts';
import { getNameDisplay } from '@/features/chat/functions/names';
import { HistoryLine } from './HistoryLine';
import { UnreadMessageComponent } from './UnreadMessageComponent';

/** Beside the own message: when it went out, that it is on its way, or that it didn't get there. */
function SentMark({ message }: { message: ChatMessage }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  if (message.state === MessageState.STATE_SENDING) return <ActivityIndicator size="small" color={color.primary} />;
  if (message.state !== MessageState.STATE_FAILED) return <Time message={message} />;
  return (
    <MyPrimaryTextButton
      title={t('btn_album_uploading_retry')}
      icon={<CircleAlert size={normalize(16)} color={color.accents.primary} />}
      onPress={() => void submitMessage(message)}
    />
  );
}

const Time = ({ message }: { message: ChatMessage }) => (
  <MyTextXsGray autolink={false}>{formatDateHHmm(message.delivered_at)}</MyTextXsGray>
);

function Bubble({ message, background }: { message: ChatMessage; background: string }) {
  const { t } = useTranslation();
  const isText = message.type === MessageType.TEXT && !message.is_recalled;
  return (
    <View style={[styles.bubble, { backgroundColor: background }]}>
      <MyText url enableScaleFont>
        {plainText(isText ? message.content.message : getLastMessageDisplay(message, t))}
      </MyText>
    </View>
  );
}

/** A message where it belongs: the own ones at the end of the line, those of others with their names. */
export function MessageRow({ message }: { message: ChatMessage }) {
  const { color } = useTheme();
  const { type, creator, creator_id } = message;
  if (type === MessageType.HISTORY || type === MessageType.EVENT) return <HistoryLine message={message} />;
  if (isMe(creator?.original_id ?? creator_id)) {
    return (
      <View style={[styles.row, styles.own]}>
        <View style={styles.marks}>
          <UnreadMessageComponent message={message} />
          <SentMark message={message} />
        </View>
        <Bubble message={message} background={color.primaryLight} />
      </View>
    );
  }
  return (
    <View style={styles.row}>
      <MyAvatar source={getPhotoUrl(creator?.avatar)} size={normalize(36)} style={styles.avatar} />
      <View style={styles.said}>
        <MyTextXsGray autolink={false}>{getNameDisplay({ member_id: creator_id, user: creator })}</MyTextXsGray>
        <Bubble message={message} background={color.interface[20]} />
      </View>
      <Time message={message} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: Spacing.xs,
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.xxs,
  },
  own: { justifyContent: 'flex-end' },
  marks: { alignItems: 'flex-end' },
  avatar: { alignSelf: 'flex-start' },
  said: { flexShrink: 1, gap: Spacing.xxs },
  bubble: {
    flexShrink: 1,
    alignSelf: 'flex-start',
    borderRadius: normalize(14),
    paddingHorizontal: Spacing.sm,
    paddingVertical: Spacing.xs,
  },
});
