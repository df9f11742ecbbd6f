/*
 * Builds the entries of menus about people, each an id from the constants with its translated
 * name.
 */
import i18n from '@/core/i18n/i18n';
import type { TextKey } from '@/core/i18n/tables';
import { ActionMenuUserType, ActionPictureType } from '../constants/personMenus';

/**
 * The text is looked up at each call, which is why the lists are functions: constants would keep
 * the language of their first use.
 */
const entry = <Id extends number>(id: Id, text: TextKey) => ({ id, name: i18n.t(text) });

export const getAvatarActionList = () => [
  entry(ActionPictureType.LOCAL_IMAGE, 'menu_user_choose_local_image'),
  entry(ActionPictureType.PICTURE_IMAGE, 'menu_user_choose_picture_image'),
];

/** On somebody else's page. */
export const getUserMenuList = () => [
  entry(ActionMenuUserType.REPORT, 'menu_user_report'),
  entry(ActionMenuUserType.BLOCK, 'menu_user_block'),
];

/** On one's own page. */
export const getMyUserMenuList = () => [entry(ActionMenuUserType.BLOCKED_LIST, 'menu_user_blocked_list')];
