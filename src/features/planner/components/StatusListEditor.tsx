/*
 * Edits a person's list of task statuses in a form and saves it as a whole. The form holds the
 * working copy, and each edit in a row comes back by index and puts a new array into it, from
 * which the preview and the rows are drawn. Newer saved statuses flow in through `form.follow`.
 * Deleting a status that isn't temporary is the exception to saving at the end, as it goes out as
 * a request of its own.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { PlannerStatus } from '@/core/network/answers/planner';
import { VereriziEventStatusType } from '@/core/storage/tables/tasks';
import { MySaveBottomButton } from '@/core/ui/buttons/bottomButtons';
import { useCheckedForm } from '@/core/ui/forms/useCheckedForm';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyKeyboardAvoidingView } from '@/core/ui/layout/formBodies';
import { FontSizes, normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextMediumSm, MyTextSmGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { yupRequired } from '@/core/utils/formRules';
import { useShadowValue } from '@/core/utils/hooks/useShadowValue';
import { insertAtPosition } from '@/core/utils/objects';
import { fetchOwnStatuses } from '../data/statusRequests';
import { isNamed, isTemporaryStatus, newStatusFor, statusesToSave } from '../functions/statusList';
import { useDeleteEventStatus, useSaveStatuses } from '../hooks/useStatusRequests';
import { StatusComponent } from './StatusComponent';
import { STATUS_COLUMNS, TaskStatusUpdateItem } from './TaskStatusUpdateItem';

/** The steps as they look on a finished task. */
function Preview({ statuses }: { statuses: readonly PlannerStatus[] }) {
  const { color } = useTheme();
  const { t } = useTranslation();
  // Both previews share these props and differ only in title length and size. Rows without a name
  // are left out, so a newly added one appears here once it has been named. The current step is
  // the one of type DONE.
  const steps = {
    isPreview: true,
    statuses: statuses.filter(isNamed),
    status: statuses.find(({ type }) => type === VereriziEventStatusType.DONE)?.id,
    stepTitleStyle: [globalStyles.fontWeightBold, { fontSize: FontSizes.sm }],
  };
  return (
    <View style={[styles.preview, { borderColor: color.interface[30] }]}>
      <MyTextBold>{t('title_create_task_status_preview')}</MyTextBold>
      <MyTextSmGray>{t('title_create_task_status_preview_long_title')}</MyTextSmGray>
      <StatusComponent {...steps} />
      <MyTextSmGray>{t('title_create_task_status_preview_short_title')}</MyTextSmGray>
      <StatusComponent {...steps} isShortTitle stepStyle={styles.wideStep} heightTriangle={normalize(40)} />
    </View>
  );
}

function Headings() {
  const { t } = useTranslation();
  return (
    <View style={styles.headings}>
      <MyTextMediumSm style={{ flex: 1 }}>{t('title_vererizi_task_status')}</MyTextMediumSm>
      <MyTextMediumSm style={[styles.heading, { width: STATUS_COLUMNS.short }]}>
        {t('title_create_task_status_sort')}
      </MyTextMediumSm>
      <MyTextMediumSm style={[styles.heading, { width: STATUS_COLUMNS.color }]}>
        {t('title_edit_task_status_color')}
      </MyTextMediumSm>
    </View>
  );
}

/**
 * Kept outside the component, so that each render passes the form the same object.
 */
const EMPTY = { statuses: [] as readonly PlannerStatus[] };
/** The rows show what is wrong. */
const rules = { 'statuses.*.name': yupRequired('invalid_create_task_status_title_empty') };

/** Edits a working copy of the saved statuses. It follows newer ones, but for what the person has changed. */
export function StatusListEditor({ saved }: { saved: readonly PlannerStatus[] }) {
  const { t } = useTranslation();
  const { saveStatues } = useSaveStatuses();
  const { deleteEventStatus } = useDeleteEventStatus(t);
  const form = useCheckedForm(EMPTY, rules, {
    record: { statuses: saved },
    fetchNewest: fetchOwnStatuses,
    keptAs: 'planner statuses',
  });
  const { statuses } = form.values;
  // Gives callbacks that run after a request the list as it is then, not as it was when they were
  // made.
  const latest = useShadowValue(statuses);
  const setStatuses = form.change('statuses');
  // A single id, so opening one row's palette closes the one that was open. Tapping the same
  // square again sets the same id and leaves it open.
  const [openPaletteId, setOpenPaletteId] = useState<string>();

  // A sync in the background stores an equal list again, which is no news.
  const news = JSON.stringify(saved);
  // The effect depends on the text of the list alone, and strings compare by content, so an equal
  // list in a new array doesn't run it. The effect event lets it call the current `form.follow`
  // without listing that as a dependency. Parsing the text gives the form objects of its own.
  const follow = useEffectEvent(form.follow);
  useEffect(() => void follow({ statuses: JSON.parse(news) }), [news]);

  // Only the changed row gets a new object. The others keep theirs, which `TaskStatusUpdateItem`
  // relies on when it compares items to decide whether a picked colour still counts.
  const change = (index: number, fields: Partial<PlannerStatus>) =>
    setStatuses(statuses.map((status, at) => (at === index ? { ...status, ...fields } : status)));

  // The position passed is that of the last status, for example 3 in a list of four. The new row's
  // palette opens at once, found by the id that `newStatusFor` gave it.
  function add() {
    const added = newStatusFor(statuses);
    setStatuses(insertAtPosition(statuses, statuses.length - 1, added));
    setOpenPaletteId(added.id);
  }

  // A temporary status is dropped from the form directly. For any other, `drop` is handed to the
  // delete request as its callback. It filters `latest.current`, so a row added in the meantime
  // isn't lost.
  function remove(status: PlannerStatus) {
    const drop = () => setStatuses(latest.current.filter(each => each !== status));
    if (isTemporaryStatus(status)) drop();
    else deleteEventStatus(status.id, drop);
  }

  // Sends the values that `submit` passes in, after `statusesToSave` has prepared them, and
  // reduces the answer to true or false for the form.
  const save = () => void form.submit(async values => !!(await saveStatues(statusesToSave(values.statuses))));

  return (
    <MyKeyboardAvoidingView
      bottomComponent={<MySaveBottomButton title={t('btn_create_task_status_save')} onPress={() => void save()} />}
    >
      <Preview statuses={statuses} />
      <Headings />
      {statuses.map((status, index) => (
        <TaskStatusUpdateItem
          key={status.id ?? index}
          item={status}
          index={index}
          eventStatusList={statuses}
          isShowCheckBox={false}
          isShowColorPicker={status.id === openPaletteId}
          onSelectColorStatus={({ id }) => setOpenPaletteId(id)}
          handleChangeText={(text, at, field) => change(at, { [field]: text })}
          handleChangeColor={(color, at) => change(at, { color })}
          onOpenAddNewStatus={add}
          onDeleteStatus={remove}
        />
      ))}
    </MyKeyboardAvoidingView>
  );
}

/**
 * The left margin of `headings` adds up a row's side padding, its delete column and the gap after
 * it, so the first heading starts above the name field. It has to follow any change to those in
 * `TaskStatusUpdateItem`.
 */
const styles = StyleSheet.create({
  preview: { gap: Spacing.xs, margin: Spacing.md, padding: Spacing.sm, borderWidth: 1, borderRadius: RadiusSizes.md },
  wideStep: { paddingLeft: Spacing.xsl, paddingRight: Spacing.xs },
  headings: {
    flexDirection: 'row',
    gap: Spacing.xs,
    marginLeft: Spacing.md + STATUS_COLUMNS.delete + Spacing.xs,
    marginRight: Spacing.md,
  },
  heading: { textAlign: 'center' },
});
