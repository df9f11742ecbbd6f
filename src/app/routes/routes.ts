import { ChooseColorScreen } from '@/core/ui/screens/ChooseColorScreen';
import { WebviewScreen } from '@/core/ui/screens/WebviewScreen';
import { ChangeEmailScreen } from '@/features/account/screens/ChangeEmailScreen';
import { ChangePasswordScreen } from '@/features/account/screens/ChangePasswordScreen';
import { ChangePhoneNumberScreen } from '@/features/account/screens/ChangePhoneNumberScreen';
import { ChooseNationScreen } from '@/features/account/screens/ChooseNationScreen';
import { DeleteAccountReasonScreen } from '@/features/account/screens/DeleteAccountReasonScreen';
import { DeleteAccountScreen } from '@/features/account/screens/DeleteAccountScreen';
import { EditUserInfoScreen } from '@/features/account/screens/EditUserInfoScreen';
import { ForgotPasswordScreen } from '@/features/account/screens/ForgotPasswordScreen';
import { GroupTranslateSettingScreen } from '@/features/account/screens/GroupTranslateSettingScreen';
import { IntroductionScreen } from '@/features/account/screens/IntroductionScreen';
import { LoginAndSecureScreen } from '@/features/account/screens/LoginAndSecureScreen';
import { LoginScreen } from '@/features/account/screens/LoginScreen';
import { NotificationSettingScreen } from '@/features/account/screens/NotificationSettingScreen';
import { OnBoardingScreen } from '@/features/account/screens/OnBoardingScreen';
import { PrivacySettingScreen } from '@/features/account/screens/PrivacySettingScreen';
import { ReferralCodeScreen } from '@/features/account/screens/ReferralCodeScreen';
import { RegisterScreen } from '@/features/account/screens/RegisterScreen';
import { ResetPasswordScreen } from '@/features/account/screens/ResetPasswordScreen';
import { SettingLanguageScreen } from '@/features/account/screens/SettingLanguageScreen';
import { SettingScreen } from '@/features/account/screens/SettingScreen';
import { UserSettingTranslatorLanguageScreen } from '@/features/account/screens/UserSettingTranslatorLanguageScreen';
import { UserTranslatorLanguageListScreen } from '@/features/account/screens/UserTranslatorLanguageListScreen';
import { VerifyNewOtpScreen } from '@/features/account/screens/VerifyNewOtpScreen';
import { VerifyOtpScreen } from '@/features/account/screens/VerifyOtpScreen';
import { ChooseCountryScreen } from '@/features/addresses/screens/ChooseCountryScreen';
import { ChatScreen } from '@/features/chatRoom/screens/ChatScreen';
import { FriendSearchScreen } from '@/features/friends/screens/FriendSearchScreen';
import { PinCodeForgetVerifyScreen } from '@/features/ordering/screens/PinCodeForgetVerifyScreen';
import { PinCodeSetupScreen } from '@/features/ordering/screens/PinCodeSetupScreen';
import { GrantPermissionScreen } from '../screens/GrantPermissionScreen';
import { MainScreen } from '../screens/MainScreen';
import { SplashScreen } from '../screens/SplashScreen';
import { SystemMaintenanceScreen } from '../screens/SystemMaintenanceScreen';
import { SystemRequiredUpdateScreen } from '../screens/SystemRequiredUpdateScreen';
import { rising, route, seeThrough, still } from './route';

// Every screen of the root stack. A name without a screen waits for its feature.

/** Start-up, pickers, viewers and system notices: screens that any feature may open. */
export const commonRoutes = [
  route('SPLASH', SplashScreen),
  route('MAP_PICKER'),
  route('CALENDAR_PICKER_SCREEN'),
  route('PERMISSION', GrantPermissionScreen),
  route('WEBVIEW', WebviewScreen),
  route('PHOTO_PICKER', undefined, still),
  route('PHOTO_CROP_SCREEN', undefined, still),
  route('MY_IMAGE_VIEWING', undefined, still),
  route('SKETCH_NOTE_SCREEN'),
  route('SELECT_ADDRESS'),
  route('CHOOSE_DISTRICT'),
  route('CHOOSE_COUNTRY', ChooseCountryScreen),
  route('SYSTEM_MAINTENANCE', SystemMaintenanceScreen),
  route('SYSTEM_REQUIRED_UPDATE', SystemRequiredUpdateScreen),
  route('MY_PREVIEWER_IMAGE'),
  route('CHOOSE_NATION_SCREEN', ChooseNationScreen),
  route('ACCOUNT_SETTLEMENT_SCREEN'),
  route('CHOOSE_ACCOUNT_SETTLEMENT_SCREEN'),
];

export const authRoutes = [
  route('LOGIN', LoginScreen),
  route('REGISTER', RegisterScreen),
  route('CHANGE_PASSWORD', ChangePasswordScreen),
  route('CHANGE_PHONE_NUMBER', ChangePhoneNumberScreen),
  route('CHANGE_EMAIL_SCREEN', ChangeEmailScreen),
  route('FORGOT_PWD', ForgotPasswordScreen),
  route('RESET_PWD', ResetPasswordScreen),
  route('VERIFY_OTP', VerifyOtpScreen, still),
  route('VERIFY_NEW_OTP_SCREEN', VerifyNewOtpScreen, still),
  route('DELETE_ACCOUNT', DeleteAccountScreen),
  route('DELETE_ACCOUNT_REASON', DeleteAccountReasonScreen),
];

export const rootRoutes = [
  route('MAIN', MainScreen, still),
  route('EVENT_SEARCH_SCREEN'),
  route('COMBINE_SEARCH_SCREEN'),
  route('CREATE_FOLDER'),
  route('ADD_CONSULTANT'),
  route('SETTING', SettingScreen),
  route('LOGIN_AND_SECURE', LoginAndSecureScreen),
  route('ADVERTISE_SHOPPING_MALL_SETTING_SCREEN'),
  route('MY_BUSINESS_LIST_SELECTOR_SCREEN'),
  route('CLIENT_PINCODE_SETUP_SCREEN', PinCodeSetupScreen),
  route('CLIENT_PINCODE_FORGET_VERIFY_SCREEN', PinCodeForgetVerifyScreen),
  route('SETTING_LANGUAGE', SettingLanguageScreen),
  route('SETTING_NOTIFICATION', NotificationSettingScreen),
  route('EDIT_USER_INFO', EditUserInfoScreen),
  route('ON_BOARDING', OnBoardingScreen),
  route('SUPPORT_CENTER'),
  route('REFERRAL_CODE_SCREEN', ReferralCodeScreen),
  route('SUPPORT_REQUEST_LIST'),
  route('INTRODUCTION', IntroductionScreen),
  route('CHOOSE_ADDRESS_SCREEN'),
  route('CREATE_USER_ADDRESS_SCREEN'),
  route('PRIVACY_SETTING_SCREEN', PrivacySettingScreen),
  route('ALBUM_DETAIL'),
  route('ALBUM_LIST_SCREEN'),
  route('PENDING_ALBUM_LIST_SCREEN'),
  route('SETTING_FONT_SIZE_SCREEN'),
  route('NOTIFICATIONS_SCREEN'),
  route('SEND_LOCATION_SCREEN'),
  route('SEND_PROFILE_FRIEND_SCREEN'),
  route('SEND_BUSINESS_CARD_SCREEN'),
  route('BOOK_MARK_SCREEN'),
  route('ANONYMOUS_PROFILE_DEFAULT_SECREEN'),
  route('ANONYMOUS_PROFILE_SCREEN'),
  route('SETTING_PASSWORD_OPEN_CHAT_SCREEN'),
  route('OPEN_CHAT_LIST_SCREEN'),
  route('CREATE_GROUP_SCREEN'),
  route('CREATE_MEMO_SCREEN'),
  route('CREATE_OPEN_GROUP_SCREEN'),
  route('CREATE_ANONYMOUS_PROFILE_SCREEN'),
  route('CHAT', ChatScreen, still),
  route('CHAT_OPTION_SCREEN', undefined, still),
  route('ADD_MEMBER_TO_GROUP_SCREEN'),
  route('ADD_MEMBER_TO_GROUP_BY_QR_SCREEN'),
  route('MEMBER_LIST_SCREEN'),
  route('MEMBER_LIST_ISOLATION_SCREEN'),
  route('GROUP_MEDIA_FILES_SCREEN'),
  route('CUSTOMER_GROUP_FOLDER_EXPIRED_SCREEN'),
  route('CHAT_MEMBER_OPTION_SCREEN'),
  route('SETTING_OPEN_CHAT_SCREEN'),
  route('CHAT_SEARCH_MESSAGE'),
  route('EVENT_LIST_SCREEN', undefined, still),
  route('VOTE_LIST_SCREEN'),
  route('CREATE_VOTE_SCREEN'),
  route('CREATE_EVENT_CATEGORY_SCREEN'),
  route('WORKING_TIME_SCREEN'),
  route('CREATE_EVENT_SCREEN'),
  route('CATEGORIES_LIST_SCREEN'),
  route('CREATE_EXTEND_MESSAGE'),
  route('EXTEND_MESSAGE_DETAIL'),
  route('GROUP_TRANSLATE_SETTING_SCREEN', GroupTranslateSettingScreen),
  route('OVERVIEW_OPEN_CHAT'),
  route('SEARCH_OPEN_CHAT_GROUP_SCREEN'),
  route('SEARCH_OPEN_CHAT_FILTER_SCREEN'),
  route('SHARE_MESSAGE_SCREEN', undefined, rising),
  route('EVENT_DETAIL_SCREEN'),
  route('POST_LIKER_LIST_SCREEN'),
  route('VOTER_LIST_SCREEN'),
  route('CONFIRM_PASSWORD_OPEN_GROUP_SCREEN'),
  route('VOTE_DETAIL_SCREEN'),
  route('VIEW_VOTING_ACTIVITY_SCREEN'),
  route('SEARCH_FRIEND_SCREEN'),
  route('FRIEND_BIRTHDAY_LIST_SCREEN'),
  route('MUTUAL_FRIEND_LIST'),
  route('FIND_MEMBER_NEAR_ME_SCREEN'),
  route('CONTACT_SCREEN'),
  route('FILTER_SEARCHING_FRIEND_SCREEN'),
  route('FRIEND_SEARCH_SCREEN', FriendSearchScreen),
  route('ADD_MEMBER_FROM_CONTACT'),
  route('FRIEND_LIST_BY_TYPE_BLOCKED_SCREEN'),
  route('FRIEND_LIST_BY_TYPE_RECEIVER_SCREEN'),
  route('FRIEND_LIST_REQUEST_SCREEN'),
  route('SCAN_QRCODE_SCREEN'),
  route('SHARE_MESSAGE_TO_CONTACT'),
  route('FRIEND_SUGGESTION_SCREEN'),
  route('PROFILE_SCREEN'),
  route('PROFILE_SCREEN2'),
  route('USER_SETTING_TRANSLATOR_LANGUAGE_SCREEN', UserSettingTranslatorLanguageScreen),
  route('USER_TRANSLATOR_LANGUAGE_LIST_SCREEN', UserTranslatorLanguageListScreen),
  route('MAP_SEARCH_NEAR_BY_SUGGESTION_SCREEN'),
  route('MAP_SEARCH_AUTO_COMPLETE_SCREEN'),
  route('MY_REFERRAL_CODE_SCREEN'),
  route('PROFILE_VISITOR_RECENTLY_SCREEN'),
  route('VISITOR_MESSAGES_SCREEN'),
  route('FOLLOW_SCREEN'),
  route('ADD_MEMBER_TO_VERERIZI_SCREEN'),
  route('CHOOSE_COLOR_SCREEN', ChooseColorScreen),
  route('CREATE_NEW_TASK_VERERIZI_SCREEN'),
  route('TASK_DETAIL_VERERIZI_SCREEN'),
  route('TASK_LIST_STATUS_SCREEN'),
  route('CREATE_TASK_LIST_STATUS_SCREEN'),
  route('CHOOSE_TIME_ZONE_COUNTRY'),
  route('VERERIZI_HOLIDAY_DETAIL_SCREEN'),
  route('VERERIZI_REPEAT_SETTING_SCREEN'),
  route('VERERIZI_HOLIDAY_SETTING_SCREEN'),
  route('VERERIZI_TASK_STATUS_SCREEN', undefined, seeThrough),
  route('VERERIZI_TASK_EDIT_PRIORITY_SCREEN'),
  route('CREATE_MAP_POST_SCREEN'),
  route('MAP_POST_DETAIL_SCREEN'),
  route('MY_ALBUM_DASHBOARD_SCREEN'),
  route('MAP_BUSINESS_IMAGE_LIST_SCREEN'),
  route('MAP_ALBUM_DETAIL_SCREEN'),
  route('MAP_IMAGES_NEAR_BY_PERSONAL_SCREEN'),
  route('MAP_POST_BY_PERSONAL_SCREEN'),
  route('MAP_POST_USER_LIKED_LIST_SCREEN'),
  route('MAP_EVENT_DETAIL_SCREEN'),
  route('MAP_MEDIA_INFO_SCREEN'),
  route('WALLET_MANAGER_SCREEN'),
  route('WALLET_TOKEN_TRANSACTION_DETAIL_SCREEN'),
  route('WALLET_TOP_UP_SCREEN'),
  route('BUSINESS_CARD_LIST_SCREEN'),
  route('CREATE_BUSINESS_CARD_SCREEN'),
  route('BUSINESS_CARD_DETAIL_SCREEN'),
  route('TOVIK_ORDER_HISTORY_SCREEN'),
];

export const plannerRoutes = [route('VERERIZI_TASK_MONTH_SCREEN'), route('VERERIZI_SCREEN')];
