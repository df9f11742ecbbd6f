/*
 * Ties the review actions to calls of the client API, as one list of watchers. A review that is
 * written or edited goes through steps: prepare uploads the chosen pictures and puts them into the
 * request, call sends what sentReview leaves of it, and done turns the answer into slice actions.
 * The lists and the deletion need no preparation. Actions wrapped in newestOnly give way to a
 * newer one, while those under worker run side by side.
 */
import { brokenFailure, unlessGone } from '@/core/network/failure';
import { clientApis } from '@/core/network/services/laterRegistry';
import { uploadApi } from '@/core/network/services/registry';
import { handleUpdateMediaFile } from '@/core/network/upload/mergeUploads';
import { FileSource } from '@/core/network/upload/vocabulary';
import type { Watcher } from '@/core/store/watchers';
import { worker } from '@/core/store/worker';
import { removeAllUnDefineFields } from '@/core/utils/objects';
import {
  deleteBusinessListReviewSuccess,
  updateBusinessListReviewSuccess,
} from '@/features/shops/business/data/businessSlice';
import { clientReviewSuccess } from '../clientSlice';
import * as actions from '../shoppingActions';
import { newestOnly } from './newestOnly';

const PAGE_SIZE = 20;

/**
 * Taken from the action creator's own parameter, so that a change of the payload reaches
 * sentReview through the type checker.
 */
type Review = Parameters<typeof actions.clientCreateBookRateComment>[0]['request'];

/** The form's fields, as they are sent: without its own helpers, and without those that are empty. */
function sentReview({ imagesSelected: _selected, menu_review: _menu, business_review: _business, ...review }: Review) {
  // The spread makes a new object, which matters because the next call removes fields in place:
  // the action's request stays whole. Trimming comes first, so that the removal sees the final
  // text; '  good ' is sent as 'good'.
  const request = { ...review, message: review.message?.trim() };
  removeAllUnDefineFields(request);
  return request;
}

export const watchClientRate: readonly Watcher[] = [
  newestOnly(actions.fetchClientBookNotRatedYetList, {
    call: ({ page }) => clientApis.fetchClientBookNotRatedYetList({ page_number: page, page_count: PAGE_SIZE }),
  }),
  newestOnly(actions.fetchClientBookRatedList, {
    call: ({ page }) => clientApis.fetchClientBookRatedList({ page_number: page, page_count: PAGE_SIZE }),
  }),
  // A newer review of another visit doesn't cancel one whose pictures are still on their way.
  worker(actions.clientCreateBookRateComment, {
    async prepare({ request, callback }) {
      const { imagesSelected = [] } = request;
      if (imagesSelected.length === 0) return { request, callback };
      // The upload has to end before the request is returned, since its result becomes the images
      // field.
      const images = await uploadApi.uploadFiles(imagesSelected, FileSource.DEFAULT);
      return { request: { ...request, images }, callback };
    },
    call: ({ request }) => clientApis.createBookRateComment(sentReview(request)),
    done: review => clientReviewSuccess(review),
  }),
  newestOnly(actions.clientUpdateBookRateComment, {
    async prepare({ request, callback }) {
      const { imagesSelected: media = [] } = request;
      // With nothing chosen, an empty list is meant, so this case returns before the check below,
      // which refuses an empty list that is left after an upload.
      if (media.length === 0) return { request: { ...request, images: [] }, callback };
      // handleUpdateMediaFile writes its result into the object that it is given, hence a copy.
      const edited = { ...request };
      // If a picture can't be uploaded, nothing is sent: it would vanish from the review without a word.
      await handleUpdateMediaFile({ media, request: edited, hasUpdateAvatar: true });
      // Nor if none of the chosen ones is known: an empty list removes them all.
      if (edited.images?.length === 0) throw brokenFailure('unreadable');
      return { request: edited, callback };
    },
    call: ({ request }) => clientApis.updateBookRateComment(sentReview(request)),
    // Updates compete under the review's id as text, so 7 and '7' are one key.
    latestOf: ({ request }) => String(request.review_id),
    // The id is taken out for the client slice and put back for the business list. An answer
    // without an id leaves that list alone.
    done: ({ review_id, ...review }) => [
      clientReviewSuccess(review),
      ...(review_id ? [updateBusinessListReviewSuccess({ review_id, response: { ...review, review_id } })] : []),
    ],
  }),
  newestOnly(actions.clientDeleteBookRateComment, {
    call: ({ review_id }) => unlessGone(clientApis.deleteBookRateComment({ review_id })),
    accepted: ({ review_id }) => deleteBusinessListReviewSuccess({ review_id }),
    callbackFirst: 'onSuccess',
  }),
  worker(actions.fetchClientBusinessRateList, {
    call: ({ request }) => clientApis.fetchClientBusinessRateList(request),
  }),
  newestOnly(actions.fetchClientProductRateList, {
    call: ({ request }) => clientApis.fetchClientProductRateList(request),
  }),
];
