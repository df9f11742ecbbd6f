/*
 * Shows a single post in full: category and title, author, content blocks, further pictures,
 * attached files and the like row. Everything is derived from the event passed in, and no state is
 * kept here. There are two separate sets of pictures, those inside the blocks and those listed
 * beside them in `event.content`. Tapping a picture opens the previewer with the set it belongs
 * to, so the two are never mixed there.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { UploadedFile } from '@/core/network/answers/files';
import type { ContentBlock } from '@/core/network/answers/posts';
import type { EventModel } from '@/core/storage/tables/posts';
import { BannerCarousel } from '@/core/ui/carousel/BannerCarousel';
import { Divider } from '@/core/ui/forms/formKit';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextBoldSm, MyTextMd, MyTextMediumSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { isVideo } from '@/core/utils/files/kinds';
import { getPhotoUrl, getThumbnailUrl } from '@/core/utils/files/mediaUrls';
import type { DraftGroup } from '@/features/chat/hooks/useGroup';
import { LinkPreviewComponent } from '@/features/messages/components/LinkPreviewComponent';
import { asList, getBlockImages, getCountText } from '../functions/postDisplay';
import { useToggleLike } from '../hooks/useEventOperations';
import { useIsGroupClosed } from '../hooks/useIsGroupClosed';
import { AttachedFiles } from './AttachedFiles';
import { BlockPictureView } from './BlockPictureView';
import { EventPostCreatorComponent } from './EventPostCreatorComponent';
import { LikeRow } from './LikeRow';

/**
 * `index` has to be a position in this same `images` array, because the previewer is given just
 * these two.
 */
const view = (images: readonly UploadedFile[], index: number) =>
  navigate(ScreenConstant.MY_PREVIEWER_IMAGE, { images, index });

/**
 * Text, link preview and picture are independent, and whichever is missing leaves no gap. The
 * strings are turned into booleans with `!!`, since React Native doesn't accept a bare empty
 * string outside a text element. A video is shown by its thumbnail, as an image view can't draw
 * the video file. The tapped picture is looked up by identity, so `pictures` must hold the same
 * objects as the blocks and not copies of them.
 */
function Block({ block: { content, webContent, image }, pictures }: { block: ContentBlock; pictures: UploadedFile[] }) {
  return (
    <>
      {!!content && (
        <MyTextMd selectable autolink={false} style={styles.text}>
          {content}
        </MyTextMd>
      )}
      {webContent && <LinkPreviewComponent linkPreview={webContent} />}
      {!!image?.url && (
        <BlockPictureView
          picture={image}
          source={isVideo(image.url) ? getThumbnailUrl(image.url) : getPhotoUrl(image.url)}
          onPress={() => view(pictures, pictures.indexOf(image))}
        />
      )}
    </>
  );
}

/** A post in full, down to the heading of its comments. */
export function EventComponent({ event, group }: { event: EventModel; group?: DraftGroup }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // Only disables the like row below. The post stays readable in a closed group.
  const isClosed = useIsGroupClosed(group);
  const toggleLike = useToggleLike();
  // Gathered from the event as a whole and handed to each block, so that a picture opened in one
  // block has those of the other blocks beside it in the previewer.
  const blockPictures = getBlockImages(event);
  // Missing content or a missing list becomes an empty array. The carousel and the files are then
  // left out altogether, and the like row follows the blocks directly after the divider.
  const pictures = event.content?.images ?? [];
  const files = event.content?.attachment_files ?? [];

  return (
    <View>
      <View style={styles.part}>
        <View style={styles.heading}>
          <MyTextMediumSm autolink={false} numberOfLines={1} style={{ color: color.primary }}>
            {event.category?.title}
          </MyTextMediumSm>
          {/* The header has room for a few words of it only. */}
          <MyTextBold selectable autolink={false} style={styles.title}>
            {event.title}
          </MyTextBold>
        </View>
        <EventPostCreatorComponent isShowMore={false} user={event.creator} creatTime={event.created_at} event={event} />
      </View>
      <Divider />
      <View style={styles.part}>
        {asList(event.content_list).map((block, i) => (
          // oxlint-disable-next-line react/no-array-index-key -- blocks have no ids
          <Block key={i} block={block} pictures={blockPictures} />
        ))}
      </View>
      {pictures.length > 0 && (
        <BannerCarousel
          items={pictures}
          height={normalize(160)}
          resizeMode="cover"
          autoPlay={false}
          style={styles.carousel}
          onPress={index => view(pictures, index)}
        />
      )}
      {files.length > 0 && <AttachedFiles files={files} />}
      <Divider />
      <LikeRow event={event} groupId={group?.id} disabled={isClosed} onLikePress={() => void toggleLike(event)} />
      <Divider style={styles.close} />
      <MyTextBoldSm role="heading" numberOfLines={1} style={styles.comments}>
        {`${t('title_post_list_comment')} ${getCountText(event.comment_count)}`}
      </MyTextBoldSm>
    </View>
  );
}

/**
 * `part` pads its top and sides but not its bottom, so the distance to what follows is up to the
 * next element, as with the carousel's own top margin.
 */
const styles = StyleSheet.create({
  part: { gap: Spacing.sm, paddingHorizontal: Spacing.md, paddingTop: Spacing.sm },
  heading: { gap: Spacing.xxs },
  title: { fontSize: normalize(18) },
  text: { lineHeight: normalize(23) },
  carousel: { marginTop: Spacing.sm },
  close: { marginTop: 0 },
  comments: { marginHorizontal: Spacing.md, marginTop: Spacing.sm, marginBottom: Spacing.xxs },
});
