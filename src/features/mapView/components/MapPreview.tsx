/*
 * Shows one fixed point as a map picture with a pin and the written coordinates on top. Picture
 * and text are fed by the same two numbers. The pin isn't told a position: it is laid out at the
 * middle of the box, so it is right as long as the picture is centred on the point.
 */
import MapPin from 'lucide-react-native/icons/map-pin';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { MapPicture } from './MapView';

export const STREET_ZOOM = 20;

interface MapPreviewProps {
  latitude: number;
  longitude: number;
  style?: StyleProp<ViewStyle>;
}

/** A still map with a point at its centre. It doesn't follow the reader's own position. */
export function MapPreview({ latitude, longitude, style }: MapPreviewProps) {
  const { color } = useTheme();
  return (
    <View style={[styles.map, style]}>
      <MapPicture latitude={latitude} longitude={longitude} zoom={STREET_ZOOM} style={globalStyles.absoluteFill} />
      {/* Its tip stands on the point. */}
      <View style={styles.pin}>
        <MapPin size={normalize(36)} color="white" fill={color.primary} />
      </View>
      <MyTextXs autolink={false} style={styles.coordinates}>
        {`${latitude.toFixed(5)}, ${longitude.toFixed(5)}`}
      </MyTextXs>
    </View>
  );
}

/**
 * The bottom margin is as high as the icon and is centred along with it. That lifts the icon by
 * half its height, which puts its lower edge, not its middle, on the centre of the box.
 */
const styles = StyleSheet.create({
  map: { ...globalStyles.center, overflow: 'hidden', backgroundColor: '#F7F5EC' },
  pin: { marginBottom: normalize(36) },
  coordinates: {
    position: 'absolute',
    bottom: Spacing.xxs,
    right: Spacing.xxs,
    paddingHorizontal: Spacing.xxs,
    borderRadius: RadiusSizes.xs,
    backgroundColor: '#FFFFFFB3',
  },
});
