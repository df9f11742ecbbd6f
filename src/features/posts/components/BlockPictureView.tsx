import { StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { ErrorImageDefault } from '@/core/ui/images/ErrorImageDefault';
import { MyImage } from '@/core/ui/images/MyImage';
import { AbsoluteVideoIcon } from '@/core/ui/media/AbsoluteVideoIcon';
import { LineSizes, RadiusSizes } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getBlockRatio } from '../functions/postDisplay';
import type { BlockPicture } from '../functions/postForm';

interface BlockPictureProps {
  picture: BlockPicture;
  source?: string;
  onPress: () => void;
}

/** The picture or video of a post's block, whole and at full width. */
export function BlockPictureView({ picture, source, onPress }: BlockPictureProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <MyTouchableOpacity
      aria-label={picture.name || picture.origin_name || t('title_group_media_files_images')}
      activeOpacity={0.9}
      style={[styles.frame, { aspectRatio: getBlockRatio(picture), borderColor: color.text[20] }]}
      onPress={() => onPress()}
    >
      <MyImage
        source={source}
        resizeMode="contain"
        containerStyle={StyleSheet.absoluteFill}
        childrenError={<ErrorImageDefault />}
      />
      <AbsoluteVideoIcon url={picture.url || picture.name} />
    </MyTouchableOpacity>
  );
}

const styles = StyleSheet.create({
  frame: { width: '100%', borderWidth: LineSizes.xs, borderRadius: RadiusSizes.md, overflow: 'hidden' },
});
