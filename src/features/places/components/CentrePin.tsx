/*
 * Draws the pin that marks a place, alone or fixed over the middle of a map with a hint above it.
 * `CentrePin` knows no coordinates: it relies on the map's centre being the chosen place.
 */
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';
import { useTranslation } from '@/core/i18n/useTranslation';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextXs } from '@/core/ui/text/textVariants';

/**
 * The same 36 to 46 as the `viewBox`, so the drawing fills its box. The path ends at y 45 and half
 * of its stroke of 2 lies outside, which brings the tip to about the bottom edge.
 */
const WIDTH = normalize(36);
const HEIGHT = normalize(46);

/** Its tip is at the bottom, in the middle. */
export const PlacePin = () => (
  <Svg width={WIDTH} height={HEIGHT} viewBox="0 0 36 46">
    <Path
      d="M18 1.5c9.1 0 16.5 7.2 16.5 16.2C34.5 28 24 37 18 45 12 37 1.5 28 1.5 17.7 1.5 8.7 8.9 1.5 18 1.5z"
      fill="#8653F5"
      stroke="white"
      strokeWidth={2}
    />
    <Circle cx={18} cy={17.5} r={6} fill="white" />
  </Svg>
);

/** A pin that stands in the middle of the map, whatever lies there. Touches go through to the map. */
export function CentrePin() {
  const { t } = useTranslation();
  return (
    <View style={styles.cover}>
      <View style={styles.pin}>
        <View style={styles.bubble}>
          <MyTextXs numberOfLines={2} style={styles.hint}>
            {t('title_map_pin_address_move_map')}
          </MyTextXs>
        </View>
        <View style={styles.tail} />
        <PlacePin />
      </View>
    </View>
  );
}

/**
 * `bottom: '50%'` puts the pin's lower edge, and so its tip, on the centre line. The tail is a box
 * without size whose top border shows as a triangle pointing down.
 */
const styles = StyleSheet.create({
  cover: { ...globalStyles.absoluteFill, alignItems: 'center', pointerEvents: 'none' },
  pin: { position: 'absolute', bottom: '50%', alignItems: 'center' },
  bubble: {
    maxWidth: normalize(220),
    paddingHorizontal: Spacing.sm,
    paddingVertical: Spacing.xls,
    borderRadius: RadiusSizes.md,
    backgroundColor: '#2B2838E6',
  },
  hint: { color: 'white', textAlign: 'center' },
  tail: {
    width: 0,
    height: 0,
    marginBottom: Spacing.xxs,
    borderLeftWidth: normalize(6),
    borderRightWidth: normalize(6),
    borderTopWidth: normalize(6),
    borderLeftColor: 'transparent',
    borderRightColor: 'transparent',
    borderTopColor: '#2B2838E6',
  },
});
