import type { RouteParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { VerifyCodeType } from '@/features/account/constants/accountTypes';
import { PinCodeSetupType } from '@/features/ordering/constants/pinCodeSetupType';
import { personByKey } from '@server/seed/people';
import { BUILT_FOR } from './buildBundle';
import type { Name } from './screen';

const emma = personByKey('emma');
const groupId = [emma.id, personByKey('daniel').id].sort().join('&');
const phone = `+${emma.phone}`;

type Rows = { [Route in keyof RouteParams]: { params: RouteParams[Route]; sees: Name } };

/**
 * Every built route and tab, as Emma opens it. `sees` is a text or label that only this screen shows: best one that
 * comes from its parameters or from the back-end.
 */
export const routes: Rows = {
  // The shell
  // It has no text: what shows is the main screen that it leads to.
  [ScreenConstant.SPLASH]: { params: {}, sees: 'My Vemo' },
  [ScreenConstant.PERMISSION]: { params: {}, sees: 'Allow access to use every feature' },
  [ScreenConstant.MAIN]: { params: { screen: ScreenConstant.CHAT_TAB_SCREEN }, sees: 'Community' },
  [ScreenConstant.MORE_SCREEN]: { params: {}, sees: emma.name },
  [ScreenConstant.WEBVIEW]: { params: { title: 'House rules', url: BUILT_FOR }, sees: 'House rules' },
  [ScreenConstant.SYSTEM_MAINTENANCE]: { params: { maintenance: { title: 'Back at noon' } }, sees: 'Back at noon' },
  [ScreenConstant.SYSTEM_REQUIRED_UPDATE]: { params: { message: 'Now with oranges' }, sees: 'Update now' },
  [ScreenConstant.CHOOSE_COLOR_SCREEN]: { params: { color: '#8653F5' }, sees: 'Spectrum' },

  // Account
  [ScreenConstant.ON_BOARDING]: { params: { page: 0 }, sees: /Auto-translate/ },
  [ScreenConstant.LOGIN]: { params: {}, sees: 'Find Password' },
  [ScreenConstant.REGISTER]: { params: { phoneCode: '+61', phoneNumber: '491570110' }, sees: 'Full Name' },
  [ScreenConstant.FORGOT_PWD]: {
    params: { phoneCode: '+61', phoneNumber: '491570006' },
    sees: 'Send Verification Code',
  },
  [ScreenConstant.RESET_PWD]: { params: { data: { token: 'for-a-new-password' } }, sees: 'Confirm new password...' },
  [ScreenConstant.VERIFY_OTP]: {
    params: { type: VerifyCodeType.REGISTER, payload: { phone } },
    sees: '(+61) 491-570-006',
  },
  [ScreenConstant.VERIFY_NEW_OTP_SCREEN]: {
    params: { type: VerifyCodeType.REGISTER, target: 'emma@example.com', payload: { verify_code: 'proof' } },
    sees: 'emma@example.com',
  },
  [ScreenConstant.CHANGE_PASSWORD]: { params: {}, sees: 'Old Password' },
  [ScreenConstant.CHANGE_PHONE_NUMBER]: { params: {}, sees: 'New phone number' },
  [ScreenConstant.CHANGE_EMAIL_SCREEN]: { params: { isChangeEmail: true }, sees: 'Change email' },
  [ScreenConstant.DELETE_ACCOUNT]: { params: {}, sees: 'I have read and agree to the above terms' },
  [ScreenConstant.DELETE_ACCOUNT_REASON]: {
    params: { uid: emma.id, data: { delete_execute_days: 30 } },
    sees: /deleted after 30 days/,
  },
  [ScreenConstant.CHOOSE_NATION_SCREEN]: { params: {}, sees: 'Current Local Time' },
  [ScreenConstant.SETTING]: { params: {}, sees: 'Sign Out' },
  [ScreenConstant.LOGIN_AND_SECURE]: { params: {}, sees: 'Change Login Password' },
  [ScreenConstant.SETTING_LANGUAGE]: { params: { isFromLogin: false }, sees: 'Tiếng Việt' },
  [ScreenConstant.SETTING_NOTIFICATION]: { params: {}, sees: 'Preview message content' },
  [ScreenConstant.PRIVACY_SETTING_SCREEN]: { params: {}, sees: 'Show Birthday' },
  [ScreenConstant.EDIT_USER_INFO]: { params: {}, sees: '(+61) 491-570-006' },
  [ScreenConstant.REFERRAL_CODE_SCREEN]: { params: {}, sees: 'Did a friend give you a “referral code” ?' },
  [ScreenConstant.INTRODUCTION]: { params: {}, sees: 'This is the latest version.' },
  [ScreenConstant.GROUP_TRANSLATE_SETTING_SCREEN]: { params: { groupId }, sees: 'Apply Translation Settings' },
  [ScreenConstant.USER_SETTING_TRANSLATOR_LANGUAGE_SCREEN]: { params: { language: 'ko' }, sees: '한국어' },
  [ScreenConstant.USER_TRANSLATOR_LANGUAGE_LIST_SCREEN]: {
    params: { targetLanguage: 'ko' },
    sees: 'Language to translate',
  },

  // Addresses
  [ScreenConstant.CHOOSE_COUNTRY]: { params: { code: 'AU' }, sees: /^Australia.*\+61/ },

  // Chats
  [ScreenConstant.CHAT_TAB_SCREEN]: { params: { scrollToTop: true }, sees: 'Captains bring the oranges.' },
  [ScreenConstant.CHAT]: { params: { groupId }, sees: 'Do captains bring the oranges?' },

  // Friends
  [ScreenConstant.FRIEND_SEARCH_SCREEN]: { params: {}, sees: 'Message: Daniel Okafor' },

  // Wallet
  [ScreenConstant.CLIENT_PINCODE_SETUP_SCREEN]: {
    params: { screenType: PinCodeSetupType.TYPE_SETUP },
    sees: 'Enter a new PIN code',
  },
  [ScreenConstant.CLIENT_PINCODE_FORGET_VERIFY_SCREEN]: {
    params: { screenType: PinCodeSetupType.TYPE_FORGET },
    sees: 'Find PIN Code',
  },
};
