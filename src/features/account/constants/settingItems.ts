/** The rows of the settings. A row goes by the key of its title. */
export const SettingItemType = {
  information: 'title_setting_my_account_information',
  notification: 'title_setting_notification',
  changePassword: 'title_setting_change_password',
  personal: 'title_setting_personal',
  language: 'title_setting_languages',
  introduction: 'title_setting_introduction',
  supportCenter: 'title_setting_support_center',
  termsService: 'title_setting_terms_service',
  settingReview: 'title_setting_review',
  settingLogout: 'title_setting_logout',
  deleteAccount: 'title_setting_delete_account',
  loginAndSecure: 'title_setting_login_and_secure',
  changePhoneNumber: 'title_change_phone_number',
  pinCodeSetting: 'title_client_pin_code_setup',
  pinCodeForget: 'title_client_pin_code_forget',
  pinCodeChange: 'title_client_pin_code_change',
  fontSizeSetting: 'title_setting_font_size',
  advertiseInProfile: 'title_setting_advertise_in_profile',
} as const;
/**
 * A union of the title keys, not of the short names: `'title_setting_languages'` fits,
 * `'language'` doesn't. `as const` keeps the exact strings, so a new row joins the type by itself.
 * Two rows with the same title would be one and the same value here.
 */
export type SettingItemType = (typeof SettingItemType)[keyof typeof SettingItemType];
