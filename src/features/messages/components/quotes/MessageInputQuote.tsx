import Megaphone from 'lucide-react-native/icons/megaphone';
import X from 'lucide-react-native/icons/x';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Translate } from '@/core/i18n/i18n';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { getImageFromExtensionFile } from '@/core/ui/media/documentIcon';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBoldXs, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getImageUrl } from '@/core/utils/files/mediaRecords';
import { ChatIcon } from '@/features/chat/components/ChatIcon';
import { useGroupFolder } from '@/features/chat/hooks/useGroupFolders';
import { getUserDisplayName } from '@/features/people/functions/userDisplayName';
import { getQuoteKind, readQuoted, type QuotedMessage, type QuoteKind } from '../../functions/quoteKind';
import { useWithheldLabel } from '../../hooks/useWithheldLabel';
import { QuoteThumbnail } from './QuoteThumbnail';

interface MessageInputQuoteProps {
  message?: QuotedMessage | null;
  /** Only a reply has it. */
  turnOffQuote?: () => void;
  /** Replaces the close button. */
  customRight?: ReactNode;
  /** A link that is being shared. The first line then names the folder instead of an author. */
  link?: string | null;
  folderId?: string | null;
  /** Shown if `folderId` names no stored folder. */
  folderName?: string | null;
}

const PICTURE = normalize(32);

/** Undefined for a plain text. */
function describe(kind: QuoteKind, parts: ReturnType<typeof readQuoted>, t: Translate): string | undefined {
  const labels: Partial<Record<QuoteKind, string>> = {
    extended: t('title_book_mark_myself_message'),
    album: t('title_chat_last_message_album'),
    media: t('title_chat_last_message_media'),
    document: t('title_chat_last_message_document'),
    contact: `${t('title_message_quote')} ${parts.contactName || getUserDisplayName(parts.contactUser)}`,
    notice: parts.noticeText,
  };
  return labels[kind];
}

/** The bar that shows the message being replied to, or what is being shared. */
export function MessageInputQuote(props: MessageInputQuoteProps) {
  const { message, link } = props;
  const { t } = useTranslation();
  const { color } = useTheme();
  const folder = useGroupFolder(props.folderId);
  const withheld = useWithheldLabel(message);

  const kind = withheld ? 'text' : getQuoteKind(message ?? {}, { guessesByName: true });
  const parts = readQuoted(message ?? {});
  const pictures: Partial<Record<QuoteKind, ReactNode>> = {
    extended: <ChatIcon name="memo" size={PICTURE} color={color.primary} />,
    album: <QuoteThumbnail url={parts.picture} />,
    media: <QuoteThumbnail url={parts.picture} />,
    contact: <MyAvatar source={getImageUrl(parts.contactAvatar || parts.contactUser.avatar)} size={normalize(40)} />,
    document: getImageFromExtensionFile(parts.fileName, false, false, PICTURE),
    notice: <Megaphone size={PICTURE} color={color.primary} />,
  };
  const name = link ? (folder?.name ?? props.folderName ?? '') : getUserDisplayName(message?.creator, undefined, false);
  const heading = props.turnOffQuote ? `${t('title_message_quote_reply')} ${name}` : name;

  return (
    <View style={styles.bar}>
      <View style={[styles.quote, { borderColor: color.primary }]}>
        {pictures[kind]}
        <View style={styles.lines}>
          {!!heading && (
            <MyTextBoldXs autolink={false} numberOfLines={1}>
              {heading}
            </MyTextBoldXs>
          )}
          <MyTextXsGray autolink={false} numberOfLines={1}>
            {withheld ?? describe(kind, parts, t) ?? (link || parts.text)}
          </MyTextXsGray>
        </View>
      </View>
      {props.customRight ?? (
        <MyIconButton
          aria-label={t('label_chat_cancel_reply')}
          icon={<X size={normalize(20)} color={color.text[60]} />}
          onPress={props.turnOffQuote}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.xs,
  },
  quote: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xs,
    borderStartWidth: normalize(2),
    paddingStart: Spacing.xs,
  },
  lines: { flex: 1 },
});
