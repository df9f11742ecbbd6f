import { getMilliseconds } from '@/core/utils/dates';
import { SortType } from '../constants/sortType';

interface Friend {
  search_name?: string | null;
  friendship?: { [field: string]: unknown } | null;
}

const names = new Intl.Collator(['en', 'ko', 'ja'], { sensitivity: 'base', ignorePunctuation: true });

/** A friendship whose beginning isn't known yet has only just begun. */
const beginning = ({ friendship }: Friend) =>
  typeof friendship?.created_at === 'string' ? getMilliseconds(friendship.created_at) : Number.MAX_SAFE_INTEGER;

const byName = (a: Friend, b: Friend) => names.compare(a.search_name ?? '', b.search_name ?? '');
const newestFirst = (a: Friend, b: Friend) => beginning(b) - beginning(a) || byName(a, b);

/** Friends in the order of their names, or the newest friendship first. */
export const sortFriends = <T extends Friend>(friends: readonly T[], sort: SortType): T[] =>
  [...friends].sort(sort === SortType.NAME ? byName : newestFirst);
