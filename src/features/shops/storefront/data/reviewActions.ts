/*
 * Lets a person like a review, and lets its author edit or delete it. Both requests show the
 * loading indicator, dispatch an action with a callback, and hide the indicator on either outcome.
 * Success goes out as an emitter event, so whoever listens can update without being known here;
 * failure only shows a message. Deletion runs from the action sheet through a confirmation to the
 * request.
 */
import i18n from '@/core/i18n/i18n';
import { asFailure } from '@/core/network/failure';
import { store } from '@/core/store/store';
import { openActionSheet } from '@/core/ui/modals/modalRegistry';
import { myEmitter } from '@/core/utils/emitter';
import { hideLoading, showAlertDialog, showError, showLoading, showSuccess, showToast } from '@/core/utils/feedback';
import {
  clientDeleteBookRateComment,
  clientLikeNewFeed,
  clientUnLikeNewFeed,
} from '@/features/shops/commerce/data/shoppingActions';
import { withMyLike, type ReviewItem } from '../functions/reviews';

export const ACTION_EDIT_REVIEW = 'EDIT_REVIEW';
export const ACTION_DELETE_REVIEW = 'DELETE_REVIEW';

/**
 * Adds two events to the emitter's payload types, so that the calls of emit below are checked.
 * ACTION_EDIT_REVIEW carries only deletions, as the type of its key says.
 */
declare module '@/core/utils/emitter' {
  interface EventPayloads {
    /** The review as it is now, after a like. */
    ACTION_POST_FEED: { item: ReviewItem };
    /** The review is gone. */
    ACTION_EDIT_REVIEW: { item: ReviewItem; key: typeof ACTION_DELETE_REVIEW };
  }
}

/** The list that holds the review hears of its new likes, and shows them. */
export function likeReview(item: ReviewItem, isLiked: boolean): void {
  const callback = {
    onSuccess() {
      hideLoading();
      // The new state is worked out from the given item and not fetched: 2 likes become 3 for a
      // like, or 1 when it is taken back. The item must therefore be the review from before the
      // tap.
      myEmitter.emit('ACTION_POST_FEED', { item: withMyLike(item, isLiked) });
    },
    onFailure(error: unknown) {
      hideLoading();
      showToast({ type: 'error', title: asFailure(error).message });
    },
  };
  showLoading();
  store.dispatch((isLiked ? clientLikeNewFeed : clientUnLikeNewFeed)({ review_id: item.id, callback }));
}

function deleteReview(item: ReviewItem): void {
  const callback = {
    onSuccess() {
      hideLoading();
      showSuccess(i18n.t('msg_client_book_rate_delete_success'));
      myEmitter.emit('ACTION_EDIT_REVIEW', { item, key: ACTION_DELETE_REVIEW });
    },
    onFailure(error: unknown) {
      hideLoading();
      showError(asFailure(error).message);
    },
  };
  showLoading();
  store.dispatch(clientDeleteBookRateComment({ review_id: item.id, callback }));
}

const confirmDeletion = (item: ReviewItem) =>
  showAlertDialog({
    message: i18n.t('title_delete_review_confirm'),
    buttons: [
      { text: i18n.t('btn_delete_review_cancel'), style: 'cancel' },
      { text: i18n.t('btn_delete_review_ok'), style: 'default', onPress: () => deleteReview(item) },
    ],
  });

/** What authors can do with their own review. */
export const showModalActionReview = (item: ReviewItem, onEdit: () => void) =>
  openActionSheet({
    title: i18n.t('title_modal_review_choose_action'),
    datas: [
      { id: ACTION_EDIT_REVIEW, name: i18n.t('title_modal_review_edit') },
      { id: ACTION_DELETE_REVIEW, name: i18n.t('title_modal_review_delete') },
    ],
    buttonName: i18n.t('btn_modal_review_close'),
    // The choice can be missing, and then neither branch runs. Editing is left to the caller,
    // while deletion asks once more first.
    onPress(choice) {
      if (choice?.id === ACTION_EDIT_REVIEW) onEdit();
      if (choice?.id === ACTION_DELETE_REVIEW) confirmDeletion(item);
    },
  });
