/*
 * Opens the status editor for a user's list, or shows why there is nothing to edit yet. The hook
 * supplies the list together with its loading and failure flags, and the screen turns them into a
 * single view.
 */
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import type { PlannerStatus } from '@/core/network/answers/planner';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { FailedRequest } from '@/core/ui/lists/FailedRequest';
import { HomeLoading } from '@/core/ui/lists/screenStates';
import { StatusListEditor } from '../components/StatusListEditor';
import { useEventStatusList } from '../hooks/useEventStatusList';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    /** `statuses` are shown until the list of `userId` is known. */
    [ScreenConstant.TASK_LIST_STATUS_SCREEN]: { statuses?: readonly PlannerStatus[]; userId?: string };
  }
}

export function UpdateTaskListStatusScreen() {
  const { t } = useTranslation();
  const { statuses, userId } = useRouteParams(ScreenConstant.TASK_LIST_STATUS_SCREEN);
  const { eventStatusList, isLoading, hasFailed, fetchAgain } = useEventStatusList(statuses, userId);

  // The order matters: a list that is present wins over loading and failure, so statuses passed by
  // the route can be edited at once. With none, loading comes next, then a failure with its retry,
  // and the empty view only after a successful answer without statuses.
  function renderContent() {
    if (eventStatusList.length > 0) return <StatusListEditor saved={eventStatusList} />;
    if (isLoading) return <HomeLoading />;
    return hasFailed ? <FailedRequest onRetry={fetchAgain} /> : <EmptyScreen />;
  }
  return <TitledScreen title={t('title_vererizi_change_edit_status')}>{renderContent()}</TitledScreen>;
}
