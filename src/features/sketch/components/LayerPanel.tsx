/*
 * Stacks one row per layer of the drawing in a black box, over a cover that ends the layer tool
 * when pressed.
 */
import { StyleSheet, View } from 'react-native';
import { useAppSelector } from '@/core/store/store';
import { Spacing } from '@/core/ui/sizes';
import { LayerCover } from './LayerCover';
import { LayerItem } from './LayerItem';

/** The layers as they are stacked, the highest on top. `callback` closes the panel. */
export function LayerPanel({ callback }: { callback: () => void }) {
  const { layers } = useAppSelector(state => state.drawing);
  // The cover comes first and so lies beneath the box, whose buttons stay within reach. The layers
  // are copied before reversing, because `reverse` works in place and would alter the store's own
  // array.
  return (
    <View>
      <LayerCover />
      <View style={styles.box}>
        {[...layers].reverse().map(layer => (
          <LayerItem key={layer.id} item={layer} callback={callback} />
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    alignSelf: 'flex-start',
    margin: Spacing.xs,
    padding: Spacing.xs,
    gap: Spacing.xs,
    borderRadius: 12,
    backgroundColor: 'black',
  },
});
