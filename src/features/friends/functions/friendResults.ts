import { formatDate, type DateInput } from '@/core/utils/dates';
import { RELATIONSHIP_TYPES } from '../constants/relationshipTypes';
import type { SortType } from '../constants/sortType';
import { getLabels, type RowPerson } from './rowPerson';
import { sortFriendsListByType } from './sortPeople';

interface Friend extends RowPerson {
  birthday?: string | null;
}

/** Those who were born on this day of the year. */
export function haveBirthday<T extends Friend>(friends: readonly T[], today: DateInput): T[] {
  const day = formatDate(today, 'MM-DD');
  return friends.filter(({ birthday }) => birthday?.slice(5, 10) === day);
}

/** Friends with a label. All are friends, so that label leaves nobody out. */
export const withLabel = <T extends Friend>(friends: readonly T[], label: RELATIONSHIP_TYPES) =>
  label === RELATIONSHIP_TYPES.FRIEND ? friends : friends.filter(friend => getLabels(friend).includes(label));

export const friendRows = <T extends Friend>(friends: readonly T[], label: RELATIONSHIP_TYPES, sort: SortType) =>
  sortFriendsListByType(sort, withLabel(friends, label));
