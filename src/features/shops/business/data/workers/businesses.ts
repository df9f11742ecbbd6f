/*
 * Connects the business actions to the server and the store. A row's `prepare` may replace the
 * payload with one whose pictures and files are uploaded, `call` picks the fields to send, and
 * `done`, `accepted` and `failed` turn the outcome into slice actions. Creation runs on `worker`;
 * the other rows use `latestWorker`, so a newer request about the same record cancels the older
 * one. Answers that hold a whole business mostly pass through `storeBusiness`, which keeps the
 * business slice and the wallet's currency list in step.
 */
import type { BusinessModel } from '@/core/network/answers/business';
import { asFailure, unlessGone } from '@/core/network/failure';
import { businessApis } from '@/core/network/services/laterRegistry';
import { mapApi } from '@/core/network/services/registry';
import { handleUpdateMediaFile } from '@/core/network/upload/mergeUploads';
import { updateBusinessCurrencyList } from '@/core/store/walletSlice';
import type { Watcher } from '@/core/store/watchers';
import { worker } from '@/core/store/worker';
import { formatDateDefaultServer } from '@/core/utils/dates';
import { showError } from '@/core/utils/feedback';
import { getPhotoUrl } from '@/core/utils/files/mediaUrls';
import { getFileName } from '@/core/utils/files/paths';
import { DEFAULT_PAGE_NUMBER } from '@/core/utils/globalVariable';
import * as actions from '../businessActions';
import {
  createBusinessError,
  createBusinessSuccess,
  deleteBusinessSuccess,
  fetchBusinessCategoriesSuccess,
  fetchBusinessDetailSuccess,
  getAllBusinessError,
  getAllBusinessSuccess,
  updateBusinessQrSuccess,
  updateBusinessSettingSuccess,
  updateFranchiseSetting,
} from '../businessSlice';
import { setLastFetchBusinessCategories } from '../categoryFetches';
import { uploadNew, uploadSelected } from '../pictures';
import { latestWorker } from './latestWorker';

type EditedBusiness = ReturnType<typeof actions.updateBusiness>['payload']['request'];

/**
 * Acts as an allow-list for `createBusiness`: a request field that isn't named here is dropped
 * without an error, so a new form field has to be added here as well.
 */
const NEW_BUSINESS_FIELDS = [
  'name',
  'phone',
  'tax_code',
  'address',
  'zip_code',
  'business_areas',
  'attachment_files',
  'tax_code_file',
  'number_of_products',
  'bank_account_number',
  'bank_name',
  'account_holder',
  'dynamic_link',
  'queue_link',
  'is_applying_license',
  'currency',
  'parent_business_id',
  'type',
];

/**
 * Returns two actions because the currency list lives in the wallet slice. That slice takes a
 * list, so a single business is wrapped in one.
 */
const storeBusiness = (business: BusinessModel) => [
  fetchBusinessDetailSuccess(business),
  updateBusinessCurrencyList({ businessList: [business] }),
];

/**
 * Gives the avatar to send: the stored one when nothing was picked, otherwise the address of the
 * fresh upload. The result can be undefined, which `withUploadedFiles` checks for.
 */
async function uploadAvatar({ avatarLocal, avatar }: EditedBusiness) {
  if (!avatarLocal) return avatar;
  const { cropUri, uri, name, type } = avatarLocal;
  // The cropped picture is preferred for the upload, while a missing name is derived from the
  // original `uri`, even when the crop is what gets sent.
  const file = { uri: cropUri || uri, name: name || getFileName(uri), type };
  const [stored] = await uploadNew([file]);
  return getPhotoUrl(stored?.url);
}

/**
 * Builds the request in a copy, `sent`, which the upload helper receives as `request`. The
 * helper's return value is ignored, so its outcome has to arrive through that object. The uploads
 * are awaited one after another, and a failing one stops those after it.
 */
async function withUploadedFiles({ request, ...payload }: ReturnType<typeof actions.updateBusiness>['payload']) {
  // `avatarLocal` and `imagesSelected` describe files on the device, so they are taken out before
  // the rest is copied into the request.
  const { avatarLocal: _avatar, imagesSelected, ...edited } = request;
  const avatar = await uploadAvatar(request);
  // Undefined adds nothing, so whatever `edited` holds for `avatar` stands. An empty string passes
  // the test and is sent.
  const sent = { ...edited, ...(avatar !== undefined && { avatar }) };
  for (const mediasKey of ['attachment_files', 'tax_code_file'] as const) {
    const media = request[mediasKey];
    // An empty list skips the upload but stays in `sent` as the spread copied it, so `[]` still
    // goes to the server.
    if (media?.length) await handleUpdateMediaFile({ media, request: sent, mediasKey });
  }
  // Three cases: undefined means the pictures weren't touched, so `images` is left out; a filled
  // selection is uploaded; an empty one sends `[]`, which is different from leaving the field out.
  if (imagesSelected === undefined) delete sent.images;
  else if (imagesSelected?.length) await handleUpdateMediaFile({ media: imagesSelected, request: sent });
  else sent.images = [];
  return { ...payload, request: sent };
}

export const watchAdminBusinesses: readonly Watcher[] = [
  worker(actions.createBusiness, {
    changes: 'businesses',
    async prepare({ request, ...payload }) {
      const { attachment_files, tax_code_file } = request;
      const sent = { ...request };
      // An empty list becomes undefined here, not `[]`, unlike in an update.
      sent.attachment_files = attachment_files?.length ? await uploadSelected(attachment_files) : undefined;
      sent.tax_code_file = tax_code_file?.length ? await uploadSelected(tax_code_file) : undefined;
      return { ...payload, request: sent };
    },
    // Fields that the form left out still get a key: `{ name: 'A', extra: 1 }` becomes `{ name:
    // 'A', phone: undefined, … }` without `extra`.
    call: ({ request }) =>
      businessApis.createBusiness(Object.fromEntries(NEW_BUSINESS_FIELDS.map(field => [field, request[field]]))),
    done: business => createBusinessSuccess(business),
    failed: error => createBusinessError(asFailure(error).message),
    callbackFirst: 'onFailure',
  }),
  latestWorker(actions.getMyBusiness, {
    reads: 'businesses',
    call: ({ pageNumber, pageCount }) => businessApis.getMyBusiness({ page_number: pageNumber, page_count: pageCount }),
    // `isRefresh` is true for the first page, and the slice gets it along with the list. The page
    // isn't among the record fields, so a request for page 2 cancels one for page 1 that is still
    // running.
    done: ({ businesses }, { pageNumber }) => [
      getAllBusinessSuccess({ myBusinessList: businesses, isRefresh: pageNumber === DEFAULT_PAGE_NUMBER }),
      updateBusinessCurrencyList({ businessList: businesses }),
    ],
    failed: error => getAllBusinessError(asFailure(error).message),
  }),
  latestWorker(actions.getBusinessDetail, {
    call: ({ businessId }) => businessApis.getBusinessDetail({ business_id: businessId }),
    // The franchise setting comes with the detail answer but is kept by its own action, under the
    // id from the answer.
    done: business => [
      ...storeBusiness(business),
      updateFranchiseSetting([{ businessId: business.id, setting: business.franchise_brand_setting }]),
    ],
    hasOverlay: ({ hasOverlay }) => hasOverlay,
  }),
  latestWorker(actions.runBusiness, {
    changes: 'businesses',
    call: ({ businessId }) => businessApis.runBusiness({ business_id: businessId }),
    done: storeBusiness,
    skipsOnStart: true,
  }),
  latestWorker(actions.deleteBusiness, {
    changes: 'businesses',
    call: ({ businessId }) => unlessGone(businessApis.deleteBusiness({ business_id: businessId })),
    // Reads the payload alone, so removing the business from the store needs nothing from the
    // answer.
    accepted: ({ businessId }) => deleteBusinessSuccess({ business_id: businessId }),
    callbackFirst: 'onSuccess',
    skipsOnStart: true,
  }),
  latestWorker(actions.sendDeleteBusinessFeedback, {
    call: ({ business_id, delete_reason_type, delete_reason }) =>
      businessApis.sendDeleteBusinessFeedback({ business_id, delete_reason_type, delete_reason }),
    skipsOnStart: true,
  }),
  latestWorker(actions.fetchRefuseBusiness, {
    call: ({ businessId }) => businessApis.fetchRefuseBusiness({ business_id: businessId }),
    skipsOnStart: true,
  }),
  latestWorker(actions.updateBusiness, {
    changes: 'businesses',
    prepare: withUploadedFiles,
    // `request` is the one that `withUploadedFiles` returned, with uploaded files in place of
    // local ones.
    call: ({ request }) => businessApis.updateBusiness(request),
    done: storeBusiness,
    hasOverlay: true,
    skipsOnStart: true,
  }),
  latestWorker(actions.updateFileBusiness, {
    // An empty list is sent, too: without it, the last file could never be removed.
    prepare: async ({ filesAttach, images, ...payload }) => ({
      ...payload,
      filesAttach: filesAttach && (await uploadSelected(filesAttach, images)),
    }),
    // `[]` is truthy and so went through `uploadSelected`, while an undefined `filesAttach`
    // arrives here unchanged. `images` served that upload and isn't sent itself.
    call: ({ businessId, filesAttach }) =>
      businessApis.updateBusiness({ business_id: businessId, attachment_files: filesAttach }),
    done: storeBusiness,
  }),
];

export const watchAdminStatistic = latestWorker(actions.fetchAdminStatistic, {
  // A date that isn't set skips the formatting and is passed on as it is. The row has no `done`,
  // so the figures aren't put in the store here.
  call: ({ business_id, fromDate, toDate }) =>
    businessApis.fetchStatistic({
      business_id,
      from_date: fromDate && formatDateDefaultServer(fromDate),
      to_date: toDate && formatDateDefaultServer(toDate),
    }),
});

export const watchUpdateBusinessSetting = latestWorker(actions.updateBusinessSetting, {
  call: ({ request }) => businessApis.updateBusinessSetting(request),
  done: (response, { request }) => updateBusinessSettingSuccess({ response, businessId: request.business_id }),
  // A failure is shown to the person and isn't recorded in the business slice.
  failed: error => showError(asFailure(error).message),
  hasOverlay: true,
});

export const watchLinkBusinessQr = latestWorker(actions.linkBusinessQr, {
  call: ({ request }) => businessApis.linkBusinessQrCode(request),
  tells: () => ({}),
  // An answer without a link yields no action, so the link in the store isn't overwritten with an
  // empty one.
  done: ({ dynamic_link }, { request }) =>
    dynamic_link ? updateBusinessQrSuccess({ dynamicLink: dynamic_link, businessId: request.business_id }) : undefined,
});

/** The names of the categories are in the person's language. */
export const watchFetchBusinessCategories = latestWorker(actions.fetchBusinessCategories, {
  call: () => mapApi.fetchBusinessCategories(),
  done({ business_areas }) {
    // The time is noted when an answer has arrived, so a failed request doesn't count as a fetch.
    setLastFetchBusinessCategories(new Date());
    return fetchBusinessCategoriesSuccess(business_areas);
  },
});
