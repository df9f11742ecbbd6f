import { useWatchedEffect } from '@/core/utils/hooks/useWatchedEffect';
import { getCorrectPhone, isWholePhone } from '@/core/utils/phone';
import { useSearchFriend } from '@/features/friends/hooks/useSearchFriend';

/** Looks the text up as soon as it reads as a whole number. */
export function useOwnerOfNumber(textSearch: string) {
  const { friend, searchFriends, setFriend } = useSearchFriend();
  useWatchedEffect(() => {
    const phone = getCorrectPhone(undefined, textSearch);
    // Nobody stands under another's number while the answer is awaited.
    setFriend(undefined);
    if (isWholePhone(phone)) void searchFriends(phone);
  }, [textSearch]);
  return friend;
}
