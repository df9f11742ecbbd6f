import { sanitizeText } from '@/core/utils/text';
import { getUserNameByProfile, type NamedProfile } from './userDisplayName';

/** The name as searches compare it. */
export const getSearchName = (profile: NamedProfile) => sanitizeText(getUserNameByProfile(profile));

/**
 * The letter under which alphabetic lists show a name in its search form. A name without any letter stands under "#", and
 * so does one that begins with an emoji.
 */
export function getFirstCharacter(searchName: string): string {
  const [first = ''] = searchName.toUpperCase();
  return first.length === 1 && /\p{L}/u.test(searchName) ? first : '#';
}
