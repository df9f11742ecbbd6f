import i18n from '@/core/i18n/i18n';
import type { TextKey } from '@/core/i18n/tables';
import { ChatFeatureType } from '../constants/chatFeatureType';
import type { ChatIconName } from '../constants/chatIconNames';
import { FriendAction, MediaType, MemberAction } from '../constants/roomParts';

/** The tabs of a group's media storage. */
export const getMediaTabData = () => [
  { type: MediaType.IMAGE, name: i18n.t('title_group_media_files_images') },
  { type: MediaType.FILE, name: i18n.t('title_group_media_files_files') },
  { type: MediaType.LINK, name: i18n.t('title_group_media_files_links') },
  { type: MediaType.ALBUM, name: i18n.t('title_group_media_files_album') },
];

const features = new Map<string, [title: TextKey, icon: ChatIconName]>([
  [ChatFeatureType.CAMERA, ['title_chat_feature_camera', 'camera']],
  [ChatFeatureType.STORAGE, ['title_chat_feature_my_storage', 'storage']],
  [ChatFeatureType.FILE, ['title_chat_feature_file', 'file']],
  [ChatFeatureType.MEDIA_PICKER, ['title_chat_feature_media_picker', 'photo']],
  [ChatFeatureType.CONTACT, ['title_chat_feature_contact', 'contact']],
  [ChatFeatureType.LOCATION, ['title_chat_feature_location', 'location']],
  [ChatFeatureType.BUSINESS_CARD, ['title_chat_feature_business_card', 'businessCard']],
  [ChatFeatureType.ADDRESS, ['title_chat_feature_address', 'address']],
  [ChatFeatureType.BANK_ACCOUNT, ['title_chat_feature_account_payment', 'account']],
]);

/** An entry of the attachment panel; undefined for an unknown type. */
export function getChatFeatureByType(type: string) {
  const [title, icon] = features.get(type) ?? [];
  return title && icon && { title: i18n.t(title), icon };
}

const labels = new Map<string, TextKey>([
  [MemberAction.VIEW_PROFILE, 'title_chat_group_member_watch_profile'],
  [MemberAction.CHANGE_ROLE, 'title_chat_group_member_change_role'],
  [MemberAction.REMOVE, 'title_chat_group_name_remove_out_group'],
  [MemberAction.ISOLATION, 'title_chat_group_name_isolation_member'],
]);
const friendLabels = new Map<string, TextKey>([
  [FriendAction.DELETE, 'title_member_profile_delete_friend'],
  [FriendAction.BLOCK, 'title_member_profile_block_friend'],
]);

const labelIn = (table: ReadonlyMap<string, TextKey>) => (action: string) => {
  const key = table.get(action);
  return key && i18n.t(key);
};

export const getMemberActionDisplay = labelIn(labels);
export const getFriendAction = labelIn(friendLabels);
