import { useId, useState } from 'react';
import i18n from '@/core/i18n/i18n';
import type { ProfileRecord } from '@/core/network/answers/profiles';
import { socialApi } from '@/core/network/services/registry';
import { latest } from '@/core/utils/generation';

const isPhone = (text: string) => /^\+?\d{7,}$/.test(text);

/** Looks a person up by their number. If nobody is found, `friend` is a placeholder without an id. */
export function useSearchFriend() {
  const asker = useId();
  const [friend, setFriend] = useState<ProfileRecord>();

  async function searchFriends(phone: string): Promise<void> {
    if (!isPhone(phone)) return;
    const isWanted = latest(`search by phone for ${asker}`);
    const unknown = { id: '', phone, user: { id: '', name: i18n.t('title_user_unknown_name') } };
    const found = await socialApi.searchFriends({ phone }).catch(() => unknown);
    if (isWanted()) setFriend(found);
  }

  return { friend, searchFriends };
}
