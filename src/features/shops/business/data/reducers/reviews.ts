import type { PayloadAction } from '@reduxjs/toolkit';
import type { ReviewModel, StarCount } from '@/core/network/answers/reviews';
import { DEFAULT_PAGE_NUMBER } from '@/core/utils/globalVariable';
import { removeAllUnDefineFields } from '@/core/utils/objects';
import type { BusinessState } from '../businessReducer';
import { changeEntry, isSameId, withPage } from './lists';

interface ReviewPage {
  page?: number;
  reviews: ReviewModel[];
  stars?: StarCount[] | null;
  total?: number | null;
}

/** Counts a review with these stars in, or with -1 out. */
function count(
  stars: BusinessState['numberStarRated']['number_of_reviews_by_star'],
  star_number: ReviewModel['star_number'],
  change: number,
) {
  for (const entry of stars ?? []) {
    if (isSameId(entry.star, star_number)) entry.number_of_reviews = (entry.number_of_reviews ?? 0) + change;
  }
}

/** The customers' reviews: those that wait for the owner's reply, and those that have one. */
export const reviews = {
  fetchAdminUnRatingList(state: BusinessState, { payload }: PayloadAction<ReviewPage>) {
    const { page, reviews, stars, total } = payload;
    Object.assign(state.numberStarUnRate, { number_of_reviews_by_star: stars, total });
    state.clientUnRateList = withPage(state.clientUnRateList, reviews, page === DEFAULT_PAGE_NUMBER);
  },

  fetchAdminRatedList(state: BusinessState, { payload }: PayloadAction<ReviewPage>) {
    const { page, reviews, stars, total } = payload;
    Object.assign(state.numberStarRated, { number_of_reviews_by_star: stars, total });
    state.adminRatedList = withPage(state.adminRatedList, reviews, page === DEFAULT_PAGE_NUMBER);
  },

  /** The review moves from the unanswered ones to the answered ones. */
  adminReplyRatingSuccess(state: BusinessState, { payload: { response } }: PayloadAction<{ response: ReviewModel }>) {
    const { numberStarUnRate: unanswered, numberStarRated: answered } = state;
    state.clientUnRateList = state.clientUnRateList.filter(({ id }) => !isSameId(id, response.id));
    state.adminRatedList.unshift(response);
    unanswered.total = Math.max((unanswered.total ?? 0) - 1, 0);
    answered.total = (answered.total ?? 0) + 1;
    count(unanswered.number_of_reviews_by_star, response.star_number, -1);
    count(answered.number_of_reviews_by_star, response.star_number, 1);
  },

  /** The reply was written on the customer's page, where the review stays in its list. */
  adminReplyRatingCustomerSuccess(
    { clientUnRateList }: BusinessState,
    { payload: { response } }: PayloadAction<{ response: ReviewModel }>,
  ) {
    const { id, can_reply, reply_message } = response;
    changeEntry(clientUnRateList, id, { can_reply, reply_message });
  },

  updateBusinessListReviewSuccess(
    { clientUnRateList, adminRatedList }: BusinessState,
    {
      payload: { review_id, response },
    }: PayloadAction<{ review_id?: string; response: Partial<ReviewModel> & { review_id?: string } }>,
  ) {
    if (!review_id) return;
    const { star_number, images, message } = response;
    const change = { star_number, images, message };
    // What a sparse answer doesn't name stays.
    removeAllUnDefineFields(change);
    const isEdited = ({ id }: ReviewModel) => id === response.review_id;
    const edited = clientUnRateList.find(isEdited) ?? adminRatedList.find(isEdited);
    Object.assign(edited ?? {}, change);
  },

  deleteBusinessListReviewSuccess(
    state: BusinessState,
    { payload: { review_id } }: PayloadAction<{ review_id?: string }>,
  ) {
    if (!review_id) return;
    const isKept = ({ id }: ReviewModel) => id !== review_id;
    state.clientUnRateList = state.clientUnRateList.filter(isKept);
    state.adminRatedList = state.adminRatedList.filter(isKept);
  },
};
