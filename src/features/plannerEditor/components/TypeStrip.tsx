import { StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { FontSizes, SCREEN_WIDTH, Spacing } from '@/core/ui/sizes';
import { TabTickItem } from '@/core/ui/tabs/MyTabTickView';
import { MyTabView } from '@/core/ui/tabs/MyTabView';
import { EventType } from '@/features/planner/constants/plannerTypes';

interface TypeStripProps {
  type: string | null | undefined;
  accent: string;
  onChoose: (type: string) => void;
}

/** Whether the item is a task or an event. */
export function TypeStrip({ type, accent, onChoose }: TypeStripProps) {
  const { t } = useTranslation();
  const tabs = [
    { type: EventType.TASK, name: t('title_vererizi_task') },
    { type: EventType.EVENT, name: t('title_vererizi_event') },
  ];
  return (
    <MyTabView
      filterTags={tabs}
      filterTag={type ?? undefined}
      onTabPress={chosen => onChoose(String(chosen))}
      distinctTab={false}
      showIndicator={false}
      animationWhenInit={false}
      width={SCREEN_WIDTH - 2 * Spacing.md}
      tabSpacing={Spacing.xs}
      style={styles.strip}
      renderTab={(tab, isSelected) => (
        <TabTickItem title={tab.name} isSelected={isSelected} borderColor={accent} titleStyle={styles.title} />
      )}
    />
  );
}

const styles = StyleSheet.create({ strip: { marginHorizontal: Spacing.md }, title: { fontSize: FontSizes.sm } });
