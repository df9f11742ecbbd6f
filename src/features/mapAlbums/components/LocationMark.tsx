/*
 * Draws a small round pin badge over a picture, or nothing when its file data or one of the
 * coordinates is missing.
 */
import MapPin from 'lucide-react-native/icons/map-pin';
import { StyleSheet, View } from 'react-native';
import type { MapImage } from '@/core/network/answers/map';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize, Spacing } from '@/core/ui/sizes';

/** In the corner of a picture that has a place on the map. */
export function LocationMark({ image }: { image: MapImage }) {
  const { latitude, longitude } = image.file_data ?? {};
  if (!latitude || !longitude) return null;
  return (
    <View style={styles.badge}>
      <MapPin size={normalize(16)} color="white" />
    </View>
  );
}

/**
 * Absolute placement keeps the badge out of the picture's layout, and pointerEvents 'none' lets a
 * tap on it reach the picture below.
 */
const styles = StyleSheet.create({
  badge: {
    ...globalStyles.center,
    position: 'absolute',
    start: Spacing.xxs,
    top: Spacing.xxs,
    width: normalize(24),
    height: normalize(24),
    borderRadius: normalize(12),
    backgroundColor: '#0A0A0A80',
    pointerEvents: 'none',
  },
});
