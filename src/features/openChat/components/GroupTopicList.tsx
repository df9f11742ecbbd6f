/*
 * Shows topics as chips of which one can be chosen, in a scrolling row or a wrapping grid. The
 * choice belongs to the parent: a press just reports the topic, and the chip looks chosen once
 * `selected` comes back with its type.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { spaceKey } from '@/core/ui/buttons/spaceKey';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import type { GroupTopicType } from '../constants/groupTopicType';
import { generateTopicList } from './topics';

interface GroupTopicListProps {
  /** One scrolling row that begins with "All", for filtering. Otherwise the chips wrap, for choosing a room's topic. */
  isHorizontal?: boolean;
  /**
   * A value that equals no chip's type leaves them all unchecked.
   */
  selected?: string | null;
  /**
   * Also called when the chosen chip is pressed again, so the parent decides whether that clears
   * the choice.
   */
  onSelected: (topic: GroupTopicType) => void;
}

export function GroupTopicList({ isHorizontal = false, selected, onSelected }: GroupTopicListProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // Changes colours only. The border's width is in the base style, so a chip keeps its size when
  // it is chosen.
  const selectedLook = { borderColor: color.primary, backgroundColor: color.primaryLight };
  const chips = (
    <View
      role="radiogroup"
      aria-label={t('title_open_chat_popular_topic')}
      style={isHorizontal ? styles.row : styles.grid}
    >
      {generateTopicList(!isHorizontal).map(({ type, name, icon }) => (
        <MyTouchableOpacity
          key={type}
          role="radio"
          aria-checked={type === selected}
          onPress={() => onSelected(type)}
          {...spaceKey(() => onSelected(type))}
          style={[styles.chip, type === selected ? selectedLook : { borderColor: color.interface[30] }]}
        >
          {icon}
          <MyTextSm autolink={false}>{name}</MyTextSm>
        </MyTouchableOpacity>
      ))}
    </View>
  );
  // The grid has no scroll view of its own; a screen that is too short for it must scroll around
  // it.
  if (!isHorizontal) return chips;
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="always"
      style={styles.scroll}
    >
      {chips}
    </ScrollView>
  );
}

/**
 * A ScrollView grows by default, and flexGrow 0 keeps the row as high as its chips. A chip's
 * radius is half its height, 17 of 34, for round ends.
 */
const styles = StyleSheet.create({
  scroll: { flexGrow: 0 },
  row: { flexDirection: 'row', gap: Spacing.xs, paddingHorizontal: Spacing.sm },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: Spacing.xs, paddingHorizontal: Spacing.md },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xls,
    height: normalize(34),
    paddingHorizontal: Spacing.sm,
    borderWidth: 1,
    borderRadius: normalize(17),
  },
});
