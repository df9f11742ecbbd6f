/*
 * Shows a fixed palette as a group of radio buttons and reports the hex code of the pressed cell.
 * The palette is computed once, when the module loads, from a list of hues and a list of shades.
 * The component keeps no selection of its own: the cell that matches the `color` prop gets the
 * mark.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { isHexColorEqual } from '@/core/utils/number';
import { normalize, RadiusSizes } from '../sizes';
import { useTheme } from '../theme/ThemeProvider';
import { toHex } from './hsva';

/**
 * One column per hue. The grey row uses just their number: with eight columns the value falls by
 * 1/7 per step, so the second grey is 255 × 6/7 ≈ 219, "#DBDBDB".
 */
const hues = [0, 24, 46, 130, 178, 212, 262, 326];
/**
 * One row per shade. The first, at hue 0, gives "#FFC7C7". Rows must differ in their first colour,
 * since that is their React key.
 */
const shades = [
  { saturation: 0.22, value: 1 },
  { saturation: 0.48, value: 1 },
  { saturation: 0.74, value: 0.98 },
  { saturation: 0.92, value: 0.84 },
  { saturation: 0.92, value: 0.62 },
  { saturation: 0.92, value: 0.38 },
];

/** A row of greys, then each column a colour from light to dark. */
const rows = [
  hues.map((_, step) => toHex({ hue: 0, saturation: 0, value: 1 - step / (hues.length - 1), alpha: 1 })),
  ...shades.map(shade => hues.map(hue => toHex({ hue, alpha: 1, ...shade }))),
];

interface ColorGridProps {
  /** Without alpha. */
  color: string;
  onPick: (color: string) => void;
}

/** A grid of preset colours. */
export function ColorGrid({ color, onPick }: ColorGridProps) {
  const theme = useTheme().color;
  return (
    <View role="radiogroup" style={[styles.grid, { borderColor: theme.interface[30] }]}>
      {rows.map(row => (
        <View key={row[0]} style={styles.row}>
          {row.map(preset => {
            const isPicked = isHexColorEqual(preset, color);
            return (
              <Pressable
                key={preset}
                role="radio"
                aria-label={preset}
                aria-checked={isPicked}
                onPress={() => onPick(preset)}
                style={[styles.cell, { backgroundColor: preset }]}
              >
                {isPicked && <View style={styles.mark} />}
              </Pressable>
            );
          })}
        </View>
      ))}
    </View>
  );
}

/**
 * The hidden overflow clips the corner cells to the grid's rounded border.
 */
const styles = StyleSheet.create({
  grid: { borderWidth: normalize(1), borderRadius: RadiusSizes.md, overflow: 'hidden' },
  row: { flexDirection: 'row' },
  cell: { flex: 1, aspectRatio: 1 },
  // A light line within a dark one can be seen on every colour.
  mark: {
    flex: 1,
    margin: 2,
    borderWidth: 3,
    borderColor: 'white',
    borderRadius: 4,
    outlineWidth: 2,
    outlineColor: '#0A0A0A',
  },
});
