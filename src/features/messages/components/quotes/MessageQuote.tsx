import Megaphone from 'lucide-react-native/icons/megaphone';
import { use, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Translate } from '@/core/i18n/i18n';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { getImageFromExtensionFile } from '@/core/ui/media/documentIcon';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBoldXs, MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getImageUrl } from '@/core/utils/files/mediaRecords';
import { ChatIcon } from '@/features/chat/components/ChatIcon';
import type { ChatMessage } from '@/features/chat/data/members/observePeople';
import { getUserDisplayName } from '@/features/people/functions/userDisplayName';
import { getQuoteKind, readQuoted, type QuoteKind } from '../../functions/quoteKind';
import { useJumpToMessage } from '../../hooks/useJumpToMessage';
import { useMessage } from '../../hooks/useMessage';
import { useWithheldLabel } from '../../hooks/useWithheldLabel';
import { BubblePressable } from '../BubblePressable';
import { QuotedContext } from './quotedContext';
import { QuoteThumbnail } from './QuoteThumbnail';

interface MessageQuoteProps {
  quoteId: number | string | null | undefined;
  groupId: string | null | undefined;
  /** The reply that holds this quote. */
  message: { id?: string; message_id: number };
  isMySide?: boolean;
  isSchedule?: boolean;
  isGroupMessages?: boolean;
}

const ICON = 16;

function describe(kind: QuoteKind, parts: ReturnType<typeof readQuoted>, t: Translate): string {
  switch (kind) {
    case 'album':
      return t('title_chat_last_message_album');
    case 'extended':
      return t('title_book_mark_myself_message') + parts.noticeText;
    case 'notice':
      return t('title_message_quote_event') + parts.noticeText;
    case 'media':
      return t('title_chat_last_message_media');
    case 'document':
      return parts.fileName;
    case 'contact':
      return `${t('title_message_quote')} ${parts.contactUser.id ? getUserDisplayName(parts.contactUser) : parts.contactName}`;
    case 'text':
      return parts.text;
  }
}

function Quote({ quoted, ...props }: MessageQuoteProps & { quoted: ChatMessage }) {
  const { message, isMySide, isSchedule, isGroupMessages } = props;
  const { t } = useTranslation();
  const { color } = useTheme();
  const jump = useJumpToMessage();
  const withheld = useWithheldLabel(quoted);

  const kind = withheld ? 'text' : getQuoteKind(quoted);
  const parts = readQuoted(quoted);
  const isOnPrimary = isMySide && !isSchedule;
  const ink = isOnPrimary ? color.text[0] : color.text[60];
  const iconColor = isOnPrimary ? color.text[0] : color.primary;
  const pictures: Partial<Record<QuoteKind, ReactNode>> = {
    album: <QuoteThumbnail url={parts.picture} />,
    media: <QuoteThumbnail url={parts.picture} />,
    contact: <MyAvatar source={getImageUrl(parts.contactUser.avatar || parts.contactAvatar)} size={normalize(40)} />,
  };
  const icons: Partial<Record<QuoteKind, ReactNode>> = {
    extended: <ChatIcon name="memo" size={normalize(ICON)} color={iconColor} />,
    notice: <Megaphone size={normalize(ICON)} color={iconColor} />,
    document: getImageFromExtensionFile(parts.fileName, isMySide, isSchedule, normalize(ICON)),
  };
  const author = getUserDisplayName(quoted.creator, undefined, kind === 'text' ? false : undefined);

  return (
    <BubblePressable
      message={message}
      onPress={() => jump({ from: message.message_id, to: quoted.message_id, isGroupMessages })}
      style={[
        styles.quote,
        { borderColor: iconColor },
        kind === 'contact' && { backgroundColor: isOnPrimary ? color.primary : color.primaryContrast },
      ]}
    >
      {pictures[kind]}
      <View style={styles.lines}>
        <MyTextBoldXs autolink={false} numberOfLines={1} style={{ color: ink }}>
          {t('title_message_quote_reply_message').format(author)}
        </MyTextBoldXs>
        <View style={styles.secondLine}>
          {icons[kind]}
          <MyTextXs autolink={false} numberOfLines={1} style={[styles.lines, { color: ink }]}>
            {withheld ?? describe(kind, parts, t)}
          </MyTextXs>
        </View>
      </View>
    </BubblePressable>
  );
}

/** The quoted message at the top of a reply. Renders nothing while that message isn't stored. */
export function MessageQuote(props: MessageQuoteProps) {
  const fromList = use(QuotedContext);
  const observed = useMessage(fromList === undefined ? props.groupId : undefined, props.quoteId);
  const quoted = fromList ?? observed;
  return quoted ? <Quote {...props} quoted={quoted} /> : null;
}

const styles = StyleSheet.create({
  quote: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xs,
    borderStartWidth: normalize(2),
    paddingStart: Spacing.xs,
    marginBottom: Spacing.xls,
  },
  lines: { flexShrink: 1 },
  secondLine: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xxs },
});
