/*
 * Draws the grey line that sums up a map post: its age, its stickers and category, and the
 * business it was written for. PostFacts builds the whole line and leaves the middle part to
 * PostTags, which is exported as well so that the full view of a post can show the tags without
 * the age and the business. Both ask only for the fields they read.
 */
import { StyleSheet, View } from 'react-native';
import type { MapPost } from '@/core/network/answers/map';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextXsGray } from '@/core/ui/text/textVariants';
import { getPhotoUrl } from '@/core/utils/files/mediaUrls';
import { useTimeAgo } from '@/core/utils/hooks/useClock';
import { PostStickerTag } from '@/features/map/components/PostStickerTag';
import { PostStickerSize } from '@/features/map/constants/postStickerSize';

type Tagged = Pick<MapPost, 'enable_type_tag' | 'stickers' | 'sticker_category'>;

/** What a post offers, and of which kind. */
export function PostTags({ post: { enable_type_tag, stickers, sticker_category } }: { post: Tagged }) {
  // The flag and the list are both needed. An empty list still passes, and then the category name
  // stands alone.
  if (!enable_type_tag || !stickers) return null;
  return (
    <>
      {stickers.map(({ id, sticker_key }) => (
        <PostStickerTag key={id} stickerType={sticker_key ?? ''} stickerSize={PostStickerSize.SMALL} />
      ))}
      {!!sticker_category?.name && <MyTextXsGray autolink={false}>{`• ${sticker_category.name}`}</MyTextXsGray>}
    </>
  );
}

/** The line under the writer's name: when, what it offers, and for which business. */
export function PostFacts({ post }: { post: Tagged & Pick<MapPost, 'created_at' | 'business_data'> }) {
  // Without a business, its bullet, avatar and name all fall away together, so no bullet is left
  // at the end of the line.
  const { business_data: business } = post;
  return (
    <View style={styles.line}>
      <MyTextXsGray>{useTimeAgo(post.created_at)}</MyTextXsGray>
      <PostTags post={post} />
      {business && (
        <>
          <MyTextXsGray>•</MyTextXsGray>
          <MyAvatar size={normalize(16)} source={getPhotoUrl(business.avatar)} />
          <MyTextXsGray autolink={false} numberOfLines={1} style={styles.business}>
            {business.name}
          </MyTextXsGray>
        </>
      )}
    </View>
  );
}

/**
 * A long business name shrinks and is cut to one line.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: Spacing.xxs },
  business: { flexShrink: 1 },
});
