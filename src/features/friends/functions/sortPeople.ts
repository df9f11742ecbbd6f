import { getMilliseconds } from '@/core/utils/dates';
import { sanitizeText } from '@/core/utils/text';
import { getFriendshipName, type NamedProfile } from '@/features/people/functions/userDisplayName';
import { SortType } from '../constants/sortType';

const { compare } = new Intl.Collator(['en', 'ko', 'ja'], { sensitivity: 'base', ignorePunctuation: true });

/** Sorts by what is smallest first. What is equal keeps its order. Each item is asked only once. */
function sortedBy<T>(items: readonly T[], valueOf: (item: T) => number): T[] {
  const values = new Map(items.map(item => [item, valueOf(item)]));
  return [...items].sort((a, b) => values.get(a)! - values.get(b)!);
}

/** Long lists have few letters, so only these are compared by the rules of languages, which is slow. */
function sortedByLetter<T>(items: readonly T[], letterOf: (item: T) => string): T[] {
  const letters = new Map(items.map(item => [item, letterOf(item)]));
  const ranks = new Map<string, number>();
  let [before, rank] = ['', 0];
  for (const letter of [...new Set(letters.values())].sort(compare)) {
    if (compare(before, letter) !== 0) rank += 1;
    ranks.set(letter, rank);
    before = letter;
  }
  return sortedBy(items, item => ranks.get(letters.get(item)!)!);
}

const firstLetter = (name: string | null | undefined) => (sanitizeText(name) ?? '').charAt(0).toUpperCase();

interface Friend extends NamedProfile {
  friendship?: { nickname?: string | null; created_at?: unknown } | null;
}

/** Friends by the first letter of their names, or the newest friendship first. */
export function sortFriendsListByType<T extends Friend>(sort: SortType, friends: readonly T[]): T[] {
  if (sort === SortType.NAME) return sortedByLetter(friends, friend => firstLetter(getFriendshipName(friend)));
  // A friendship whose beginning isn't known yet has only just begun.
  const since = ({ friendship }: Friend) => getMilliseconds(friendship?.created_at as string | undefined) || Infinity;
  return sortedBy(friends, friend => -since(friend));
}

interface Contact {
  name?: string | null;
  user?: { name?: string | null } | null;
  firstCharacter?: string;
}

/** Entries of the phone book by their first letters. They have no other order. */
export const sortContactListByType = <T extends Contact>(sort: SortType, contacts: readonly T[]): readonly T[] =>
  sort === SortType.NAME
    ? sortedByLetter(contacts, ({ firstCharacter, name, user }) => firstLetter(firstCharacter || (name ?? user?.name)))
    : contacts;
