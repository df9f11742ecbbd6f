import { getCorrectPhone } from '@/core/utils/phone';
import { includeText } from '@/core/utils/text';
import { ProfileType } from '../constants/profileType';
import { SortType } from '../constants/sortType';
import type { ProfileItem } from '../data/observeProfiles';
import { sortFriends } from '../functions/sortFriends';
import { getUserDisplayName } from '../functions/userDisplayName';
import { useProfileList } from './useProfileList';

function isFoundBy({ user, phone, friendship }: ProfileItem, text: string) {
  const number = user?.phone || phone;
  const international = /\d/.test(text) && getCorrectPhone(undefined, text);
  if (international && includeText(getCorrectPhone(undefined, number), international)) return true;
  const names = [number, getUserDisplayName(user), user?.contact_name, friendship?.nickname];
  return names.some(name => !!name && includeText(name, text));
}

/** The person's friends, kept current. `textSearch` is looked for in their names and numbers. */
export function useFriendList(needFetchData = true, textSearch = '', sortType: SortType = SortType.NAME) {
  const { profiles, isRead, fetchProfileList } = useProfileList({ type: ProfileType.FRIEND, needFetchData });
  const found = textSearch ? profiles.filter(friend => isFoundBy(friend, textSearch)) : profiles;
  return { friends: sortFriends(found, sortType), isRead, fetchFriendList: fetchProfileList };
}

/** Undefined for somebody who is no friend, and until the friends are read. */
export const useFriendById = (id: string | null | undefined) =>
  useFriendList(false).friends.find(friend => friend.id === id || friend.user_id === id);
