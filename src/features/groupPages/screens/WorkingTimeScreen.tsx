import Check from 'lucide-react-native/icons/check';
import { useState } from 'react';
import { ScrollView } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { MyPrimaryBottomButton } from '@/core/ui/buttons/bottomButtons';
import { SaveScreen } from '@/core/ui/layout/SaveScreen';
import { showError } from '@/core/utils/feedback';
import { fetchGroupDetail } from '@/features/chat/data/groups/fetchGroups';
import type { DraftGroup } from '@/features/chat/hooks/useGroup';
import { WorkingTimeFields } from '@/features/groups/components/WorkingTimeFields';
import { workingTimeSettings, type WorkingTimeValues } from '@/features/groups/functions/workingTimeSettings';
import { readWorkingTime } from '../functions/workingTimeValues';
import { useGroupUpdate } from '../hooks/useGroupUpdate';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.WORKING_TIME_SCREEN]: { group: DraftGroup };
  }
}

function WorkingTimeForm({ group }: { group: DraftGroup }) {
  const { t } = useTranslation();
  const { updateGroup } = useGroupUpdate();
  const [values, setValues] = useState<WorkingTimeValues>(() => readWorkingTime(group.settings));
  const [isSwitchUsed, setIsSwitchUsed] = useState(false);

  function change(changed: Partial<WorkingTimeValues>) {
    // A start after the end is fine: it is a span over midnight.
    if (changed.startTime === values.endTime || changed.endTime === values.startTime) {
      return showError(t('invalid_group_apply_working_time'));
    }
    if ('isOnWorkingTime' in changed) setIsSwitchUsed(true);
    setValues(current => ({ ...current, ...changed }));
  }

  async function apply() {
    const { is_holiday, has_check_working_time } = group.settings ?? {};
    const edited = workingTimeSettings(values);
    const settings = { ...edited, is_holiday, ...(!isSwitchUsed && { has_check_working_time }) };
    if (!(await updateGroup({ group_id: group.id, settings }))) return;
    await fetchGroupDetail(group.id);
    goBack();
  }

  return (
    <SaveScreen title={t('title_working_time')} icon={Check} label={t('btn_app_apply')} onSave={apply}>
      <ScrollView>
        <WorkingTimeFields values={values} onChange={change} />
      </ScrollView>
      <MyPrimaryBottomButton title={t('btn_app_apply')} onPress={() => void apply()} />
    </SaveScreen>
  );
}

export function WorkingTimeScreen() {
  const params = useRouteParams(ScreenConstant.WORKING_TIME_SCREEN, 'group');
  return params && <WorkingTimeForm group={params.group} />;
}
