/*
 * Loads and edits the menu of a business: its groups, items, utilities and options. Payloads go
 * from `prepare`, where pictures are uploaded, to `call`, and then either the answer (`done`) or
 * the payload itself (`accepted`) updates the slice. `isUtility` in the payload decides whether an
 * item's change goes to the utilities or to the grouped items. Creating and duplicating use
 * `worker`, so repeated requests don't cancel one another, while the rest use `latestWorker`. The
 * rows that read or change data are tagged 'menu' or 'menu options', which keeps the two kinds
 * apart.
 */
import { unlessGone } from '@/core/network/failure';
import { businessApis } from '@/core/network/services/laterRegistry';
import type { Watcher } from '@/core/store/watchers';
import { worker } from '@/core/store/worker';
import * as actions from '../businessActions';
import {
  addGroupMenuSuccess,
  addMenuItemSuccess,
  addMenuListSuccess,
  changeOrderGroupSuccess,
  changeStatusMenuItemSuccess,
  changeStatusMenuUtilitySuccess,
  createMenuOptionSuccess,
  deleteGroupMenuSuccess,
  deleteMenuItemSuccess,
  deleteMenuOptionSuccess,
  deleteMenuUtilitySuccess,
  duplicateMenuOptionSuccess,
  fetchAllGroupMenuSuccess,
  fetchMenuOptionsSuccess,
  updateGroupMenuSuccess,
  updateMenuItemSuccess,
  updateMenuOptionSuccess,
  updateMenuUtilitySuccess,
} from '../businessSlice';
import { createMenuGroupOnce, createMenuItemOnce, createMenuOptionOnce } from '../createNamedOnce';
import { uploadSelected } from '../pictures';
import { latestWorker } from './latestWorker';

/** There is one menu for whichever business is managed, so only the newest question about it may fill it. */
const menu = () => 'menu';

export const watchAdminMenu: readonly Watcher[] = [
  worker(actions.createGroupMenu, {
    changes: 'menu',
    call: ({ request }) => createMenuGroupOnce(request),
    done: (response, { request: { business_id } }) => addGroupMenuSuccess({ response, business_id }),
  }),
  latestWorker(actions.updateGroupMenu, {
    changes: 'menu',
    // `business_id` is held back from the server but stays in the payload, where `done` reads it
    // to find the business in the store.
    call: ({ request: { business_id: _businessId, ...request } }) => businessApis.menuGroupUpdate(request),
    done: (response, { request: { business_id } }) => updateGroupMenuSuccess({ response, business_id }),
  }),
  latestWorker(actions.fetchGroupMenuDetail, {
    call: ({ request: { business_id: _businessId, ...request } }) => businessApis.fetchMenuGroupDetail(request),
    // A fetched group is stored by the same action as an edited one, so both replace the group in
    // the same way.
    done: (response, { request: { business_id } }) => updateGroupMenuSuccess({ response, business_id }),
    callbackFirst: 'onSuccess',
  }),
  worker(actions.createMenuItem, {
    changes: 'menu',
    async prepare({ request: { imagesSelected, ...request }, ...payload }) {
      // A copied item's pictures are stored, too, and belong to the other item.
      const selected = imagesSelected?.map(({ id: _id, url: _url, ...picture }) => picture);
      // With nothing selected, `images` is undefined and the field carries no list, whereas an
      // update sends `[]`.
      const images = selected?.length ? await uploadSelected(selected) : undefined;
      // An avatar that was chosen wins, then the first upload, then an empty string: `''` with
      // uploads `[{ url: 'u' }]` gives `'u'`, and without uploads it stays `''`.
      return { ...payload, request: { ...request, images, avatar: request.avatar || images?.[0]?.url || '' } };
    },
    call: ({ request }) => createMenuItemOnce(request),
    // A new utility goes through the same action as a changed one; there is a separate action for
    // adding just for ordinary items.
    done: (response, { isUtility, request: { business_id: businessId } }) =>
      isUtility ? updateMenuUtilitySuccess({ response, businessId }) : addMenuItemSuccess({ response, businessId }),
  }),
  latestWorker(actions.updateMenuItem, {
    changes: 'menu',
    // `ignoreHandleImage` is an instruction to this step and is left out of the returned payload.
    // When it is set, `images` is sent exactly as the request had it.
    async prepare({ request: { imagesSelected, ...request }, ignoreHandleImage, ...payload }) {
      const sent = { ...request };
      if (!ignoreHandleImage) {
        // The upload needs a filled selection and a `request.images` list, which may be empty. In
        // the remaining cases `images` becomes `[]`.
        const hasPictures = request.images && imagesSelected?.length;
        sent.images = hasPictures ? await uploadSelected(imagesSelected, request.images) : [];
      }
      // Has to follow the picture step, because it reads the list just built. An empty avatar
      // takes the first picture's address, or stays `''` if there is none; an undefined avatar is
      // left alone, so the request doesn't mention a change to it.
      if (sent.avatar === '') sent.avatar = (sent.images as { url?: string }[] | undefined)?.[0]?.url ?? '';
      return { ...payload, request: sent };
    },
    // As with groups, the business id serves the store and isn't part of the change that is sent.
    call: ({ request: { business_id: _businessId, ...change } }) => businessApis.updateMenuItem(change),
    done: (response, { isUtility, request: { business_id: businessId } }) =>
      isUtility ? updateMenuUtilitySuccess({ response, businessId }) : updateMenuItemSuccess({ response, businessId }),
  }),
  latestWorker(actions.deleteMenuItem, {
    changes: 'menu',
    // A falsy `category_id` is removed as a key instead of being sent empty. `accepted` still gets
    // it from the payload.
    call: ({ request: { category_id, ...request } }) =>
      unlessGone(businessApis.deleteMenuItem(category_id ? { ...request, category_id } : request)),
    // A utility is removed by its own id and the business, while an ordinary item also needs its
    // category.
    accepted: ({ isUtility, businessId, request: { menu_item_id, category_id } }) =>
      isUtility
        ? deleteMenuUtilitySuccess({ menu_item_id, businessId })
        : deleteMenuItemSuccess({ menu_item_id, category_id, businessId }),
  }),
  latestWorker(actions.fetchMenuItemDetail, {
    call: ({ request }) => businessApis.fetchMenuItemDetail(request),
    // The detail answer refreshes the stored item through the same actions as an edit. Here
    // `businessId` lies beside the request, not inside it.
    done: (response, { isUtility, businessId }) =>
      isUtility ? updateMenuUtilitySuccess({ response, businessId }) : updateMenuItemSuccess({ response, businessId }),
    callbackFirst: 'onSuccess',
    skipsOnStart: true,
  }),
  latestWorker(actions.changeStatusMenuItem, {
    changes: 'menu',
    call: ({ request }) => businessApis.changeStatusMenuItem(request),
    // The new status is copied from the request, not from the answer, so the store shows what was
    // asked for once the server has accepted it.
    accepted: ({ isUtility, businessId, request: { menu_item_id, is_active, category_id } }) =>
      isUtility
        ? changeStatusMenuUtilitySuccess({ businessId, menu_item_id, is_active })
        : changeStatusMenuItemSuccess({ category_id, menu_item_id, is_active }),
  }),
  latestWorker(actions.fetchCategoriesBusiness, {
    call: ({ request }) => businessApis.fetchCategoriesBusiness(request),
    skipsOnStart: true,
  }),
  latestWorker(actions.fetchMenuItemCategory, {
    reads: 'menu',
    call: ({ request }) => businessApis.fetchMenuItemCategory(request),
    // The answer is stored together with the business it was requested for, which the payload
    // still knows when the answer arrives.
    done: (response, { request: { business_id } }) => fetchAllGroupMenuSuccess({ business_id, response }),
    newestOf: menu,
  }),
  latestWorker(actions.fetchMenuList, {
    reads: 'menu',
    call: ({ request }) => businessApis.fetchMenuList(request),
    done: (response, { request: { business_id } }) => addMenuListSuccess({ response, business_id }),
    noData: [],
    newestOf: menu,
  }),
  latestWorker(actions.changeOrderMenuGroup, {
    changes: 'menu',
    call: ({ request }) => businessApis.groupMenuChangeOrder(request),
    // The order that was sent becomes the order in the store. `categories` isn't a record field,
    // so a second reordering for the same business cancels one that is still running.
    accepted: ({ request }) => changeOrderGroupSuccess({ groupList: request.categories }),
  }),
  latestWorker(actions.deleteGroupMenu, {
    changes: 'menu',
    call: ({ request }) => unlessGone(businessApis.deleteGroupMenu(request)),
    accepted: ({ request }) => deleteGroupMenuSuccess({ request }),
  }),
];

export const watchFetchMenuOption = latestWorker(actions.fetchMenuOption, {
  reads: 'menu options',
  call: ({ request }) => businessApis.fetchMenuOptions(request),
  done: options => fetchMenuOptionsSuccess(options),
  noData: [],
  // A fixed key of its own: a newer question about options replaces an older one, whichever
  // business it names, without competing with the menu's key.
  newestOf: () => 'options',
});

export const watchCreateMenuOption = worker(actions.createMenuOption, {
  changes: 'menu options',
  // The second of two quick creations doesn't cancel the first, so both new options reach the
  // store.
  call: ({ request }) => createMenuOptionOnce(request),
  done: option => createMenuOptionSuccess(option),
});

export const watchUpdateMenuOption = latestWorker(actions.updateMenuOption, {
  changes: 'menu options',
  call: ({ request }) => businessApis.updateMenuOption(request),
  done: option => updateMenuOptionSuccess(option),
});

export const watchDeleteMenuOption = latestWorker(actions.deleteMenuOption, {
  changes: 'menu options',
  call: ({ request }) => unlessGone(businessApis.deleteMenuOption(request)),
  // The option is removed by its id alone; the slice isn't told the business.
  accepted: ({ request }) => deleteMenuOptionSuccess(request.option_id),
});

/**
 * Duplicating makes something new on the server, so it uses `worker`: copying the same option
 * twice must leave both copies visible.
 */
export const watchDuplicateMenuOption = worker(actions.duplicateMenuOption, {
  changes: 'menu options',
  call: ({ request }) => businessApis.duplicateMenuOption(request),
  done: options => duplicateMenuOptionSuccess(options),
});

/**
 * Suggestions aren't kept in the store: the row has no `done`, and a newer request about the same
 * record cancels the older one.
 */
export const watchFetchSuggestionAvatarMenu = latestWorker(actions.fetchSuggestionAvatarMenu, {
  call: ({ request }) => businessApis.fetchSuggestionAvatarMenu(request),
});
