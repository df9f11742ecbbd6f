/*
 * Lays the cells of a stamp card out in rows. `StampTickGrid` knows only positions and leaves the
 * drawing to `renderTickItem`, while `StampChildrenGrid` supplies the cell in card colours. Each
 * place up to the card's `max_tick` gets a cell and the rest get a blank view.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { Spacing } from '@/core/ui/sizes';
import { MAX_STAMP_ITEM_AMOUNT } from '@/features/shops/business/constants/stamps';
import { STAMP_ITEM_SIZE } from './stampSizes';
import { StampChildrenTick, type CardStamp, type StampTickProps } from './StampTick';

interface GridProps {
  stamp?: CardStamp;
  style?: StyleProp<ViewStyle>;
  /** The width of the places that have no cell. */
  stampItemWidth?: number;
  spacingVertical?: number;
  isVertical?: boolean;
  renderTickItem: (index: number) => ReactNode;
}

/**
 * Numbered from 1, because the numbers serve as cell indexes and are compared with `max_tick`.
 */
const places = Array.from({ length: MAX_STAMP_ITEM_AMOUNT }, (_, i) => i + 1);

/** Ten places in two rows. A shorter card leaves the last ones free. */
export function StampTickGrid(props: GridProps) {
  const { stamp, stampItemWidth = STAMP_ITEM_SIZE.md.width, spacingVertical = Spacing.xs, isVertical } = props;
  // Must divide the number of places evenly. `Array.from` cuts a fractional length down, so
  // leftover places would vanish without an error.
  const columns = isVertical ? 2 : 5;
  // With ten places and five columns this gives 1 to 5 and 6 to 10; with two columns, five pairs
  // from 1, 2 to 9, 10. A `max_tick` of 7 then fills 1 to 7 and leaves 8 to 10 blank. A missing
  // stamp counts as 0, so the whole grid is blank.
  const rows = Array.from({ length: places.length / columns }, (_, i) => places.slice(i * columns, (i + 1) * columns));
  return (
    <View style={[{ gap: spacingVertical }, props.style]}>
      {rows.map(row => (
        <View key={row[0]} style={styles.row}>
          {row.map(index => (
            <View key={index}>
              {index <= (stamp?.max_tick ?? 0) ? (
                props.renderTickItem(index)
              ) : (
                <View style={{ width: stampItemWidth }} />
              )}
            </View>
          ))}
        </View>
      ))}
    </View>
  );
}

interface CardGridProps {
  stamp?: CardStamp;
  onItemPress?: StampTickProps['onPress'];
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** What every grid of cells takes. */
export const getCommonStampListProp = ({ stamp, onItemPress, style, disabled }: CardGridProps): CardGridProps => ({
  stamp,
  onItemPress,
  style,
  disabled,
});

export const StampChildrenGrid = ({ stamp, onItemPress, disabled, style }: CardGridProps) => (
  <StampTickGrid
    stamp={stamp}
    stampItemWidth={STAMP_ITEM_SIZE.sm.width}
    style={style}
    renderTickItem={index => (
      <StampChildrenTick index={index} stamp={stamp} onPress={onItemPress} disabled={disabled} />
    )}
  />
);

const styles = StyleSheet.create({ row: { flexDirection: 'row', justifyContent: 'space-between' } });
