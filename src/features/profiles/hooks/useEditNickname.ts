import i18n from '@/core/i18n/i18n';
import { askForText } from '@/core/ui/modals/askForText';
import { getUserId, type RowPerson } from '@/features/friends/functions/rowPerson';
import { useFriendShipName } from '@/features/friends/hooks/useFriendShipName';

/**
 * Has the person choose what they call a friend. With a `limit`, the letters are counted against it. `onSaved` runs
 * once the server has the new name.
 */
export function useEditNickname(onSaved: () => unknown) {
  const { changeNickName } = useFriendShipName();

  return (friend: RowPerson, limit?: number) =>
    askForText(
      {
        title: i18n.t('title_nick_name_config'),
        text: friend.friendship?.nickname ?? '',
        maxCount: limit,
        isShowCount: !!limit,
        bottomDescription: i18n.t('title_search_friend_vemo_chat_name').format(friend.user?.name ?? ''),
      },
      async nickname => {
        const isSaved = await changeNickName({ uid: getUserId(friend), nickname });
        if (isSaved) onSaved();
        return isSaved;
      },
    );
}
