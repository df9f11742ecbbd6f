/*
 * Draws one post as a card with its first picture, title, byline and counts. All of it is worked
 * out from the event on each render, while the author's name is taken from the group member if one
 * is given. Tapping the card or its title opens the post. The more button opens a menu that is
 * handed the function for removing the post, so nothing is removed by the card on its own.
 */
import Eye from 'lucide-react-native/icons/eye';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import { StyleSheet, View } from 'react-native';
import { inReadingOrder } from '@/core/i18n/languages';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { EventModel } from '@/core/storage/tables/posts';
import { MyPressable } from '@/core/ui/buttons/touchables';
import { ErrorImageDefault } from '@/core/ui/images/ErrorImageDefault';
import { MyImage } from '@/core/ui/images/MyImage';
import { LineSizes, normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextMedium, MyTextMediumXxs, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getThumbnailUrl } from '@/core/utils/files/mediaUrls';
import { useTimeAgo } from '@/core/utils/hooks/useClock';
import { ALL_CATEGORY } from '@/features/chat/constants/postCategories';
import type { GroupMember } from '@/features/chat/data/members/observePeople';
import { useMayPin } from '@/features/chat/hooks/useMembers';
import { getUserDisplayName } from '@/features/people/functions/userDisplayName';
import { removeEvent } from '../data/changePosts';
import { fetchGroupPosts } from '../data/fetchPosts';
import { openPostOptions } from '../data/openPostOptions';
import { getCountText, getImages } from '../functions/postDisplay';
import { useToggleLike } from '../hooks/useEventOperations';
import { CardSurface } from './CardSurface';
import { IconText } from './IconText';
import { LikeButton } from './LikeButton';
import { MoreButton } from './MoreButton';

interface EventListItemProps {
  /**
   * The feed's group. It is used for removing and fetching; for opening the post it only stands in
   * when the event has no `group_id`.
   */
  groupId: string;
  event: EventModel;
  /** The feed's selected category. */
  category?: string;
  /** The author, while they are in the group under the same name. */
  member?: GroupMember;
}

const ICON = normalize(18);

/**
 * `further` is the number of pictures beyond the one shown. A post with four pictures has the
 * badge "3+", and a post with a single one has 0 and no badge.
 */
const Thumbnail = ({ url, further }: { url: string; further: number }) => (
  <View style={styles.thumbnail}>
    <MyImage
      source={getThumbnailUrl(url)}
      containerStyle={StyleSheet.absoluteFill}
      childrenError={<ErrorImageDefault />}
    />
    {further > 0 && (
      <View style={styles.further}>
        <MyTextMediumXxs style={styles.furtherText}>{`${further}+`}</MyTextMediumXxs>
      </View>
    )}
  </View>
);

/** A post's card in the feed. */
export function EventListItem({ groupId, event, category, member }: EventListItemProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const toggleLike = useToggleLike();
  const mayPin = useMayPin(groupId);
  // Runs only if the options menu calls it. The fetch waits for the removal, so that it doesn't
  // bring the post back, and is skipped if the removal rejects. It covers the post's own category,
  // not the one selected in the feed, and a `category_id` of null is passed as undefined.
  const remove = async () => {
    await removeEvent({ id: event.id, groupId });
    await fetchGroupPosts(groupId, true, event.category_id ?? undefined);
  };
  // Shared by the card and the title. The title is a pressable of its own inside the card, so both
  // need the same handler to lead to the same place.
  const open = () =>
    navigate(ScreenConstant.EVENT_DETAIL_SCREEN, { eventId: event.id, groupId: event.group_id ?? groupId });
  const time = useTimeAgo(event.created_at);
  // Only the first picture decides whether there is a thumbnail: if it has no url, none is shown,
  // even if later ones have one. `getCardType` in the list applies the same test to tell picture
  // cards from text cards, so the two have to be changed together.
  const pictures = getImages(event);
  // The formatted counts are kept because each is used twice, as the visible text and within the
  // label for screen readers, where the bare number would say nothing.
  const comments = getCountText(event.comment_count);
  const views = getCountText(event.total_views);
  // The category is named only in the feed of all categories, since it would be the same on each
  // card of a selected one. An absent part becomes an empty string, which is filtered out before
  // joining, so no separator is left over: "Ann • News" in the full feed, plain "Ann" in the feed
  // of one category.
  const byline = [
    getUserDisplayName(member?.user ?? event.creator),
    (category === ALL_CATEGORY && event.category?.title) || '',
  ];

  return (
    <CardSurface style={[styles.card, { borderColor: color.text[20] }]} onPress={open}>
      {!!pictures[0]?.url && <Thumbnail url={pictures[0].url} further={pictures.length - 1} />}
      <View style={styles.texts}>
        <View style={styles.titleRow}>
          <MyPressable style={styles.title} onPress={open}>
            <MyTextMedium autolink={false} numberOfLines={2}>
              {event.title}
            </MyTextMedium>
          </MyPressable>
          <MoreButton onPress={() => openPostOptions(event, mayPin, remove)} />
        </View>
        <MyTextXsGray autolink={false} numberOfLines={1}>
          {inReadingOrder(byline.filter(Boolean), ' • ')}
        </MyTextXsGray>
        <View style={styles.counts}>
          <LikeButton
            isSmall
            isLiked={event.is_liked}
            count={getCountText(event.like_count)}
            onPress={() => void toggleLike(event)}
          />
          <IconText
            icon={MessageCircle}
            iconSize={ICON}
            text={comments}
            aria-label={`${t('title_post_list_comment')} ${comments}`}
          />
          <IconText
            icon={Eye}
            iconSize={ICON}
            text={views}
            aria-label={t('title_post_list_total_views').format(views)}
          />
          <MyTextXsGray numberOfLines={1} style={styles.time}>
            {time}
          </MyTextXsGray>
        </View>
      </View>
    </CardSurface>
  );
}

/**
 * `texts` spreads its rows over the height it is given, so with a short title the counts stay at
 * the bottom beside the thumbnail. `time` takes the rest of the row and may shrink, so a long time
 * text is cut to its one line before it pushes the counts away.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    gap: Spacing.sm,
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.sm,
    borderBottomWidth: LineSizes.xs,
  },
  thumbnail: { width: normalize(74), height: normalize(74), borderRadius: RadiusSizes.md, overflow: 'hidden' },
  further: {
    position: 'absolute',
    top: Spacing.xxs,
    end: Spacing.xxs,
    paddingHorizontal: Spacing.xxs,
    paddingTop: Spacing.xxxs,
    borderRadius: RadiusSizes.xs,
    backgroundColor: 'rgba(0,0,0,0.6)',
  },
  furtherText: { color: 'white' },
  texts: { flex: 1, justifyContent: 'space-between', gap: Spacing.xxs },
  titleRow: { flexDirection: 'row', alignItems: 'flex-start', gap: Spacing.sm },
  title: { flex: 1 },
  counts: { flexDirection: 'row', alignItems: 'center', gap: Spacing.smd, marginTop: Spacing.xxxs },
  time: { flexGrow: 1, flexShrink: 1, textAlign: 'right' },
});
