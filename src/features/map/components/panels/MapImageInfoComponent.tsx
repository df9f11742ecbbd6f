/*
 * Shows a small card for one tapped picture: the picture itself, the author, two lines of text,
 * and the like and comment buttons. The picture and its id come from the `item` prop, while the
 * rest is read from the post with `usePost`. An effect asks for the post's details whenever the
 * post id changes, and the card draws nothing until a post is there. Taps on the picture, the text
 * or the comment button lead to the same post screen.
 */
import MessageCircle from 'lucide-react-native/icons/message-circle';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { MapImage } from '@/core/network/answers/map';
import { PostAction } from '@/core/ui/buttons/PostAction';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { Thumbnail } from '@/core/ui/images/Thumbnail';
import { AbsoluteVideoIcon } from '@/core/ui/media/AbsoluteVideoIcon';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm, MyTextXs } from '@/core/ui/text/textVariants';
import { getThumbnailUrl } from '@/core/utils/files/mediaUrls';
import { useEffectFetchApi } from '@/core/utils/hooks/useEffectFetchApi';
import { useDisplayName } from '@/features/people/hooks/useKnownPeople';
import { LikedIcon, NotLikedIcon } from '@/features/posts/components/likeIcons';
import { useFetchPostDetail } from '../../hooks/useFetchPostDetail';
import { useLikePost } from '../../hooks/useLikePost';
import { usePost } from '../../hooks/usePost';
import { CloseButton, MapCard } from './MapCard';

interface MapImageInfoProps {
  /**
   * Gives the picture and the ids only. Likes, counts, text and author are taken from the post.
   */
  item: MapImage;
  /**
   * Runs on the close button. The card keeps no open state of its own, so the parent has to remove
   * it.
   */
  hideDetailInfo: () => void;
}

/** The post behind one picture of the map. It shows once the post is known. */
export function MapImageInfoComponent({ item, hideDetailInfo }: MapImageInfoProps) {
  const { t } = useTranslation();
  const postId = item.post_id ?? '';
  // May be undefined on the first renders, which is why the name hook below is called with
  // `post?.creator`.
  const post = usePost(postId);
  const { likePost } = useLikePost();
  const { fetchPostDetail } = useFetchPostDetail();
  // The answer is not used here, since the card draws from `usePost`. The list holds the id alone,
  // so another picture of the same post does not run the effect again.
  useEffectFetchApi(() => (postId ? fetchPostDetail({ post_id: postId }) : undefined), [postId]);
  const creatorName = useDisplayName(post?.creator);
  // Must stay below the hooks. Returning above one of them would change the number of hooks
  // between two renders, which React does not allow.
  if (!post) return null;

  const url = item.file_data?.url;
  // A missing `is_like` becomes a plain false. Icon, colour and `aria-pressed` all follow this one
  // value and so stay in step.
  const isLiked = !!post.is_like;
  // `currentId` names the tapped picture, since a post can hold several.
  const openPost = () => push(ScreenConstant.MAP_POST_DETAIL_SCREEN, { postId, currentId: item.id });
  const openCreator = () => push(ScreenConstant.PROFILE_SCREEN, { userId: post.creator_id ?? '' });
  return (
    <MapCard>
      <View style={styles.row}>
        <MyTouchableOpacity aria-label={t('title_map_post_origin_post')} onPress={openPost}>
          <Thumbnail source={getThumbnailUrl(url)} style={styles.picture} />
          <AbsoluteVideoIcon url={url} iconSize={normalize(30)} style={styles.picture} />
        </MyTouchableOpacity>
        <View style={styles.column}>
          <View style={styles.header}>
            <MyTouchableOpacity onPress={openCreator} style={styles.creator}>
              <MyAvatar size={normalize(24)} source={getThumbnailUrl(post.creator?.avatar)} />
              <MyTextMediumSm autolink={false} numberOfLines={1} style={styles.name}>
                {creatorName}
              </MyTextMediumSm>
            </MyTouchableOpacity>
            <CloseButton onPress={hideDetailInfo} />
          </View>
          {!!post.content && (
            <MyTouchableOpacity onPress={openPost}>
              <MyTextXs autolink={false} numberOfLines={2}>
                {post.content}
              </MyTextXs>
            </MyTouchableOpacity>
          )}
          <View style={styles.actions}>
            <PostAction
              Icon={isLiked ? LikedIcon : NotLikedIcon}
              iconSize={normalize(20)}
              fillColor={isLiked ? '#D20100' : undefined}
              total={post.total_likes ?? 0}
              aria-label={t('label_app_like')}
              aria-pressed={isLiked}
              onPressed={() => likePost(postId)}
            />
            <PostAction
              Icon={MessageCircle}
              iconSize={normalize(20)}
              total={post.total_comments ?? 0}
              aria-label={t('title_comment_announcement_action_reply')}
              onPressed={openPost}
            />
          </View>
        </View>
      </View>
    </MapCard>
  );
}

/**
 * `picture` is used by the thumbnail and by the video icon over it, so both cover the same square.
 * `name` may shrink, which lets a long name be cut to one line inside the space beside the close
 * button.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: Spacing.sm, padding: Spacing.sm },
  picture: { width: normalize(88), height: normalize(88), borderRadius: normalize(10) },
  column: { flex: 1, gap: Spacing.xls },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: Spacing.xs },
  creator: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: Spacing.xls },
  name: { flexShrink: 1 },
  actions: { flexDirection: 'row', gap: Spacing.md },
});
