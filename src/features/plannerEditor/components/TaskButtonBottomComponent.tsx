import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack } from '@/core/navigation/navigation';
import { EventWatcherAction, type TaskModel } from '@/core/storage/tables/tasks';
import { TwoButtonAtBottomType } from '@/core/ui/buttons/buttonTypes';
import { MyTwoButtonAtBottom } from '@/core/ui/buttons/MyTwoButtonAtBottom';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { isEmpty } from '@/core/utils/values';
import { seriesIdOf } from '@/features/planner/functions/itemKind';
import { useEventWatcherAction } from '@/features/planner/hooks/useEventWatcherAction';
import { isInvited } from '../functions/participation';

/** The answers to an invitation, until one is given. */
export function TaskButtonBottomComponent({ eventTask }: { eventTask: TaskModel }) {
  const { color } = useTheme();
  const { t } = useTranslation();
  const { eventWatcherAction } = useEventWatcherAction();
  if (!isInvited(eventTask)) return null;

  // Nobody is invited to one occurrence alone, so refusing it refuses the series.
  const refuse = async () => {
    if (!isEmpty(await eventWatcherAction(seriesIdOf(eventTask), EventWatcherAction.REFUSE))) goBack();
  };
  const accept = () => eventWatcherAction(eventTask.id, EventWatcherAction.ACCEPT);
  return (
    <MyTwoButtonAtBottom
      type={TwoButtonAtBottomType.LEFT}
      btnLeft={t('btn_vererizi_task_add_planner_cancel')}
      btnRight={t('btn_vererizi_task_add_planner')}
      rightButtonBackgroundColor={color.primary}
      rightButtonTitleColor={color.primaryContrast}
      onPress={isLeft => void (isLeft ? refuse() : accept())}
    />
  );
}
