/*
 * Holds the settings menus as data: a menu is a list of sections, and a section is a title key
 * with its items in order. The main menu is picked from two fixed lists by sign-in state, while
 * the security menu is put together on each call. The build check parses the installed build as a
 * decimal number; a text without one gives NaN, and comparing with NaN is false.
 */
import type { TextKey } from '@/core/i18n/tables';
import { SettingItemType as Item } from '../constants/settingItems';

export interface SettingSection {
  title: TextKey;
  items: readonly Item[];
}

const signedInMenu: readonly SettingSection[] = [
  { title: 'title_setting_my_account', items: [Item.information, Item.loginAndSecure, Item.advertiseInProfile] },
  { title: 'title_setting_display', items: [Item.fontSizeSetting, Item.language] },
  { title: 'title_setting', items: [Item.notification, Item.personal] },
  {
    title: 'title_setting_support',
    items: [Item.introduction, Item.supportCenter, Item.termsService, Item.settingLogout],
  },
];

const signedOutMenu: readonly SettingSection[] = [
  { title: 'title_setting', items: [Item.language] },
  { title: 'title_setting_display', items: [Item.fontSizeSetting] },
  { title: 'title_setting_support', items: [Item.introduction, Item.supportCenter, Item.termsService] },
];

/** A guest has no account to settle anything about. */
export const getSettingMenu = (isSignedIn: boolean) => (isSignedIn ? signedInMenu : signedOutMenu);

/**
 * With a PIN the login section has three items, to change the password and to change or reset the
 * PIN; without one it has two.
 */
export const getSecurityMenu = (hasPinCode: boolean): readonly SettingSection[] => [
  {
    title: 'title_login_and_secure_login',
    items: [Item.changePassword, ...(hasPinCode ? [Item.pinCodeChange, Item.pinCodeForget] : [Item.pinCodeSetting])],
  },
  { title: 'title_login_setting_account_management', items: [Item.changePhoneNumber, Item.deleteAccount] },
];

/** Whether the server has spoken of a newer build than the installed one. What isn't a number is no news. */
export const isNewerBuild = (announced: number | undefined, installed: string) =>
  (announced ?? 0) > Number.parseInt(installed, 10);
