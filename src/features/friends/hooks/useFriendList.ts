import { ProfileType } from '@/features/people/constants/profileType';
import { SortType } from '../constants/sortType';
import { findFriends } from '../functions/findFriends';
import { sortFriendsListByType } from '../functions/sortPeople';
import { useProfileList } from './useProfileList';

/** The person's friends, kept current. `textSearch` is looked for in their names and numbers. */
export function useFriendList(needFetchData = true, textSearch = '', sortType: SortType = SortType.NAME) {
  const { profiles, isRead, fetchProfileList } = useProfileList({ type: ProfileType.FRIEND, needFetchData });
  return {
    friends: sortFriendsListByType(sortType, findFriends(profiles, textSearch)),
    isRead,
    fetchFriendList: fetchProfileList,
  };
}

/** Undefined for somebody who is no friend, and until the friends are read. */
export const useFriendById = (id: string | null | undefined) =>
  useFriendList(false).friends.find(friend => friend.id === id || friend.user_id === id);
