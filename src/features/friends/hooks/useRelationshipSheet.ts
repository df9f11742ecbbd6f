import i18n from '@/core/i18n/i18n';
import { openActionSheet } from '@/core/ui/modals/modalRegistry';
import { MyModalType } from '@/core/ui/modals/sheetSelection';
import { relationOrder } from '@/features/people/data/storeProfiles';
import { relationshipOption } from '../components/relationshipOption';
import { changeLabels } from '../data/changeFriendship';
import { SocialStoreImpl } from '../data/databaseSocialStore';
import { getLabels, getUserId, type RowPerson } from '../functions/rowPerson';

type Label = (typeof relationshipOption)[number];

/**
 * Has the person choose a friend's labels, or none. They show at once, or else `onAnswered` brings
 * what the server has after the request, also after a failed one.
 */
export function useRelationshipSheet(onAnswered?: () => unknown) {
  return (friend: RowPerson) => {
    const labels = getLabels(friend);
    const label = (chosen: readonly Label[]) => {
      const relationship = chosen.map(({ id }) => id).join('_');
      const answer = changeLabels({ uid: getUserId(friend), before: labels, chosen: relationship });
      if (onAnswered) return void answer.then(onAnswered);
      const { nickname, created_at } = friend.friendship ?? {};
      const friendship = { ...friend.friendship, nickname, relationship, created_at: created_at as string | undefined };
      relationOrder.noteChange(friend.id);
      void SocialStoreImpl.insertOrUpdateProfiles([{ id: friend.id, friendship }]);
    };
    openActionSheet({
      type: MyModalType.CHECKBOX,
      title: i18n.t('title_profile_relationship_classification'),
      datas: relationshipOption,
      itemsSelected: relationshipOption.filter(({ id }) => labels.includes(id)),
      buttonName: i18n.t('btn_app_select'),
      onSelected: label,
    });
  };
}
