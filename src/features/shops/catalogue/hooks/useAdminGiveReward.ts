/*
 * Sends a chosen reward to the server for one customer's stamp card and tells the rest of the app
 * when it has worked. The reward comes either from the list screen that onGiveReward opens or
 * straight from a caller of handleGiveRewardToCustomer. Success shows an alert, emits
 * UPDATE_REWARD_STAMP and may go back, while failure shows only the message.
 */
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack } from '@/core/navigation/navigation';
import { asFailure } from '@/core/network/failure';
import { businessApis } from '@/core/network/services/laterRegistry';
import { MyAlertIconType } from '@/core/ui/modals/alertOptions';
import { showFormError } from '@/core/utils/actions/underOverlay';
import { myEmitter } from '@/core/utils/emitter';
import { hideLoading, showLoading, showMyAlert } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { RewardListViewType } from '@/features/shops/business/constants/stamps';
import { openShopScreen } from '@/features/shops/business/data/shopScreens';

declare module '@/core/utils/emitter' {
  // Merges into the emitter's own interface, so emit and addListener know the payload of this
  // event.
  interface EventPayloads {
    /** A customer has got a reward for a stamp card. */
    UPDATE_REWARD_STAMP: { data: unknown };
  }
}

/** Lets an owner choose a reward and give it to the customer whose card this is. */
export function useAdminGiveReward(businessId = '', stamp_id = '', uid = '', goBackOnSuccess = false) {
  const { t } = useTranslation();

  async function handleGiveRewardToCustomer(reward: { id: string }) {
    // Must be taken before the await: it is asked afterwards whether the answer still belongs to
    // the same user. If not, neither success nor failure is shown.
    const isSameUser = latest();
    showLoading();
    try {
      const data = await businessApis.giveRewardToCustomer({ stamp_id, reward_ids: [reward.id], uid });
      if (!isSameUser()) return;
      showMyAlert({
        iconType: MyAlertIconType.SUCCESS,
        title: t('msg_admin_give_rewards_success'),
        buttons: [],
        options: { autoHide: true, delayTimeHide: 2000 },
      });
      myEmitter.emit('UPDATE_REWARD_STAMP', { data });
      if (goBackOnSuccess) goBack();
    } catch (error) {
      if (isSameUser()) showFormError(asFailure(error).message);
    } finally {
      // Also runs after the early return, so the loading cover does not stay up.
      hideLoading();
    }
  }

  const onGiveReward = () =>
    openShopScreen('ADMIN_REWARD_LIST_SCREEN', {
      businessId,
      viewType: RewardListViewType.SELECTABLE,
      onRewardSelected: handleGiveRewardToCustomer,
      forcedSelect: true,
      needFilterActive: true,
    });

  return { onGiveReward, handleGiveRewardToCustomer };
}
