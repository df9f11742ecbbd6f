/*
 * Gathers what the account feature offers the app in one object, which `satisfies` checks against
 * Feature without losing its exact keys. Screens and modals are given as functions that import
 * their module when called, so this module pulls in none of them by itself. The session's watchers
 * are imported at the top and are there as soon as this module is. The remaining workers come
 * through `later`, whose import takes its own time.
 */
import type { Feature } from '@/core/feature';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { registerLoginState } from '@/core/network/requestHeaders';
import { store } from '@/core/store/store';
import { ModalName } from '@/core/ui/modals/modalNames';
import { fetchProfile } from '@/features/friends/data/fetchProfiles';
import { followOwnPhone } from './data/ownPhone';
import { sessionWatchers } from './data/sessionWatchers';

export const accountFeature = {
  screens: {
    // Each loader spells out its path, since a bundler can split off only an import that it can
    // read in the source. It resolves to the component and not to the module, so a component that
    // gets a new name needs it here, too.
    [ScreenConstant.LOGIN]: async () => (await import('./screens/LoginScreen')).LoginScreen,
    [ScreenConstant.REGISTER]: async () => (await import('./screens/RegisterScreen')).RegisterScreen,
    [ScreenConstant.FORGOT_PWD]: async () => (await import('./screens/ForgotPasswordScreen')).ForgotPasswordScreen,
    [ScreenConstant.RESET_PWD]: async () => (await import('./screens/ResetPasswordScreen')).ResetPasswordScreen,
    [ScreenConstant.VERIFY_OTP]: async () => (await import('./screens/VerifyOtpScreen')).VerifyOtpScreen,
    [ScreenConstant.VERIFY_NEW_OTP_SCREEN]: async () =>
      (await import('./screens/VerifyNewOtpScreen')).VerifyNewOtpScreen,
    [ScreenConstant.DELETE_ACCOUNT_REASON]: async () =>
      (await import('./screens/DeleteAccountReasonScreen')).DeleteAccountReasonScreen,
    [ScreenConstant.SETTING]: async () => (await import('./screens/SettingScreen')).SettingScreen,
    [ScreenConstant.SETTING_LANGUAGE]: async () =>
      (await import('./screens/SettingLanguageScreen')).SettingLanguageScreen,
    [ScreenConstant.ON_BOARDING]: async () => (await import('./screens/OnBoardingScreen')).OnBoardingScreen,
    [ScreenConstant.INTRODUCTION]: async () => (await import('./screens/IntroductionScreen')).IntroductionScreen,
  },
  memberScreens: {
    [ScreenConstant.CHOOSE_NATION_SCREEN]: async () =>
      (await import('./screens/ChooseNationScreen')).ChooseNationScreen,
    [ScreenConstant.CHANGE_PASSWORD]: async () => (await import('./screens/ChangePasswordScreen')).ChangePasswordScreen,
    [ScreenConstant.CHANGE_PHONE_NUMBER]: async () =>
      (await import('./screens/ChangePhoneNumberScreen')).ChangePhoneNumberScreen,
    [ScreenConstant.CHANGE_EMAIL_SCREEN]: async () => (await import('./screens/ChangeEmailScreen')).ChangeEmailScreen,
    [ScreenConstant.DELETE_ACCOUNT]: async () => (await import('./screens/DeleteAccountScreen')).DeleteAccountScreen,
    [ScreenConstant.LOGIN_AND_SECURE]: async () =>
      (await import('./screens/LoginAndSecureScreen')).LoginAndSecureScreen,
    [ScreenConstant.SETTING_NOTIFICATION]: async () =>
      (await import('./screens/NotificationSettingScreen')).NotificationSettingScreen,
    [ScreenConstant.EDIT_USER_INFO]: async () => (await import('./screens/EditUserInfoScreen')).EditUserInfoScreen,
    [ScreenConstant.REFERRAL_CODE_SCREEN]: async () =>
      (await import('./screens/ReferralCodeScreen')).ReferralCodeScreen,
    [ScreenConstant.PRIVACY_SETTING_SCREEN]: async () =>
      (await import('./screens/PrivacySettingScreen')).PrivacySettingScreen,
    [ScreenConstant.GROUP_TRANSLATE_SETTING_SCREEN]: async () =>
      (await import('./screens/GroupTranslateSettingScreen')).GroupTranslateSettingScreen,
    [ScreenConstant.USER_SETTING_TRANSLATOR_LANGUAGE_SCREEN]: async () =>
      (await import('./screens/UserSettingTranslatorLanguageScreen')).UserSettingTranslatorLanguageScreen,
    [ScreenConstant.USER_TRANSLATOR_LANGUAGE_LIST_SCREEN]: async () =>
      (await import('./screens/UserTranslatorLanguageListScreen')).UserTranslatorLanguageListScreen,
    [ScreenConstant.CLIENT_PINCODE_SETUP_SCREEN]: async () =>
      (await import('./screens/PinCodeSetupScreen')).PinCodeSetupScreen,
    [ScreenConstant.CLIENT_PINCODE_FORGET_VERIFY_SCREEN]: async () =>
      (await import('./screens/PinCodeForgetVerifyScreen')).PinCodeForgetVerifyScreen,
  },
  modals: {
    [ModalName.CHANGE_LANGUAGE_MODAL]: async () =>
      (await import('./components/ChangeLanguageModal')).ChangeLanguageModal,
    [ModalName.CONFIRM_PASSWORD_MODAL]: async () =>
      (await import('./components/ConfirmPasswordModal')).ConfirmPasswordModal,
    [ModalName.UPDATE_REFERRAL_CODE_MODAL]: async () =>
      (await import('./components/UpdateReferralCodeModal')).UpdateReferralCodeModal,
  },
  atStart: {
    watchers: sessionWatchers,
    // `void` drops the promise, so whoever calls this gets nothing to wait for while the profile
    // is on its way.
    catchUp: () => void fetchProfile(),
    setUp() {
      // Handed over as a function, so that each call reads the store anew. A value taken here
      // would stay what it was at set-up, even after a sign-in or sign-out.
      registerLoginState(() => store.getState().auth.loginState);
      followOwnPhone();
    },
  },
  // `accountWatchers` leaves out `watchLogin` and `watchLogout`, which `sessionWatchers` brings at
  // the start. A watcher listed in both would take the same action twice, and a single login would
  // then send its requests twice.
  later: async () => ({ watchers: (await import('./data/workers')).accountWatchers }),
} satisfies Feature;
