/*
 * Registers the planner's screens, its modal and its later work as functions that import their
 * module when called, so that loading this object pulls in none of them. `satisfies` checks the
 * shape against Feature and still keeps the exact keys in the type.
 */
import type { Feature } from '@/core/feature';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { ModalName } from '@/core/ui/modals/modalNames';

export const plannerFeature = {
  screens: {
    [ScreenConstant.VERERIZI_TASK_STATUS_SCREEN]: async () =>
      (await import('./screens/TaskStatusScreen')).TaskStatusScreen,
  },
  memberScreens: {
    [ScreenConstant.TASK_LIST_STATUS_SCREEN]: async () =>
      (await import('./screens/UpdateTaskListStatusScreen')).UpdateTaskListStatusScreen,
    [ScreenConstant.CREATE_TASK_LIST_STATUS_SCREEN]: async () =>
      (await import('./screens/CreateTaskListStatusScreen')).CreateTaskListStatusScreen,
  },
  modals: {
    [ModalName.ACTION_EDIT_DELETE_EVENT_MODAL]: async () =>
      (await import('./components/ActionEditDeleteEventModal')).ActionEditDeleteEventModal,
  },
  later: async () => (await import('./data/plannerWork')).plannerWork,
} satisfies Feature;
