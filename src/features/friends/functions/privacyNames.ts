/*
 * Names a profile's privacy settings in the current language. One factory makes both exported
 * functions, each with its own table of keys, and the text is looked up at each call.
 */
import i18n from '@/core/i18n/i18n';
import type { TextKey } from '@/core/i18n/tables';
import type { ProfileInfoPrivacy } from '../constants/profileInfoPrivacy';
import type { ProfileMessagePrivacy } from '../constants/profilePrivacy';

/** What a person hasn't settled is open to all. */
function nameIn(keys: Record<ProfileMessagePrivacy | ProfileInfoPrivacy, TextKey>) {
  // Unlike the plain object, a Map finds nothing inherited for a value such as 'toString', so that
  // falls back to `ALL`, too.
  const known = new Map<unknown, TextKey>(Object.entries(keys));
  return (value: unknown) => i18n.t(known.get(value) ?? keys.ALL);
}

export const getProfileMessagePrivacy = nameIn({
  ALL: 'title_profile_add_visitor_message_setting_all',
  FRIENDS: 'title_profile_add_visitor_message_setting_friends',
  NOT_ALLOWED: 'title_profile_add_visitor_message_setting_not_allowed',
});

export const getProfileInfoPrivacy = nameIn({
  ALL: 'title_profile_info_privacy_all',
  FRIENDS: 'title_profile_info_privacy_friends',
  NOT_ALLOWED: 'title_profile_info_privacy_private',
});
