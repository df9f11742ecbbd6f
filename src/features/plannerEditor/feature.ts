/*
 * Maps the names of the planner editor's screens to functions that import the screen's module when
 * called, so that its code is loaded on demand and not together with this map.
 */
import type { Feature } from '@/core/feature';
import { ScreenConstant } from '@/core/navigation/screenConstant';

/**
 * `satisfies` checks the shape but keeps the exact keys in the type.
 */
export const plannerEditorFeature = {
  memberScreens: {
    [ScreenConstant.CREATE_NEW_TASK_VERERIZI_SCREEN]: async () =>
      (await import('./screens/CreateVereriziScreen')).CreateVereriziScreen,
    [ScreenConstant.VERERIZI_REPEAT_SETTING_SCREEN]: async () =>
      (await import('./screens/VereriziRepeatSettingScreen')).VereriziRepeatSettingScreen,
    [ScreenConstant.ADD_MEMBER_TO_VERERIZI_SCREEN]: async () =>
      (await import('./screens/AddMemberToVereriziScreen')).AddMemberToVereriziScreen,
    [ScreenConstant.VERERIZI_TASK_EDIT_PRIORITY_SCREEN]: async () =>
      (await import('./screens/UpdatePriorityScreen')).UpdatePriorityScreen,
    [ScreenConstant.TASK_DETAIL_VERERIZI_SCREEN]: async () =>
      (await import('./screens/TaskDetailScreen')).TaskDetailScreen,
  },
} satisfies Feature;
