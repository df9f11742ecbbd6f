import ImageOff from 'lucide-react-native/icons/image-off';
import Maximize2 from 'lucide-react-native/icons/maximize-2';
import { StyleSheet, View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyPressable } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { Thumbnail } from '@/core/ui/images/Thumbnail';
import { AbsoluteMediaType } from '@/core/ui/media/AbsoluteMediaType';
import { AbsoluteVideoIcon } from '@/core/ui/media/AbsoluteVideoIcon';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { isGifFile, isVideo } from '@/core/utils/files/kinds';
import { getThumbnailUrl } from '@/core/utils/files/mediaUrls';
import { useByClock } from '@/core/utils/hooks/useClock';
import { isExpired } from '@/features/media/functions/previewEntry';
import type { GridImage } from '../constants/gridImage';
import { urlOfImage } from '../functions/mediaToSave';
import { MoreButton } from './MoreButton';

export interface PhotoTileActions {
  onPress: (image: GridImage) => void;
  onPreview: (image: GridImage) => void;
  onOptions: (image: GridImage) => void;
}

/** One photo or video of the grid. */
export function PhotoTile({
  image,
  shape,
  actions,
}: {
  image: GridImage;
  shape?: StyleProp<ViewStyle>;
  actions: PhotoTileActions;
}) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const url = urlOfImage(image);
  const name = image.origin_name || url;
  const isMovie = isVideo(url);
  const fileName = image.name ?? image.origin_name;
  const isGif = isGifFile(fileName) || isGifFile(url);
  const hasExpired = useByClock(() => isExpired(image));
  return (
    <View style={styles.tile}>
      <MyPressable aria-label={name} onPress={() => actions.onPress(image)}>
        <Thumbnail source={getThumbnailUrl(url)} style={[styles.picture, shape]} />
        {isMovie && <AbsoluteVideoIcon url={url} iconSize={normalize(32)} />}
        <AbsoluteMediaType fileName={fileName} url={url} duration={(image.duration ?? 0) / 1000} />
        {hasExpired && (
          <View style={styles.expired}>
            <ImageOff size={normalize(24)} color={color.text[80]} />
            <MyTextXs style={styles.expiredText}>{t('title_expire_image')}</MyTextXs>
          </View>
        )}
      </MyPressable>
      {!hasExpired && (
        <MoreButton label={t('label_album_options').format(name)} onPress={() => actions.onOptions(image)} />
      )}
      {!isMovie && !isGif && (
        <MyPressable
          aria-label={t('label_album_preview').format(name)}
          onPress={() => actions.onPreview(image)}
          style={styles.strip}
        >
          <View style={styles.stripIcon}>
            <Maximize2 size={normalize(12)} color="white" />
          </View>
        </MyPressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  tile: { width: `${100 / 3}%`, padding: 1 },
  picture: { width: '100%', aspectRatio: 1 },
  expired: {
    ...globalStyles.absoluteFill,
    ...globalStyles.center,
    gap: Spacing.xxs,
    backgroundColor: 'rgba(255,255,255,0.8)',
  },
  expiredText: { textAlign: 'center' },
  strip: { position: 'absolute', left: 0, right: 0, bottom: 0, padding: Spacing.xls },
  stripIcon: {
    width: normalize(24),
    height: normalize(24),
    borderRadius: normalize(12),
    backgroundColor: 'rgba(0,0,0,0.4)',
    ...globalStyles.center,
  },
});
