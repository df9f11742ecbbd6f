import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { PlannerPriority } from '@/core/network/answers/planner';
import { MyLabel } from '@/core/ui/inputs/MyRequiredText';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { selectEventPriorities, vereriziStore } from '@/features/planner/data/vereriziStore';
import { describePriority } from '@/features/planner/functions/priorities';
import { useEventPriorityData } from '@/features/planner/hooks/useEventPriorityData';
import { TaskPriorityItem } from './TaskPriorityItem';

interface TaskPriorityProps {
  defaultSelected?: ReturnType<typeof describePriority>;
  onPress: (level: PlannerPriority) => void;
  /** Only the creator can choose. */
  isMeCreateTask: boolean;
}

const SHOWN_FOR = 3000;

/** The letters of the priorities. What the chosen one means shows for a moment. */
export function TaskPriorityComponent({ defaultSelected, onPress, isMeCreateTask }: TaskPriorityProps) {
  const { color } = useTheme();
  const { t } = useTranslation();
  const { getEventPriority } = useEventPriorityData();
  const levels = useStore(vereriziStore, selectEventPriorities);
  const [chosenId, setChosenId] = useState<string>();
  const [explainedAt, setExplainedAt] = useState(1);
  const selected = levels.find(({ id }) => id === (defaultSelected?.id ?? chosenId)) ?? levels[1];
  const described = getEventPriority(selected?.level, t);

  useEffect(() => {
    if (!explainedAt) return;
    const timer = setTimeout(() => setExplainedAt(0), SHOWN_FOR);
    return () => clearTimeout(timer);
  }, [explainedAt]);

  function choose(level: PlannerPriority) {
    if (!isMeCreateTask) return;
    setExplainedAt(explainedAt + 1);
    setChosenId(level.id);
    onPress(level);
  }

  return (
    <View>
      <View style={styles.header}>
        <MyLabel numberOfLines={1} style={styles.label}>
          {t('title_create_vererizi_priority_modal')}
        </MyLabel>
        {explainedAt > 0 && described && (
          <View style={styles.room}>
            <View style={[styles.bubble, { backgroundColor: `${described.color}1A` }]}>
              <MyTextMediumXs autolink={false} numberOfLines={1} style={[styles.text, { color: color.text[80] }]}>
                {described.description}
              </MyTextMediumXs>
            </View>
          </View>
        )}
      </View>
      <View role="radiogroup" aria-label={t('title_create_vererizi_priority_modal')} style={styles.levels}>
        {levels.map(level => {
          const isSelected = level.id === selected?.id;
          return (
            <TaskPriorityItem
              key={level.id}
              priority={level.level}
              aria-label={getEventPriority(level.level, t)?.description}
              isSelected={isSelected}
              backgroundColor={isSelected ? level.background_color : '#F5F6F8'}
              titleColor={isSelected ? level.color : color.text[40]}
              onPress={() => choose(level)}
            />
          );
        })}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', height: normalize(28), paddingHorizontal: Spacing.md },
  label: { marginBottom: 0 },
  room: { flex: 1, alignItems: 'center', marginStart: Spacing.xs, pointerEvents: 'none' },
  bubble: {
    maxWidth: '100%',
    paddingHorizontal: Spacing.sm,
    paddingVertical: Spacing.xxs,
    borderRadius: normalize(14),
  },
  text: { marginTop: 0, paddingBottom: 0 },
  levels: { flexDirection: 'row' },
});
