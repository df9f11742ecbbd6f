/*
 * Shows one form for both making and editing a status; the route's `item` decides which. The form
 * starts from the empty values or from the passed record, for which it also gets a way to fetch
 * the newest copy. Submitting runs `save`, which picks the matching request and tells the opener
 * through `callback` when it has succeeded.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import type { PlannerStatus } from '@/core/network/answers/planner';
import { MySaveBottomButton } from '@/core/ui/buttons/bottomButtons';
import { FieldError } from '@/core/ui/forms/FieldError';
import { useCheckedForm } from '@/core/ui/forms/useCheckedForm';
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { MyKeyboardAvoidingView } from '@/core/ui/layout/formBodies';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm } from '@/core/ui/text/textVariants';
import { yupRequired } from '@/core/utils/formRules';
import { VereriziColorListItem } from '../components/VereriziColorListItem';
import { STATUS_COLORS } from '../constants/statusColors';
import { fetchOwnStatus } from '../data/statusRequests';
import { useCreateEventStatus, useUpdateEventStatus } from '../hooks/useStatusRequests';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    /** Without `item`, a new status is made. */
    [ScreenConstant.CREATE_TASK_LIST_STATUS_SCREEN]: { item?: PlannerStatus; callback?: () => void };
  }
}

/**
 * The first palette colour is the starting value, so a new status has a swatch selected from the
 * start.
 */
const empty = { name: '', character: '', color: STATUS_COLORS[0] as string };
/**
 * Without a status there is no record. An empty colour becomes undefined, so it counts as not
 * given instead of as a text that matches no swatch.
 */
const formOf = (status?: PlannerStatus) => status && { ...status, color: status.color || undefined };

/** A form for one status. */
export function CreateTaskListStatusScreen() {
  const { t } = useTranslation();
  const { item, callback } = useRouteParams(ScreenConstant.CREATE_TASK_LIST_STATUS_SCREEN);
  const { createEventStatus } = useCreateEventStatus();
  const { updateEventStatus } = useUpdateEventStatus();
  // Only the name is required; the short text and the colour have no rule here.
  const rules = { name: yupRequired(t('msg_create_task_status_title_required')) };
  // The key differs for each edited status: id `a1` gives `planner status a1`. New statuses have
  // no id, so they all share `planner status undefined`.
  const keptAs = `planner status ${item?.id}`;
  // `fetchNewest` passes its answer through `formOf` too, so the fetched copy and the passed
  // record have the same shape.
  const form = useCheckedForm(
    empty,
    rules,
    item
      ? { record: formOf(item), fetchNewest: async () => formOf(await fetchOwnStatus(item.id)), keptAs }
      : { keptAs },
  );

  // The result tells the form whether the save succeeded. `callback` runs only after success, so
  // an opener that reloads its list doesn't do so for nothing. A new status is sent with the same
  // `keptAs` key that the form uses.
  async function save(values: typeof empty) {
    const isSaved = await (item ? updateEventStatus({ id: item.id, ...values }) : createEventStatus(values, keptAs));
    if (isSaved) callback?.();
    return !!isSaved;
  }

  // Swatches are compared with the form's colour as exact texts, so a stored colour that is not in
  // the palette, or is written in another case, leaves none selected.
  return (
    <TitledScreen title={t(item ? 'title_create_task_status_edit' : 'title_create_task_status_create')}>
      <MyKeyboardAvoidingView
        bottomComponent={
          <MySaveBottomButton title={t('btn_create_task_status_save')} onPress={() => void form.submit(save)} />
        }
      >
        <View style={styles.fields}>
          <TextInputView
            {...form.field('name')}
            label={t('title_create_task_status_title')}
            placeholder={t('hint_create_task_status_title')}
            isRequired
            isShowClearAll={false}
            style={[styles.field, { flex: 1 }]}
          />
          <TextInputView
            {...form.field('character')}
            label={t('title_create_task_status_sort')}
            placeholder={t('hint_create_task_status_sort')}
            isShowClearAll={false}
            style={[styles.field, { width: normalize(92) }]}
          />
        </View>
        <FieldError text={form.errorOf('name')} />
        <MyTextMediumSm style={styles.label}>{t('title_create_task_status_color')}</MyTextMediumSm>
        <View role="radiogroup" aria-label={t('title_create_task_status_color')} style={styles.palette}>
          {STATUS_COLORS.map(preset => (
            <VereriziColorListItem
              key={preset}
              colorItem={preset}
              isSelected={preset === form.values.color}
              updateColor={form.change('color')}
              checkedSize={30}
              style={styles.swatch}
            />
          ))}
        </View>
      </MyKeyboardAvoidingView>
    </TitledScreen>
  );
}

const styles = StyleSheet.create({
  fields: { flexDirection: 'row', alignItems: 'flex-end', gap: Spacing.xs, marginHorizontal: Spacing.md },
  field: { marginHorizontal: 0 },
  label: { marginHorizontal: Spacing.md, marginTop: Spacing.xl },
  palette: { flexDirection: 'row', flexWrap: 'wrap', gap: normalize(36), margin: Spacing.md },
  swatch: { width: normalize(58), height: normalize(58) },
});
