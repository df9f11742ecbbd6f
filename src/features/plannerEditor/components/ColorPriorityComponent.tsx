/*
 * Shows one priority level with a colour swatch and, when open, a palette to pick another colour
 * from. It keeps no state: the swatch and the palette report to the parent, which answers with a
 * new isOpen or level. The palette itself comes from the planner's store.
 */
import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { PlannerPrioritiesAnswer, PlannerPriority } from '@/core/network/answers/planner';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { VereriziColorListItem } from '@/features/planner/components/VereriziColorListItem';
import { selectEventColors, vereriziStore } from '@/features/planner/data/vereriziStore';

/**
 * Taken from the answer's own type, so it follows when that changes. The whole pair goes to the
 * parent, not just the colour that is drawn.
 */
export type ColorPair = PlannerPrioritiesAnswer['colors'][number];

interface ColorPriorityProps {
  level: PlannerPriority;
  /** Shows the palette. */
  isOpen: boolean;
  /**
   * Called on each press of the swatch, whether the palette is open or not, so closing it again is
   * up to the parent.
   */
  onOpenColorList: (level: PlannerPriority) => void;
  onSelectPriorityColor: (level: PlannerPriority, pair: ColorPair) => void;
}

/** One level and its colour, with the palette when it is open. */
export function ColorPriorityComponent({ level, isOpen, ...props }: ColorPriorityProps) {
  const { color } = useTheme();
  const { t } = useTranslation();
  const palette = useStore(vereriziStore, selectEventColors);
  // A level without a number gets an empty string in its place. The title also names the swatch
  // and the palette for assistive technology, which couldn't otherwise tell the levels apart.
  const title = t('title_vererizi_setting_task_priority_level').format(level.level ?? '');
  // A level without a colour has a swatch with no background. The palette marks a colour by exact
  // comparison, so "#FF0000" and "#ff0000" count as different. The colour is also the key of its
  // chip, so it must occur only once in the palette.
  return (
    <View style={[styles.box, { borderColor: color.interface[30] }]}>
      <View style={styles.row}>
        <MyTextMediumSm autolink={false}>{title}</MyTextMediumSm>
        <MyTouchableOpacity
          aria-label={`${t('title_vererizi_setting_task_color_header')} ${title}`}
          aria-expanded={isOpen}
          onPress={() => props.onOpenColorList(level)}
          style={[styles.swatch, { backgroundColor: level.color ?? undefined }]}
        />
      </View>
      {isOpen && (
        <View role="radiogroup" aria-label={title} style={styles.palette}>
          {palette.map(pair => (
            <VereriziColorListItem
              key={pair.color}
              colorItem={pair.color ?? ''}
              isSelected={pair.color === level.color}
              updateColor={() => props.onSelectPriorityColor(level, pair)}
              style={styles.chip}
              checkedSize={18}
            />
          ))}
        </View>
      )}
    </View>
  );
}

/**
 * Serves as width, height and radius, which makes the chip a circle.
 */
const CHIP = normalize(28);

const styles = StyleSheet.create({
  box: {
    marginHorizontal: Spacing.md,
    marginTop: Spacing.xs,
    paddingVertical: Spacing.xs,
    paddingHorizontal: Spacing.sm,
    borderWidth: 1,
    borderRadius: RadiusSizes.xs,
  },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  swatch: { width: normalize(40), height: normalize(40), borderRadius: RadiusSizes.xs },
  palette: { flexDirection: 'row', flexWrap: 'wrap', gap: Spacing.sm, paddingVertical: Spacing.xs },
  chip: { width: CHIP, height: CHIP, borderRadius: CHIP },
});
