/*
 * Renders the body of a post being written: a column of growing text fields, each with at most one
 * picture shown below it, then the loose pictures and a button to add another. The texts and
 * pictures belong to the parent. Each change builds a new array and hands it over through a
 * callback, and the result comes back as props. The only state kept here is which field has the
 * focus.
 */
import ImagePlus from 'lucide-react-native/icons/image-plus';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { localAddress } from '@/core/network/upload/vocabulary';
import { MyPrimaryTextButton } from '@/core/ui/buttons/smallButtons';
import { AssetType } from '@/core/ui/media/assetType';
import { LineSizes, normalize, Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getThumbnailUrl } from '@/core/utils/files/mediaUrls';
import { addPicture, removePicture, type BlockPicture, type DraftBlock } from '../functions/postForm';
import { BlockPictureView } from './BlockPictureView';
import { GrowingInput } from './GrowingInput';
import { RemoveBadge } from './RemoveBadge';

interface CreatePostContentProps {
  /**
   * Blocks are addressed by their position in this array, for typing as well as for removing a
   * picture. With an empty array no text field is rendered.
   */
  blocks: readonly DraftBlock[];
  /** Receives all blocks after every change. */
  onContentChange: (blocks: DraftBlock[]) => void;
  /** Pictures that follow the blocks. They can only be removed. */
  pictures: readonly BlockPicture[];
  onPicturesChange: (pictures: BlockPicture[]) => void;
}

/**
 * Applies to each block on its own, not to the post: three blocks may hold 15000 characters
 * together.
 */
const MAX_BLOCK_LENGTH = 5000;

/**
 * The type and the name are each read from one of two fields, the second serving where the first
 * is null or undefined. The previewer gets this picture alone, not its neighbours.
 */
const Picture = ({ picture, onRemove }: { picture: BlockPicture; onRemove: () => void }) => (
  <View>
    <BlockPictureView
      picture={picture}
      source={getThumbnailUrl(localAddress(picture))}
      onPress={() =>
        navigate(ScreenConstant.MY_PREVIEWER_IMAGE, {
          images: [picture],
          assetTypes: [picture.type ?? picture.file_type],
        })
      }
    />
    <RemoveBadge name={picture.name ?? picture.origin_name} onPress={onRemove} />
  </View>
);

/** A post's body while it is written: texts, each of which may end with a picture or video. */
export function CreatePostContentComponent({
  blocks,
  onContentChange,
  pictures,
  onPicturesChange,
}: CreatePostContentProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // The position of the focused block, or undefined if there is none. Since 0 is a valid position,
  // it has to be compared with `undefined` and not tested for truth.
  const [focused, setFocused] = useState<number>();
  const hint = t('hint_create_announcement_content');

  // Replaces one block by a changed copy. The others stay the same objects, and the parent's array
  // isn't modified.
  const write = (position: number, content: string) =>
    onContentChange(blocks.map((block, i) => (i === position ? { ...block, content } : block)));
  const pickPicture = () =>
    navigate(ScreenConstant.PHOTO_PICKER, {
      maxSelection: 1,
      canCrop: false,
      assetType: AssetType.All,
      // The choice arrives as an array, although one picture at most is asked for. Where it goes
      // among the blocks is decided by `addPicture`, so a new array of blocks is reported here and
      // `onPicturesChange` isn't involved.
      callback: (picked: BlockPicture[]) => onContentChange(addPicture(blocks, picked)),
    });

  return (
    <View style={[styles.box, { borderColor: focused === undefined ? color.interface[30] : color.primary }]}>
      {blocks.map(({ content, images: [picture] }, i) => {
        // An empty block among several shows the hint only while it has the focus, so the hint
        // isn't repeated in every gap between pictures. With three blocks of which the second is
        // empty, its hint appears on focus and goes on blur. A lone block keeps its hint, and also
        // gets the larger minimum height of 120 instead of 20.
        const isSmall = !content && focused !== i && blocks.length > 1;
        return (
          // oxlint-disable-next-line react/no-array-index-key -- blocks have no ids, and their fields are controlled
          <View key={i} style={styles.block}>
            <GrowingInput
              aria-label={`${t('title_create_announcement_content')} ${i + 1}`}
              maxLength={MAX_BLOCK_LENGTH}
              placeholder={isSmall ? undefined : hint}
              value={content}
              style={{ minHeight: normalize(blocks.length === 1 ? 120 : 20) }}
              onChangeText={text => write(i, text)}
              onFocus={() => setFocused(i)}
              onBlur={() => setFocused(undefined)}
            />
            {picture && <Picture picture={picture} onRemove={() => onContentChange(removePicture(blocks, i))} />}
          </View>
        );
      })}
      {pictures.map((picture, i) => (
        <Picture
          // oxlint-disable-next-line react/no-array-index-key -- a message may hold one picture twice
          key={i}
          picture={picture}
          onRemove={() => onPicturesChange(pictures.filter((_, other) => other !== i))}
        />
      ))}
      <MyPrimaryTextButton
        title={t('title_create_event_add_image')}
        icon={<ImagePlus size={normalize(20)} color={color.secondary} />}
        style={styles.add}
        onPress={pickPicture}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    gap: Spacing.xs,
    marginHorizontal: Spacing.md,
    padding: Spacing.xsm,
    borderWidth: LineSizes.xs,
    borderRadius: normalize(6),
  },
  block: { gap: Spacing.xs },
  add: { alignSelf: 'flex-start', marginTop: Spacing.xxs },
});
