/*
 * Lists the filters in a row that scrolls sideways and marks the one in use. The mark comes from
 * the drawing slice and a press dispatches the whole filter entry back to it, so the panel has no
 * choice of its own that could differ from the drawing's.
 */
import Check from 'lucide-react-native/icons/check';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useAppDispatch, useAppSelector } from '@/core/store/store';
import { TouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextXs } from '@/core/ui/text/textVariants';
import { filterData } from '../constants/filterData';
import { applyFilter } from '../data/drawingSlice';

export function FilterPanel() {
  const dispatch = useAppDispatch();
  const { filterModeType } = useAppSelector(state => state.drawing);
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.panel}
      contentContainerStyle={styles.row}
    >
      {filterData.map(filter => {
        // Filters are compared by `type`, not as objects, so a filter in the store needn't be the
        // very entry of `filterData`. The type is the key as well, and must therefore be unique in
        // the list: a duplicate would show two ticks.
        const isApplied = filter.type === filterModeType.type;
        return (
          <TouchableOpacity
            key={filter.type}
            role="radio"
            aria-checked={isApplied}
            aria-label={filter.title}
            onPress={() => dispatch(applyFilter(filter))}
            style={styles.entry}
          >
            <View style={[styles.square, { backgroundColor: filter.color }, isApplied && styles.applied]} />
            <MyTextXs numberOfLines={1} style={styles.title}>
              {filter.title}
            </MyTextXs>
            {isApplied && (
              <View style={styles.tick}>
                <Check size={normalize(12)} strokeWidth={4} color="white" />
              </View>
            )}
          </TouchableOpacity>
        );
      })}
    </ScrollView>
  );
}

/**
 * `square` has a transparent border from the start, so applying a filter changes a colour and no
 * size. The tick is placed absolutely, 6 beyond the entry's top and end edges, and takes no room
 * in the row.
 */
const styles = StyleSheet.create({
  panel: { flexGrow: 0, backgroundColor: '#262626' },
  row: {
    flexGrow: 1,
    justifyContent: 'center',
    gap: 12,
    paddingHorizontal: Spacing.md,
    paddingTop: Spacing.sm,
    paddingBottom: Spacing.xs,
  },
  entry: { alignItems: 'center', gap: Spacing.xxs },
  square: { width: normalize(56), height: normalize(56), borderRadius: 4, borderWidth: 1, borderColor: 'transparent' },
  applied: { borderColor: '#8653F5' },
  title: { maxWidth: normalize(56), color: 'white' },
  tick: {
    ...globalStyles.center,
    position: 'absolute',
    top: -6,
    end: -6,
    width: normalize(18),
    height: normalize(18),
    borderRadius: normalize(9),
    backgroundColor: '#8653F5',
  },
});
