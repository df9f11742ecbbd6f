import { useId, useState } from 'react';
import i18n from '@/core/i18n/i18n';
import type { ProfileRecord } from '@/core/network/answers/profiles';
import { asFailure } from '@/core/network/failure';
import { socialApi } from '@/core/network/services/registry';
import { latest } from '@/core/utils/generation';
import { removeSpecialCharacter } from '@/core/utils/text';

const isPhone = (text: string) => /^\+?\d{7,}$/.test(text);

/** Stands for a number that nobody has an account for. */
const unknownPerson = (phone: string): ProfileRecord => ({
  id: '',
  phone,
  user: { id: '', name: i18n.t('title_user_unknown_name'), phone },
});

/**
 * Looks a person up by their number. `friend` is a placeholder without an id only when the server knows nobody: after
 * any other failure nothing is known, and a member must not be offered a paid invitation.
 */
export function useSearchFriend() {
  const question = `search by phone for ${useId()}`;
  const [friend, setFound] = useState<ProfileRecord>();

  async function searchFriends(phone: string): Promise<void> {
    if (!isPhone(phone)) return;
    const isWanted = latest(question);
    const found = await socialApi
      .searchFriends({ phone: removeSpecialCharacter(phone) })
      .catch((error: unknown) => (asFailure(error).reason === 'refused' ? unknownPerson(phone) : undefined));
    if (isWanted()) setFound(found);
  }

  /** Also drops the answer that is still awaited. */
  function setFriend(person?: ProfileRecord) {
    latest(question);
    setFound(person);
  }

  return { friend, searchFriends, setFriend };
}
