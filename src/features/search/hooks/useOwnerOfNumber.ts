import { useEffect, useEffectEvent } from 'react';
import { getCorrectPhone, isWholePhone } from '@/core/utils/phone';
import { useSearchFriend } from '@/features/friends/hooks/useSearchFriend';

/** Looks the text up as soon as it reads as a whole number. */
export function useOwnerOfNumber(textSearch: string) {
  const { friend, searchFriends, setFriend } = useSearchFriend();
  const look = useEffectEvent((text: string) => {
    const phone = getCorrectPhone(undefined, text);
    // Nobody stands under another's number while the answer is awaited.
    setFriend(undefined);
    if (isWholePhone(phone)) void searchFriends(phone);
  });
  useEffect(() => look(textSearch), [textSearch]);
  return friend;
}
