/*
 * Reads from the store whether a business is followed and offers a press that reverses it. The
 * press passes the sign-in check and dispatches one of two actions with a callback, which hides
 * the loading sign and, on success, tells the caller and has the followed brands fetched again.
 */
import { useTranslation } from '@/core/i18n/useTranslation';
import type { BusinessModel } from '@/core/network/answers/business';
import { asFailure } from '@/core/network/failure';
import { useAppDispatch, useAppSelector } from '@/core/store/store';
import { useActionCheckAuth } from '@/core/store/useAuth';
import { showFormError } from '@/core/utils/actions/underOverlay';
import { hideLoading, showLoading, showSuccess } from '@/core/utils/feedback';
import { isFollowedSelector } from '../data/clientSlice';
import { favoriteBusiness, unFavoriteBusiness } from '../data/shoppingActions';
import { useFollowingFranchiseBusinessList } from './useFranchises';

/** Whether the person follows a business, and how to change it. It changes once the server has agreed. */
export function useClientBusinessFollow(
  business?: BusinessModel,
  onFollowChanged?: (businessId: string, isFollowing: boolean) => void,
) {
  const { t } = useTranslation();
  const dispatch = useAppDispatch();
  const whenSignedIn = useActionCheckAuth();
  const { fetchFollowingFranchiseBusinessList } = useFollowingFranchiseBusinessList();
  // Hooks can't be skipped, so the selector runs without a business too, and the second half then
  // makes the result false.
  const isFollowing = useAppSelector(isFollowedSelector(business?.id)) && !!business;

  function change(changed: BusinessModel) {
    const callback = {
      onStart: showLoading,
      onSuccess() {
        hideLoading();
        // isFollowing is the value from the render of the press, even if the store has changed
        // since. Its negation is therefore the new state: from false, the caller hears true and
        // the success message appears.
        onFollowChanged?.(changed.id, !isFollowing);
        if (!isFollowing) showSuccess(t('msg_follow_business_success'));
        void fetchFollowingFranchiseBusinessList();
      },
      onFailure(error: unknown) {
        hideLoading();
        showFormError(asFailure(error).message);
      },
    };
    dispatch((isFollowing ? unFavoriteBusiness : favoriteBusiness)({ business: changed, callback }));
  }

  // Without a business, a press does nothing.
  return { isFollowing, onFollowChange: () => business && whenSignedIn(() => change(business)) };
}
