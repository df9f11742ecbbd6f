/*
 * Shows the translate setting of one group and passes each change on to be saved. The outer
 * component reads the group id from the route and draws nothing without params, so the inner one
 * can call its hooks with an id that is there. The group found by that id supplies both the value
 * shown and the second argument of the update.
 */
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { isPlainRecord } from '@/core/utils/values';
import { useGroup } from '@/features/chat/hooks/useGroup';
import { TranslateSettingComponent } from '../components/TranslateSettingComponent';
import { useUpdateGroupTranslateSetting } from '../hooks/useTranslationSettings';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.GROUP_TRANSLATE_SETTING_SCREEN]: { groupId: string };
  }
}

function GroupTranslateSetting({ groupId }: { groupId: string }) {
  const { t } = useTranslation();
  const { updateTranslateSetting } = useUpdateGroupTranslateSetting();
  const group = useGroup(groupId);
  // Undefined while the group or its settings are absent. A value that isn't a plain record is
  // passed on as undefined as well.
  const setting = group?.settings?.translate_setting;
  return (
    <TitledScreen title={t('title_translate_setting')}>
      <TranslateSettingComponent
        translate_setting={isPlainRecord(setting) ? setting : undefined}
        onSettingChanged={translate_setting =>
          void updateTranslateSetting({ group_id: groupId, translate_setting }, group)
        }
      />
    </TitledScreen>
  );
}

export function GroupTranslateSettingScreen() {
  const params = useRouteParams(ScreenConstant.GROUP_TRANSLATE_SETTING_SCREEN, 'groupId');
  return params && <GroupTranslateSetting {...params} />;
}
