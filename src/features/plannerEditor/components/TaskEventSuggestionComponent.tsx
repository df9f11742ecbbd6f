import { ScrollView, StyleSheet, View } from 'react-native';
import type { PlannerItem } from '@/core/network/answers/planner';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { replaceWithBackground } from '@/features/chat/functions/searchHits';

interface SuggestionProps {
  eventSearchList: readonly PlannerItem[];
  /** The typed title, which is marked in the entries. */
  valueTitle: string;
  onSelectSuggestTaskEvent: (item: PlannerItem) => void;
  /** A finger has touched the list. */
  handleTouchOrScroll?: () => void;
  /** The list has come to rest. */
  onTouchEnd?: () => void;
}

/** Earlier items with a similar title, floating over the form. */
export function TaskEventSuggestionComponent(props: SuggestionProps) {
  const { color } = useTheme();
  return (
    <View style={[styles.panel, { backgroundColor: color.background.primary, borderColor: color.interface[30] }]}>
      <ScrollView
        nestedScrollEnabled
        keyboardShouldPersistTaps="always"
        onTouchStart={props.handleTouchOrScroll}
        onMomentumScrollEnd={props.onTouchEnd}
      >
        {props.eventSearchList.map(item => (
          <MyTouchableOpacity key={item.id} onPress={() => props.onSelectSuggestTaskEvent(item)} style={styles.entry}>
            <View style={[styles.bar, { backgroundColor: color.secondary }]} />
            <MyTextSm
              markup={replaceWithBackground(item.title, props.valueTitle)}
              numberOfLines={2}
              colorHighlight={color.primaryContrast}
              backgroundColorHighlight={color.secondary}
              style={globalStyles.fill}
            />
          </MyTouchableOpacity>
        ))}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  panel: {
    position: 'absolute',
    top: '100%',
    start: Spacing.md,
    width: normalize(240),
    maxHeight: normalize(150),
    marginTop: Spacing.xxs,
    borderWidth: 1,
    borderRadius: RadiusSizes.md,
    boxShadow: '0px 4px 16px rgba(0, 0, 0, 0.18)',
    overflow: 'hidden',
  },
  entry: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xs,
    minHeight: normalize(40),
    paddingHorizontal: Spacing.sm,
    paddingVertical: Spacing.xxs,
  },
  bar: { width: normalize(3), alignSelf: 'stretch', borderRadius: 2 },
});
