import ChevronRight from 'lucide-react-native/icons/chevron-right';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { Thumbnail } from '@/core/ui/images/Thumbnail';
import { FontSizes, normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextMedium, MyTextSm } from '@/core/ui/text/textVariants';
import type { Palette } from '@/core/ui/theme/theme';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getThumbnailUrl } from '@/core/utils/files/mediaUrls';
import { ChatIcon } from '@/features/chat/components/ChatIcon';
import { hitPattern } from '@/features/chat/functions/searchHits';
import { useChatSearch } from '@/features/chat/hooks/useChatContext';
import { getUserAvatar } from '@/features/friends/components/getUserAvatar';
import { useFriendById } from '@/features/friends/hooks/useFriendList';
import { getFriendshipName } from '@/features/people/functions/userDisplayName';
import { showOptionsOf } from '../../data/showOptions';
import { useMessageExtendData } from '../../hooks/useMessageExtendData';
import { useRoomTraits } from '../../hooks/useRoomTraits';
import { LinkPreviewComponent } from '../LinkPreviewComponent';
import type { RowProps } from '../rowProps';

const LILAC = '#D7C5FC';
const ICON = normalize(28);

function getLook({ isMySide, isSchedule }: RowProps, color: Palette) {
  const { text, primary } = color;
  if (!isMySide) return { ground: color.interface[0], ink: text[100], cells: color.interface[20], count: primary };
  if (isSchedule) return { ground: '#F5F6F8', ink: text[60], cells: text[0], count: text[60] };
  return { ground: primary, ink: text[0], cells: LILAC, count: primary };
}

function Header({ ink, isSchedule }: { ink: string; isSchedule: boolean }) {
  const { t } = useTranslation();
  return (
    <View style={[styles.heading, styles.header]}>
      <ChatIcon name="memo" size={normalize(20)} color={isSchedule ? ink : '#20C9A0'} />
      <MyTextBold enableScaleFont numberOfLines={1} style={[styles.headingText, { color: ink }]}>
        {t('title_message_action_memo')}
      </MyTextBold>
      <ChevronRight size={normalize(20)} color={ink} />
    </View>
  );
}

/** Names the author of a note in a memo chat, if that is a friend. */
function Author({ userId }: { userId: string }) {
  const { color } = useTheme();
  const friend = useFriendById(userId);
  if (!friend) return null;
  return (
    <View style={[styles.heading, { backgroundColor: color.primary }]}>
      <MyAvatar source={getUserAvatar(friend.user)} size={normalize(24)} />
      <MyTextBold
        autolink={false}
        enableScaleFont
        numberOfLines={1}
        style={[styles.headingText, { color: color.text[0] }]}
      >
        {getFriendshipName(friend)}
      </MyTextBold>
    </View>
  );
}

interface CounterProps {
  count: number;
  color: string;
  isBetween?: boolean;
  children: ReactNode;
}

const Counter = ({ count, color, isBetween, children }: CounterProps) => (
  <View style={[styles.cell, isBetween && styles.between]}>
    <View style={styles.drawing}>{children}</View>
    <MyTextMedium style={[styles.count, { color }]}>{count}</MyTextMedium>
  </View>
);

/** A note: how many pictures, files and links it has, its title and its text. A tap on it goes to the row. */
export function MessageExtend(row: RowProps) {
  const { message, isSchedule } = row;
  const { color } = useTheme();
  const { isMemo } = useRoomTraits();
  const { mediaData, fileData, linkData, title, content, isOwner } = useMessageExtendData(message);
  const { webContent } = message.content;
  const { searchKey } = useChatSearch();

  const look = getLook(row, color);
  const ink = isMemo ? color.text[100] : look.ink;
  const paper = { backgroundColor: isMemo ? LILAC : look.ground };
  const isOnPrimary = paper.backgroundColor === color.primary;
  const textLook = {
    enableScaleFont: true,
    hits: hitPattern(searchKey),
    colorHighlight: isOnPrimary ? color.primary : color.text[0],
    backgroundColorHighlight: isOnPrimary ? color.text[0] : color.primary,
    highlightStyle: { color: ink },
    linkStyle: [styles.link, { color: isMemo ? color.text[80] : ink }],
    onLongPress: () => showOptionsOf(message),
  };
  const cover = mediaData[0]?.url;

  return (
    <View style={[styles.card, { backgroundColor: look.ground, borderColor: color.interface[0] }]}>
      {!isMemo && <Header ink={look.ink} isSchedule={isSchedule} />}
      {isMemo && !isOwner && !!message.creator_id && <Author userId={message.creator_id} />}
      {mediaData.length + fileData.length + linkData.length > 0 && (
        <View style={[styles.counters, { backgroundColor: isMemo ? LILAC : look.cells }]}>
          <Counter count={mediaData.length} color={look.count}>
            {cover ? (
              <Thumbnail source={getThumbnailUrl(cover)} style={styles.cover} />
            ) : (
              <ChatIcon name="photo" size={ICON} color={look.count} />
            )}
          </Counter>
          <Counter count={fileData.length} color={look.count} isBetween>
            <ChatIcon name="file" size={ICON} color={look.count} />
          </Counter>
          <Counter count={linkData.length} color={look.count}>
            <ChatIcon name="link" size={ICON} color={look.count} />
          </Counter>
        </View>
      )}
      {!!(title || content) && (
        <View style={[styles.texts, paper, isMemo && styles.lined]}>
          {!!title && (
            <MyTextBold {...textLook} style={{ color: ink, fontSize: isMemo ? FontSizes.xl : FontSizes.md }}>
              {title}
            </MyTextBold>
          )}
          {!!content && (
            <MyTextSm {...textLook} url style={{ color: ink, fontSize: isMemo ? FontSizes.md : FontSizes.sm }}>
              {content}
            </MyTextSm>
          )}
        </View>
      )}
      {webContent && (
        <View style={[styles.linkCard, paper]}>
          <LinkPreviewComponent linkPreview={webContent} messageId={message.message_id} rowId={message.id} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { minWidth: normalize(240), borderWidth: 1, borderRadius: RadiusSizes.md, overflow: 'hidden' },
  heading: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xs,
    paddingHorizontal: Spacing.sm,
    paddingVertical: Spacing.xs,
  },
  header: { borderBottomWidth: StyleSheet.hairlineWidth, borderColor: '#CBCBD4' },
  headingText: { flex: 1 },
  counters: { flexDirection: 'row', borderTopWidth: StyleSheet.hairlineWidth, borderColor: 'white' },
  cell: { flex: 1, alignItems: 'center', paddingTop: Spacing.xsm },
  between: { borderLeftWidth: 1, borderRightWidth: 1, borderColor: 'white' },
  drawing: { ...globalStyles.center, height: normalize(35) },
  cover: { width: normalize(50), height: normalize(35), borderRadius: RadiusSizes.xs },
  count: { fontSize: FontSizes.xxsl },
  texts: { gap: Spacing.xxs, paddingHorizontal: Spacing.sm, paddingVertical: Spacing.xsm },
  lined: { borderTopWidth: 1, borderColor: 'white' },
  link: { textDecorationLine: 'underline' },
  linkCard: { padding: Spacing.xs, paddingTop: Spacing.xxxs },
});
