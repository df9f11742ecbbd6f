import type { Feature } from '@/core/feature';
import { ScreenConstant } from '@/core/navigation/screenConstant';

export const groupPagesFeature = {
  screens: {
    [ScreenConstant.CUSTOMER_GROUP_FOLDER_EXPIRED_SCREEN]: async () =>
      (await import('./screens/CustomerGroupFolderExpiredScreen')).CustomerGroupFolderExpiredScreen,
  },
  memberScreens: {
    [ScreenConstant.CHAT_OPTION_SCREEN]: async () => (await import('./screens/ChatOptionScreen')).ChatOptionScreen,
    [ScreenConstant.MEMBER_LIST_SCREEN]: async () => (await import('./screens/MemberListScreen')).MemberListScreen,
    [ScreenConstant.MEMBER_LIST_ISOLATION_SCREEN]: async () =>
      (await import('./screens/MemberListIsolationScreen')).MemberListIsolationScreen,
    [ScreenConstant.ADD_MEMBER_TO_GROUP_SCREEN]: async () =>
      (await import('./screens/AddMemberToGroupScreen')).AddMemberToGroupScreen,
    [ScreenConstant.ADD_MEMBER_TO_GROUP_BY_QR_SCREEN]: async () =>
      (await import('./screens/AddMemberToGroupByQRScreen')).AddMemberToGroupByQRScreen,
    [ScreenConstant.WORKING_TIME_SCREEN]: async () => (await import('./screens/WorkingTimeScreen')).WorkingTimeScreen,
    [ScreenConstant.CHOOSE_TIME_ZONE_COUNTRY]: async () =>
      (await import('./screens/ChooseTimeZoneCountryScreen')).ChooseTimeZoneCountryScreen,
    [ScreenConstant.ADD_CONSULTANT]: async () =>
      (await import('./screens/AddConsultantToFolderScreen')).AddConsultantToFolderScreen,
    [ScreenConstant.CREATE_MEMO_SCREEN]: async () => (await import('./screens/CreateMemoScreen')).CreateMemoScreen,
  },
} satisfies Feature;
