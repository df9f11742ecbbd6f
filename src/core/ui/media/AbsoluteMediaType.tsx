/*
 * Draws a small mark over a thumbnail to show what kind of media it stands for.
 * `AbsoluteMediaType` places the mark and decides whether it takes taps, while `Mark` picks the
 * badge from the file name and the URL. Video is tested first, then GIF, and any other file gets a
 * magnifier on request or nothing.
 */
import Play from 'lucide-react-native/icons/play';
import ZoomIn from 'lucide-react-native/icons/zoom-in';
import { StyleSheet, View } from 'react-native';
import type { StyleProp, TextStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { isGifFile, isVideo } from '@/core/utils/files/kinds';
import { formatDuration } from '@/core/utils/formatDuration';
import { MyTouchableOpacity } from '../buttons/touchables';
import { normalize, RadiusSizes, Spacing } from '../sizes';
import { MyTextXs } from '../text/textVariants';

interface DurationTimeProps {
  isShow?: boolean;
  /** Seconds. */
  duration?: number | null;
  style?: StyleProp<TextStyle>;
}

/**
 * Hidden unless `isShow` is passed. An unknown duration is formatted as 0 seconds.
 */
export function DurationTime({ isShow = false, duration, style }: DurationTimeProps) {
  return isShow ? <MyTextXs style={[styles.text, style]}>{formatDuration(duration ?? 0)}</MyTextXs> : null;
}

interface AbsoluteMediaTypeProps {
  fileName?: string | null;
  url?: string | null;
  duration?: number | null;
  /** Marks an ordinary picture too, with a magnifier. */
  showIconZoom?: boolean;
  onPress?: () => void;
}

function Mark({ fileName, url, duration, showIconZoom }: AbsoluteMediaTypeProps) {
  const { t } = useTranslation();
  // Either the name or the URL is enough, so a file whose name is missing can still be recognised
  // by its address.
  if (isVideo(fileName) || isVideo(url)) {
    return (
      <View style={styles.badge}>
        <Play size={normalize(11)} color="white" fill="white" />
        <DurationTime isShow duration={duration} />
      </View>
    );
  }
  if (isGifFile(fileName) || isGifFile(url)) {
    return (
      <View style={styles.badge}>
        <MyTextXs style={styles.text}>{t('title_file_gif')}</MyTextXs>
      </View>
    );
  }
  if (!showIconZoom) return null;
  // Two magnifiers lie on top of each other: the dark one with the thick stroke gives the box its
  // size, and the white one fills that box exactly.
  return (
    <View>
      {/* The outline keeps it visible on white pictures. */}
      <ZoomIn size={normalize(18)} color="rgba(0,0,0,0.35)" strokeWidth={4} />
      <View style={StyleSheet.absoluteFill}>
        <ZoomIn size={normalize(18)} color="white" />
      </View>
    </View>
  );
}

/** The mark at a thumbnail's bottom left that tells videos and GIFs from photos. */
export function AbsoluteMediaType({ onPress, ...props }: AbsoluteMediaTypeProps) {
  const { t } = useTranslation();
  // Only a mark with its own action becomes a button. Otherwise the view ignores touches, so that
  // they reach the thumbnail beneath.
  if (onPress) {
    return (
      <MyTouchableOpacity aria-label={t('label_media_preview')} onPress={onPress} style={styles.corner}>
        <Mark {...props} />
      </MyTouchableOpacity>
    );
  }
  return (
    <View pointerEvents="none" style={styles.corner}>
      <Mark {...props} />
    </View>
  );
}

/**
 * `start` follows the writing direction, so the mark moves to the right in right-to-left layouts.
 * The badge is dark at 60% opacity (0x99 / 255), which keeps white text legible on bright
 * pictures.
 */
const styles = StyleSheet.create({
  corner: { position: 'absolute', start: Spacing.xls, bottom: Spacing.xls },
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xxs,
    height: normalize(20),
    paddingHorizontal: Spacing.xls,
    borderRadius: RadiusSizes.xs,
    backgroundColor: '#0A0A0A99',
  },
  text: { color: 'white', paddingBottom: 0 },
});
