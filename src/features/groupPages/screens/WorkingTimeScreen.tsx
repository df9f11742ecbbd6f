/*
 * Edits a chat's working hours and sends them as part of the group's settings. storedHours turns
 * settings into form values and hoursRequest turns the values back for updateGroup. Edits from
 * WorkingTimeFields pass through change, which may refuse them; both apply buttons run apply,
 * which submits and then refetches the chat.
 */
import Check from 'lucide-react-native/icons/check';
import { ScrollView } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { MyPrimaryBottomButton } from '@/core/ui/buttons/bottomButtons';
import { useCheckedForm } from '@/core/ui/forms/useCheckedForm';
import { SaveScreen } from '@/core/ui/layout/SaveScreen';
import { showError } from '@/core/utils/feedback';
import { fetchGroupDetail, pullGroup } from '@/features/chat/data/groups/fetchGroups';
import type { DraftGroup } from '@/features/chat/hooks/useGroup';
import { WorkingTimeFields } from '@/features/groups/components/WorkingTimeFields';
import type { WorkingTimeValues } from '@/features/groups/functions/workingTimeSettings';
import { hoursRequest, storedHours, type StoredHours } from '../functions/workingTimeValues';
import { useGroupUpdate } from '../hooks/useGroupUpdate';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.WORKING_TIME_SCREEN]: { group: DraftGroup };
  }
}

/**
 * Built by the same converter as real settings, so the empty form has the same shape as a filled
 * one.
 */
const EMPTY = storedHours(undefined);

/** The ends of a span only make sense together. */
const together = [['startTime', 'endTime']] as const;

function WorkingTimeForm({ group }: { group: DraftGroup }) {
  const { t } = useTranslation();
  const { updateGroup } = useGroupUpdate();
  // No field rules are passed, because the one check this form makes compares two fields and is
  // done in change.
  const form = useCheckedForm<StoredHours>(
    EMPTY,
    {},
    {
      record: storedHours(group.settings),
      // Reads the chat again rather than relying on the group in the route parameters, which is as
      // old as the moment the screen was opened.
      fetchNewest: async () => storedHours((await pullGroup(group.id))?.settings),
      together,
      keptAs: `hours of ${group.id}`,
    },
  );
  const { values } = form;

  // Takes one or more fields at once. A start equal to the end now in the form, or an end equal to
  // the start, is refused before anything is written, so the form keeps its former values.
  function change(changed: Partial<WorkingTimeValues>) {
    // A start after the end is fine: it is a span over midnight.
    if (changed.startTime === values.endTime || changed.endTime === values.startTime) {
      return showError(t('invalid_group_apply_working_time'));
    }
    // form.change gives a setter for one field, so a change of several is written field by field.
    // The casts are needed because Object.entries loses the link between a key and its value's
    // type.
    for (const [field, value] of Object.entries(changed)) form.change(field as keyof WorkingTimeValues)(value as never);
  }

  const apply = () =>
    form.submit(async hours => {
      // A failed update returns false and skips the refetch, as there is nothing new to read.
      if (!(await updateGroup({ group_id: group.id, settings: hoursRequest(hours) }))) return false;
      await fetchGroupDetail(group.id);
      return true;
    });

  // The switch always gets a real boolean, even when the stored value is missing.
  return (
    <SaveScreen title={t('title_working_time')} icon={Check} label={t('btn_app_apply')} onSave={apply}>
      <ScrollView>
        <WorkingTimeFields values={{ ...values, isOnWorkingTime: !!values.isOnWorkingTime }} onChange={change} />
      </ScrollView>
      <MyPrimaryBottomButton title={t('btn_app_apply')} onPress={() => void apply()} />
    </SaveScreen>
  );
}

export function WorkingTimeScreen() {
  const params = useRouteParams(ScreenConstant.WORKING_TIME_SCREEN, 'group');
  return params && <WorkingTimeForm group={params.group} />;
}
