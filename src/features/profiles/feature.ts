import type { Feature } from '@/core/feature';
import { ScreenConstant } from '@/core/navigation/screenConstant';

export const profilesFeature = {
  screens: {
    [ScreenConstant.PROFILE_SCREEN]: async () => (await import('./screens/ProfileScreen')).ProfileScreen,
    [ScreenConstant.PROFILE_SCREEN2]: async () => (await import('./screens/ProfileScreen2')).ProfileScreen2,
  },
  memberScreens: {
    [ScreenConstant.FOLLOW_SCREEN]: async () => (await import('./screens/FollowScreen')).FollowScreen,
    [ScreenConstant.VISITOR_MESSAGES_SCREEN]: async () =>
      (await import('./screens/VisitorMessagesScreen')).VisitorMessagesScreen,
    [ScreenConstant.PROFILE_VISITOR_RECENTLY_SCREEN]: async () =>
      (await import('./screens/ProfileVisitorRecentlyScreen')).ProfileVisitorRecentlyScreen,
    [ScreenConstant.MUTUAL_FRIEND_LIST]: async () =>
      (await import('./screens/MutualFriendListScreen')).MutualFriendListScreen,
    [ScreenConstant.FRIEND_SUGGESTION_SCREEN]: async () =>
      (await import('./screens/FriendSuggestionScreen')).FriendSuggestionScreen,
    [ScreenConstant.FRIEND_BIRTHDAY_LIST_SCREEN]: async () =>
      (await import('./screens/FriendBirthdayListScreen')).FriendBirthdayListScreen,
    [ScreenConstant.MY_REFERRAL_CODE_SCREEN]: async () =>
      (await import('./screens/MyReferralCodeScreen')).MyReferralCodeScreen,
    [ScreenConstant.FRIEND_LIST_BY_TYPE_BLOCKED_SCREEN]: async () =>
      (await import('./screens/FriendListBlockedScreen')).FriendListBlockedScreen,
    [ScreenConstant.FRIEND_LIST_BY_TYPE_RECEIVER_SCREEN]: async () =>
      (await import('./screens/FriendListReceiverScreen')).FriendListReceiverScreen,
    [ScreenConstant.FRIEND_LIST_REQUEST_SCREEN]: async () =>
      (await import('./screens/FriendListRequestScreen')).FriendListRequestScreen,
  },
} satisfies Feature;
