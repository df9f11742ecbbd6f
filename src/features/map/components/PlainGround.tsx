/*
 * Draws a fixed grid as a single SVG path and, when a point is given, a pin above its latitude and
 * longitude with five decimals. The path is built once, when the module loads, and each use shares
 * it; the container cuts off what reaches past its edges.
 */
import MapPin from 'lucide-react-native/icons/map-pin';
import { StyleSheet, View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import type { Position } from '@/core/platform/position/types';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

const CELL = 32;
const REACH = 1600;
/**
 * 1600 / 32 makes 50 steps, and each adds one vertical and one horizontal line: i = 2 gives `M64
 * 0V1600M0 64H1600`. The last pair stands at 1568.
 */
const GRID = Array.from({ length: REACH / CELL }, (_, i) => `M${i * CELL} 0V${REACH}M0 ${i * CELL}H${REACH}`).join('');

/** Stands where there is no map provider: a grid with the point and its coordinates. No streets are made up. */
export function PlainGround({ point, style }: { point?: Position; style?: StyleProp<ViewStyle> }) {
  const { color } = useTheme();
  return (
    <View style={[styles.ground, style]}>
      <View aria-hidden style={globalStyles.absoluteFill}>
        <Svg width="100%" height="100%">
          <Path d={GRID} stroke="#DDE5D8" />
        </Svg>
      </View>
      {point && (
        <>
          <View>
            <MapPin size={normalize(36)} color={color.primary} />
          </View>
          <MyTextXs autolink={false}>{`${point.latitude.toFixed(5)}, ${point.longitude.toFixed(5)}`}</MyTextXs>
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  ground: { ...globalStyles.center, gap: Spacing.xxs, overflow: 'hidden', backgroundColor: '#EEF3EA' },
});
