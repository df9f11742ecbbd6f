/*
 * Shows one post from its writer down to its likes, in a fixed order: writer, text, pictures,
 * place and date, chat with the seller, business, likes. Sections without data are left out, so a
 * plain post is just its writer, its text and the row of likes. The picture named by currentId
 * decides where the carousel starts, and a tap on a picture hands the whole set and the tapped
 * index to the full-screen viewer. Tags, likes and seller chat are drawn by the components beside
 * this one.
 */
import { StyleSheet, View } from 'react-native';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { BannerCarousel, BannerMode } from '@/core/ui/carousel/BannerCarousel';
import { MyDivider } from '@/core/ui/layout/dividers';
import { normalize, SCREEN_WIDTH, Spacing } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import { MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useTimeAgo } from '@/core/utils/hooks/useClock';
import { MapBusinessView } from '@/features/map/components/panels/MapBusinessView';
import type { StoredPost } from '@/features/map/data/mapStoreState';
import { UsersLikedComponent } from '@/features/posts/components/UsersLikedComponent';
import { canChatWithSeller, ChatWithSeller } from './ChatWithSeller';
import { PostTags } from './PostFacts';
import { PostLikeButton } from './PostLikeButton';
import { StickerMoreInfo } from './StickerMoreInfo';
import { UserPostView } from './UserPostView';

interface PostInFullProps {
  /**
   * A post as the map store holds it; files, likes and business data may all be absent.
   */
  post: StoredPost;
  /** The picture to begin with. */
  currentId?: string;
}

/** A post down to its likes. Its comments follow as rows of the list around it. */
export function PostInFull({ post, currentId }: PostInFullProps) {
  const { color } = useTheme();
  // The carousel, its indicator and the viewer all read this one list, so an index from the
  // carousel fits the viewer's images too.
  const files = post.files ?? [];
  // findIndex gives -1 when currentId is missing or belongs to no file, and Math.max turns that
  // into the first picture. If currentId is the third file's id, the carousel starts at index 2.
  const start = Math.max(
    files.findIndex(({ id }) => id === currentId),
    0,
  );
  // A like without a creator becomes an empty array, which flatMap drops. The list can therefore
  // be shorter than total_likes, which is why the total is passed on separately below.
  const likers = (post.likes ?? []).flatMap(({ creator }) => creator ?? []);
  // Both are repeated on every image for the viewer. There the file's own id is written after
  // file_data is spread, so an id inside file_data can't replace it.
  const { creator, created_at } = post;
  const time = useTimeAgo(created_at);
  // The viewer wants a file's address and its creator beside the ids of the picture and of its post.
  const view = (index: number) =>
    navigate(ScreenConstant.MY_PREVIEWER_IMAGE, {
      images: files.map(file => ({ ...file, ...file.file_data, id: file.id, creator, created_at })),
      index,
    });

  // The outer view puts a gap between its children, so a section with nothing to show has to
  // render nothing, not an empty view.
  return (
    <View style={styles.post}>
      <UserPostView
        user={post.creator}
        style={styles.part}
        bottomComponent={
          post.enable_type_tag && (
            <View style={styles.tags}>
              <PostTags post={post} />
            </View>
          )
        }
        rightComponent={<MyTextXsGray>{time}</MyTextXsGray>}
      />
      {!!post.content && (
        <MyText selectable style={[styles.part, styles.text]}>
          {post.content}
        </MyText>
      )}
      {files.length > 0 && (
        <BannerCarousel
          items={files}
          width={SCREEN_WIDTH}
          height={normalize(250)}
          carouselType={BannerMode.LARGE_PARALLAX}
          resizeMode="contain"
          autoPlay={false}
          needShowIndicator={files.length > 1}
          indicatorStyle={styles.position}
          defaultIndex={start}
          style={{ borderTopWidth: 0, borderBottomWidth: 0, backgroundColor: color.background.secondary }}
          onPress={view}
        />
      )}
      <StickerMoreInfo address={post.address} endDate={post.end_date} style={styles.part} />
      {canChatWithSeller(post) && (
        <>
          <View style={styles.seller}>
            <ChatWithSeller post={post} />
          </View>
          <MyDivider />
        </>
      )}
      {post.business_data && (
        <>
          <MapBusinessView isShortInfo info={post.business_data} iconSize={normalize(48)} style={styles.part} />
          <MyDivider />
        </>
      )}
      <View style={[styles.part, styles.likes]}>
        <PostLikeButton post={post} />
        <UsersLikedComponent
          userList={likers}
          totalUser={post.total_likes}
          onPressed={() => navigate(ScreenConstant.MAP_POST_USER_LIKED_LIST_SCREEN, { postId: post.id })}
        />
      </View>
      <MyDivider />
    </View>
  );
}

/**
 * In `position`, top and start are set to auto so that bottom and end alone place the carousel's
 * indicator in the lower corner.
 */
const styles = StyleSheet.create({
  post: { gap: Spacing.sm, paddingTop: Spacing.sm },
  part: { marginHorizontal: Spacing.md },
  text: { fontSize: normalize(15), lineHeight: normalize(22) },
  tags: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: Spacing.xxs },
  position: { top: 'auto', start: 'auto', bottom: Spacing.sm, end: Spacing.sm },
  seller: { alignItems: 'center' },
  likes: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: normalize(36) },
});
