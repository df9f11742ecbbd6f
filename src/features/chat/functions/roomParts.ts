import i18n from '@/core/i18n/i18n';
import type { TextKey } from '@/core/i18n/tables';
import type { ChatFeatureType } from '../constants/chatFeatureType';
import type { ChatIconName } from '../constants/chatIconNames';
import { MediaType, type FriendAction, type MemberAction } from '../constants/roomParts';

/** The tabs of a group's media storage. */
export const getMediaTabData = () => [
  { type: MediaType.IMAGE, name: i18n.t('title_group_media_files_images') },
  { type: MediaType.FILE, name: i18n.t('title_group_media_files_files') },
  { type: MediaType.LINK, name: i18n.t('title_group_media_files_links') },
  { type: MediaType.ALBUM, name: i18n.t('title_group_media_files_album') },
];

const rowIn = <Row>(table: Readonly<Record<string, Row>>, key: string) =>
  Object.hasOwn(table, key) ? table[key] : undefined;

const features: Record<ChatFeatureType, [title: TextKey, icon: ChatIconName]> = {
  CAMERA: ['title_chat_feature_camera', 'camera'],
  STORAGE: ['title_chat_feature_my_storage', 'storage'],
  FILE: ['title_chat_feature_file', 'file'],
  MEDIA_PICKER: ['title_chat_feature_media_picker', 'photo'],
  CONTACT: ['title_chat_feature_contact', 'contact'],
  LOCATION: ['title_chat_feature_location', 'location'],
  BUSINESS_CARD: ['title_chat_feature_business_card', 'businessCard'],
  ADDRESS: ['title_chat_feature_address', 'address'],
  BANK_ACCOUNT: ['title_chat_feature_account_payment', 'account'],
};

/** An entry of the attachment panel; undefined for an unknown type. */
export function getChatFeatureByType(type: string) {
  const [title, icon] = rowIn(features, type) ?? [];
  return title && icon && { title: i18n.t(title), icon };
}

const labels: Record<MemberAction, TextKey> = {
  VIEW_PROFILE: 'title_chat_group_member_watch_profile',
  CHANGE_ROLE: 'title_chat_group_member_change_role',
  REMOVE: 'title_chat_group_name_remove_out_group',
  ISOLATION: 'title_chat_group_name_isolation_member',
};
const friendLabels: Record<FriendAction, TextKey> = {
  DELETE: 'title_member_profile_delete_friend',
  BLOCK: 'title_member_profile_block_friend',
};

const labelIn = (table: Readonly<Record<string, TextKey>>) => (action: string) => {
  const key = rowIn(table, action);
  return key && i18n.t(key);
};

export const getMemberActionDisplay = labelIn(labels);
export const getFriendAction = labelIn(friendLabels);
