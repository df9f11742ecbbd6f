/*
 * Lets the person recolour the priority levels and sends the recoloured ones on saving. The store
 * holds the levels as they are known, and `changed` holds the recoloured ones beside them; the
 * preview and the rows both draw the merge of the two. The changes are also given to useFormPage
 * under one key, and a draft kept under that key is where the editing starts. Saving sends
 * `changed` and then ends the form with the same key.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { useTranslation } from '@/core/i18n/useTranslation';
import { endForm, useFormPage } from '@/core/navigation/formPages';
import type { NoParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { PlannerPriority } from '@/core/network/answers/planner';
import { getKeptDraft } from '@/core/storage/keptDrafts';
import { MySaveBottomButton } from '@/core/ui/buttons/bottomButtons';
import { MyHeaderButtonSave } from '@/core/ui/headers/MyHeaderButtonSave';
import { MyKeyboardAwareScrollView } from '@/core/ui/layout/MyKeyboardAwareScrollView';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { MOBILE_WIDTH, normalize, SCREEN_WIDTH, Spacing } from '@/core/ui/sizes';
import { MyTextBoldSm, MyTextSmGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useDidMount } from '@/core/utils/hooks/useDidMount';
import { selectEventPriorities, vereriziStore } from '@/features/planner/data/vereriziStore';
import { useFetchPriorityList } from '@/features/planner/hooks/useFetchPriorityList';
import { ColorPriorityComponent, type ColorPair } from '../components/ColorPriorityComponent';
import { TaskPriorityItem } from '../components/TaskPriorityItem';
import { useUpdateEventPriorities } from '../hooks/useUpdateEventPriorities';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.VERERIZI_TASK_EDIT_PRIORITY_SCREEN]: NoParams;
  }
}

function Preview({ levels }: { levels: readonly PlannerPriority[] }) {
  const { color } = useTheme();
  const { t } = useTranslation();
  return (
    <View style={styles.panel}>
      <View style={[styles.preview, { borderColor: color.primary, backgroundColor: color.background.primary }]}>
        <MyTextBoldSm>{t('title_vererizi_setting_task_priority_preview')}</MyTextBoldSm>
        <View style={styles.tiles}>
          {levels.map(level => (
            <TaskPriorityItem
              key={level.id}
              priority={level.level}
              titleColor={level.color}
              backgroundColor={level.background_color}
              containerStyle={styles.tile}
            />
          ))}
        </View>
      </View>
    </View>
  );
}

/**
 * Reading the draft, keeping it and ending the form must share this key, or they would not mean
 * the same draft.
 */
const KEPT_AS = 'planner priorities';

/** Chooses the colours of the priorities. Nothing changes elsewhere until they are saved. */
export function UpdatePriorityScreen() {
  const { t } = useTranslation();
  const { fetchPriorityList } = useFetchPriorityList();
  const { updateEventPriorities } = useUpdateEventPriorities();
  const stored = useStore(vereriziStore, selectEventPriorities);
  // The function form reads the draft for the first render and not again, so later renders don't
  // bring old choices back.
  const [changed, setChanged] = useState(() => getKeptDraft<readonly PlannerPriority[]>(KEPT_AS) ?? []);
  // Undefined and not an empty list as long as nothing is recoloured, so that an untouched page
  // has no draft to keep.
  useFormPage(KEPT_AS, changed.length > 0 ? changed : undefined);
  // One id for the whole list, so opening the colours of one level closes those of another.
  const [openId, setOpenId] = useState<string>();
  // The store decides which levels are shown and in which order; `changed` replaces single ones by
  // id. With 1, 2, 3 stored and 2 recoloured, the result is 1, the new 2, 3. Levels that reach the
  // store later are merged in the same way, so the recolouring isn't lost.
  const levels = stored.map(level => changed.find(({ id }) => id === level.id) ?? level);
  useDidMount(() => void fetchPriorityList());

  // Dropping the entry with the same id first keeps one entry per level, so the last pick wins:
  // red and then blue for one level leaves blue alone. The recoloured level moves to the end of
  // `changed`, which doesn't matter for the display, as that follows the store.
  const recolor = (level: PlannerPriority, { color, background_color }: ColorPair) =>
    setChanged(all => [...all.filter(({ id }) => id !== level.id), { ...level, color, background_color }]);
  const save = () => void updateEventPriorities({ priorities: changed }).then(() => endForm(KEPT_AS));

  return (
    <TitledScreen
      title={t('title_vererizi_setting_task_priority_edit')}
      rightCustomComponent={<MyHeaderButtonSave />}
      rightLabel={t('btn_app_save')}
      onRightPress={save}
    >
      <MyKeyboardAwareScrollView>
        <Preview levels={levels} />
        <View style={styles.headings}>
          <MyTextSmGray>{t('title_vererizi_setting_task_priority_header')}</MyTextSmGray>
          <MyTextSmGray>{t('title_vererizi_setting_task_color_header')}</MyTextSmGray>
        </View>
        {levels.map(level => (
          <ColorPriorityComponent
            key={level.id}
            level={level}
            isOpen={level.id === openId}
            onOpenColorList={({ id }) => setOpenId(id)}
            onSelectPriorityColor={recolor}
          />
        ))}
        <View style={styles.end} />
      </MyKeyboardAwareScrollView>
      <MySaveBottomButton onPress={save} />
    </TitledScreen>
  );
}

/**
 * A sixth of the narrower width, less a margin: a width of 360 gives 60 less Spacing.md. It is
 * worked out once, when the module loads; `flexShrink` on the tile lets it give way if the row is
 * tighter.
 */
const TILE = Math.min(SCREEN_WIDTH, MOBILE_WIDTH) / 6 - Spacing.md;

const styles = StyleSheet.create({
  panel: { padding: Spacing.md, backgroundColor: '#F5F6F8' },
  preview: { gap: Spacing.xs, padding: Spacing.sm, borderWidth: 2, borderRadius: normalize(8) },
  tiles: { flexDirection: 'row', justifyContent: 'space-between' },
  tile: { width: TILE, flexShrink: 1, marginHorizontal: normalize(2) },
  headings: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    marginHorizontal: Spacing.md + Spacing.xxs,
    marginTop: Spacing.md,
  },
  end: { height: Spacing.md },
});
