/*
 * Shows a picture at the full width of its place and lets the height follow from an aspect ratio.
 * That ratio comes from the media record, or is 1 for a plain string, until the loaded picture
 * reports its size. The measured ratio then goes into state, which renders the frame again in the
 * real proportions.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { ErrorImageDefault } from '@/core/ui/images/ErrorImageDefault';
import { MyImage } from '@/core/ui/images/MyImage';
import { normalize } from '@/core/ui/sizes';
import { getCorrectMediaUrl, type MediaRecord } from '@/core/utils/files/mediaRecords';
import { getThumbnailUrl } from '@/core/utils/files/mediaUrls';
import { recordedRatio } from '../functions/recordedRatio';

interface ImageViewRatioProps {
  file: MediaRecord | string;
  onPressed?: () => void;
  style?: StyleProp<ViewStyle>;
}

/** A picture as wide as its place, in its own proportions: those of its record, until the picture itself is there. */
export function ImageViewRatio({ file, onPressed, style }: ImageViewRatioProps) {
  const { t } = useTranslation();
  const found = getCorrectMediaUrl(file);
  const source = getThumbnailUrl(typeof found === 'string' ? found : undefined);
  // The ratio is kept with the source it was measured on, so another picture isn't framed in the
  // proportions of the one before it.
  const [measured, setMeasured] = useState<{ source?: string; ratio: number }>();
  const known = typeof file === 'object' ? recordedRatio(file) : 1;
  const aspectRatio = measured?.source === source ? measured?.ratio : known;
  return (
    <MyTouchableOpacity aria-label={t('label_media_preview')} disabled={!onPressed} onPress={onPressed} style={style}>
      <MyImage
        source={source}
        childrenError={<ErrorImageDefault />}
        containerStyle={[styles.picture, { aspectRatio }]}
        onLoad={({ width, height }) => {
          // A width or height of 0 is ignored, as it gives no usable ratio. A picture of 800 by
          // 400 gives 2, so it is half as high as it is wide.
          if (width && height) setMeasured({ source, ratio: width / height });
        }}
      />
    </MyTouchableOpacity>
  );
}

const styles = StyleSheet.create({
  picture: {
    width: '100%',
    borderWidth: normalize(1),
    borderColor: '#0000004D',
    borderRadius: normalize(4),
    overflow: 'hidden',
    backgroundColor: '#0A0A0A14',
  },
});
