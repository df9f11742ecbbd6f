import { getCorrectPhone } from '@/core/utils/phone';
import { sanitizeText } from '@/core/utils/text';
import { getFriendshipName } from '@/features/people/functions/userDisplayName';
import { getPhone, type RowPerson } from './rowPerson';
import { typedForms } from './typedForms';

const searchTexts = new WeakMap<RowPerson, string>();

/** Normalising thousands of names takes its time, so it isn't done again with every letter that is typed. */
function searchTextOf(friend: RowPerson): string {
  const known = searchTexts.get(friend);
  if (known !== undefined) return known;
  const { user } = friend;
  const number = getCorrectPhone(undefined, getPhone(friend));
  const parts = [number, getFriendshipName(friend), user?.contact_name, user?.name];
  const text = parts.map(part => sanitizeText(part) ?? '').join('\n');
  searchTexts.set(friend, text);
  return text;
}

/** The friends in whose names or numbers the text occurs. A number is found in its national form, too. */
export function findFriends<T extends RowPerson>(friends: readonly T[], text: string): readonly T[] {
  const forms = typedForms(text);
  if (forms.length === 0) return friends;
  return friends.filter(friend => forms.some(form => searchTextOf(friend).includes(form)));
}
