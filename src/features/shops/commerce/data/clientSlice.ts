/*
 * Keeps what a customer sees and does in shops: followed businesses, marked products, bookings,
 * queue places, vouchers, brand colours and votes. Server answers come in as actions, and the
 * reducers merge them by id, so that overlapping pages and repeated answers do not list an entry
 * twice. Follow and favourite marks found on other lists are folded in through the sync actions.
 * The selectors at the end read the state under the key `client`, although the action types begin
 * with `business`. A login or a leaving person puts everything back to the start state.
 */
import { createSelector, createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { BusinessModel, FollowedBusinessesAnswer, ShopRecord } from '@/core/network/answers/business';
import type { CustomerHomeAnswer, SavedReview, SavedVouchersAnswer } from '@/core/network/answers/customers';
import type { ProductModel } from '@/core/network/answers/products';
import { isPersonLeaving } from '@/core/store/personalData';
import { loginSuccess } from '@/features/account/data/authSlice';
import { keepRecentSearch } from './recentSearch';

type ListedBusiness = NonNullable<FollowedBusinessesAnswer['businesses']>[number];

/** A place in the waiting queue of a business. */
export type QueueEntry = Partial<ShopRecord> & {
  business?: { id?: string | null } | null;
  /**
   * Passed on as it comes. It outlasts the person's own place, because `clientRemoveQueue` keeps
   * it with the business.
   */
  waiting_queue_data?: unknown;
};

/**
 * A group of businesses that share one vote: `updateBusinessVote` finds the group by any of its
 * members and closes it as a whole.
 */
interface VoteEntry {
  business?: { id: string }[];
  voted_business_id?: string;
  can_vote?: boolean;
  is_voted?: boolean;
}

interface ClientState {
  isLoading: boolean;
  errorMessage: string;
  /** As customers see them. */
  business: Record<string, BusinessModel>;
  /** Newest first. */
  recentSearchList: string[];
  homeData: CustomerHomeAnswer;
  /** Those that the person follows. */
  favouriteBusinessList: ListedBusiness[];
  /** Those that the person has marked, on whatever list. */
  favoriteProductIdList: string[];
  /**
   * The records behind the marks, last marked first. They can differ from the ids: `syncFavorite`
   * changes just the ids, and a fetched page just the records. Ask the id list whether a product
   * is marked.
   */
  favoriteProductList: ProductModel[];
  clientBookings: ShopRecord[];
  /**
   * Filled by `saveVoucherSuccess` alone, so it holds what was saved since the last reset; the
   * totals below come from the server and do not move with it.
   */
  savedVoucherIdList: string[];
  numberVoucher: number;
  numberVoucherAboutToExpire: number;
  suggestionProducts: ProductModel[];
  queues: QueueEntry[];
  /** By business: the colours in which its theme differs from the app's. */
  customThemes: Record<string, object>;
  franchiseFollowing: BusinessModel[];
  franchiseIdSelected: string;
  /**
   * Undefined until a list has been fetched, which differs from an empty list.
   */
  businessVoteList: VoteEntry[] | undefined;
}

/**
 * Also what a reset returns, so a field added here is cleared for the next person without further
 * code.
 */
const initialState: ClientState = {
  isLoading: false,
  errorMessage: '',
  business: {},
  recentSearchList: [],
  homeData: {},
  favouriteBusinessList: [],
  favoriteProductIdList: [],
  favoriteProductList: [],
  clientBookings: [],
  savedVoucherIdList: [],
  numberVoucher: 0,
  numberVoucherAboutToExpire: 0,
  suggestionProducts: [],
  queues: [],
  customThemes: {},
  franchiseFollowing: [],
  franchiseIdSelected: '',
  businessVoteList: undefined,
};

type Id = string | number | null | undefined;
/**
 * Ids come as numbers or strings, so 7 and '7' are the same. Two undefined ids also count as
 * equal, while null and undefined do not.
 */
const isSameId = (one: Id, other: Id) => String(one) === String(other);

/** An entry that is already listed keeps its place and its record. */
function withNew<T extends { id: string }>(list: readonly T[], added: readonly T[]): T[] {
  const known = new Set(list.map(({ id }) => id));
  // `add` returns the set, which is truthy, so the filter notes each id while letting it through.
  // Duplicates within `added` fall away too: [a, b] with [a, c, c] gives [a, b, c].
  const fresh = added.filter(({ id }) => !known.has(id) && known.add(id));
  return [...list, ...fresh];
}

/**
 * Pages count from 1. Page 1 replaces the list, even with nothing if it brings no products; later
 * pages are appended.
 */
interface ProductPage {
  page: number;
  products?: ProductModel[] | null;
}

const withPage = (list: ProductModel[], { page, products }: ProductPage) =>
  withNew(page === 1 ? [] : list, products ?? []);

/** Every list of businesses tells which of them are followed. */
function follow(state: ClientState, businesses: readonly ListedBusiness[] | null | undefined): void {
  // `is_following` has three meanings here: false removes the business, true adds it, and a
  // missing value says nothing and leaves the list as it is. Null instead of a list therefore
  // changes nothing.
  const left = new Set(businesses?.filter(({ is_following }) => is_following === false).map(({ id }) => id));
  const kept = state.favouriteBusinessList.filter(({ id }) => !left.has(id));
  const followed = businesses?.filter(({ is_following }) => is_following) ?? [];
  state.favouriteBusinessList = withNew(kept, followed);
}

/**
 * `follow` adds just the entries marked as followed, so records from the person's own list need
 * this mark before they are merged.
 */
const followed = (business: ListedBusiness): ListedBusiness => ({ ...business, is_following: true });

/** The owner's slice bears the same name: the two may not have an action name in common. */
export const clientSlice = createSlice({
  name: 'business',
  initialState,
  reducers: {
    // Sets the given value; it does not flip the current one.
    toggleHomeLoading(state, { payload }: PayloadAction<boolean>) {
      state.isLoading = payload;
    },
    fetchHomeDataSuccess(state, { payload }: PayloadAction<CustomerHomeAnswer | undefined>) {
      if (payload) state.homeData = payload;
    },
    fetchHomeProductSuggestionsSuccess(state, { payload }: PayloadAction<ProductPage>) {
      state.suggestionProducts = withPage(state.suggestionProducts, payload);
    },
    /** Takes a list too, so that a search stores what it has found at once. */
    clientGetBusinessDetailSuccess(state, { payload }: PayloadAction<BusinessModel | readonly BusinessModel[]>) {
      for (const business of [payload].flat() as BusinessModel[]) state.business[business.id] = business;
    },

    updateRecentSearchList(state, { payload }: PayloadAction<readonly string[] | undefined>) {
      if (payload) state.recentSearchList = keepRecentSearch(payload);
    },
    addRecentSearch(state, { payload }: PayloadAction<string>) {
      // Taking the word out first moves a repeated search to the front. An empty word leaves both
      // the state and the stored list alone.
      const others = state.recentSearchList.filter(word => word !== payload);
      if (payload) state.recentSearchList = keepRecentSearch([payload, ...others]);
    },
    removeRecentSearch(state, { payload }: PayloadAction<string>) {
      if (payload) state.recentSearchList = keepRecentSearch(state.recentSearchList.filter(word => word !== payload));
    },

    favoriteBusinessSuccess(state, { payload: { business } }: PayloadAction<{ business: BusinessModel }>) {
      // Counts on from the record in the payload, not from the listed one: 4 becomes 5, a missing
      // count becomes 1, and the same payload sent twice still gives 5.
      const number_of_follow = (business.number_of_follow ?? 0) + 1;
      const others = state.favouriteBusinessList.filter(({ id }) => id !== business.id);
      state.favouriteBusinessList = [{ ...business, number_of_follow }, ...others];
    },
    unFavoriteBusinessSuccess(state, { payload: { business } }: PayloadAction<{ business: { id: string } }>) {
      state.favouriteBusinessList = state.favouriteBusinessList.filter(({ id }) => id !== business.id);
      // Whoever leaves the chosen brand goes back to the platform's own.
      const own = state.franchiseFollowing.find(({ is_tovik }) => is_tovik);
      // Without a platform brand among `franchiseFollowing` the choice stays as it is, and leaving
      // a business that is not the chosen one does not touch it either.
      if (own && state.franchiseIdSelected === business.id) state.franchiseIdSelected = own.id;
    },
    syncBusinessFavorite(state, { payload }: PayloadAction<readonly ListedBusiness[] | null | undefined>) {
      follow(state, payload);
    },
    fetchListFavouriteBusinessSuccess(
      state,
      { payload }: PayloadAction<{ businesses?: readonly ListedBusiness[] | null; isClear?: boolean }>,
    ) {
      const businesses = payload.businesses?.map(followed) ?? [];
      // `isClear` takes the answer as the whole list, so missing businesses empty it. Otherwise
      // the answer is merged, and known entries keep their place.
      if (payload.isClear) state.favouriteBusinessList = businesses;
      else follow(state, businesses);
    },

    /** Every list of products tells which of them are marked. */
    syncFavorite(state, { payload }: PayloadAction<readonly ProductModel[] | null | undefined>) {
      const told = new Map(payload?.map(product => [product.id, product.is_favorite]));
      // Comparing with false keeps the ids of products that the list does not mention or gives no
      // mark for. With a and b marked, a list saying a: false, b: nothing, c: true leaves b and c.
      const kept = state.favoriteProductIdList.filter(id => told.get(id) !== false);
      const marked = [...told].filter(([, isMarked]) => isMarked).map(([id]) => id);
      state.favoriteProductIdList = [...new Set([...kept, ...marked])];
    },
    toggleFavoriteProductSuccess(state, { payload }: PayloadAction<{ isFavorite: boolean; product: ProductModel }>) {
      const { isFavorite, product } = payload;
      const others = state.favoriteProductList.filter(({ id }) => id !== product.id);
      const otherIds = state.favoriteProductIdList.filter(id => id !== product.id);
      // The record goes to the front and the id to the end. Removing both beforehand keeps a
      // repeated mark from listing the product twice.
      state.favoriteProductList = isFavorite ? [product, ...others] : others;
      state.favoriteProductIdList = isFavorite ? [...otherIds, product.id] : otherIds;
    },
    fetchFavouriteProductsSuccess(state, { payload }: PayloadAction<ProductPage>) {
      state.favoriteProductList = withPage(state.favoriteProductList, payload);
    },

    saveVoucherSuccess(state, { payload }: PayloadAction<{ voucher_id: string }>) {
      state.savedVoucherIdList.push(payload.voucher_id);
    },
    fetchVouchersSavedSuccess(
      state,
      { payload }: PayloadAction<{ under_expired?: boolean; response: SavedVouchersAnswer }>,
    ) {
      const total = payload.response.total ?? 0;
      if (payload.under_expired) state.numberVoucherAboutToExpire = total;
      else state.numberVoucher = total;
    },

    fetchClientBookingSuccess(
      state,
      { payload }: PayloadAction<{ response: { bookings?: ShopRecord[] | null }; isFirst: boolean }>,
    ) {
      // A new booking moves the others on, so that the next page begins with one that is already listed.
      state.clientBookings = withNew(payload.isFirst ? [] : state.clientBookings, payload.response.bookings ?? []);
    },
    clientCancelBookingSuccess(state, { payload }: PayloadAction<ShopRecord>) {
      // The cancelled booking moves to the top with its new record, and is added if it was not
      // listed yet.
      state.clientBookings = [payload, ...state.clientBookings.filter(({ id }) => !isSameId(id, payload.id))];
    },
    clientReviewSuccess(state, { payload }: PayloadAction<SavedReview>) {
      // `find` returns a draft of the listed booking, so assigning to it below updates the state
      // in place. An answer without a booking, or with one that is not listed, changes nothing.
      const booking = payload.booking && state.clientBookings.find(({ id }) => isSameId(id, payload.booking));
      if (booking) Object.assign(booking, { can_review: false });
    },

    clientFetchQueueListSuccess(state, { payload }: PayloadAction<{ response?: QueueEntry[] | null }>) {
      state.queues = payload.response ?? [];
    },
    clientAddOrUpdateQueue(state, { payload }: PayloadAction<{ response: QueueEntry; queueAction?: string }>) {
      const { response: entry } = payload;
      // An entry without an id is what is left of an earlier place, and would hide the new one.
      const index = state.queues.findIndex(
        ({ id, business }) => (!id || isSameId(id, entry.id)) && isSameId(business?.id, entry.business?.id),
      );
      // The business must match in either case, and then the same id or a missing one. After
      // leaving place 1 at business a, a new place 2 there takes over the slot; with place 1 still
      // held, place 2 is appended.
      if (index >= 0) state.queues[index] = entry;
      else state.queues.push(entry);
    },
    /** The business keeps an entry with how long others wait. */
    clientRemoveQueue(state, { payload: { response } }: PayloadAction<{ response: QueueEntry }>) {
      const index = state.queues.findIndex(({ id }) => isSameId(id, response.id));
      if (index < 0) return;
      // The id is left out on purpose of the lookup in `clientAddOrUpdateQueue`, which lets a
      // later place at this business take the slot.
      state.queues[index] = {
        business: state.queues[index]!.business,
        waiting_queue_data: response.waiting_queue_data,
      };
    },

    updateCustomThemes(
      state,
      { payload }: PayloadAction<{ businessId?: string | number; customTheme?: object | null }[]>,
    ) {
      for (const { businessId, customTheme } of payload) {
        // A business without a theme keeps the colours already known. An empty object does count
        // as a theme and replaces them.
        if (businessId && customTheme) state.customThemes[businessId] = customTheme;
      }
    },
    updateFranchiseFollowing(state, { payload }: PayloadAction<BusinessModel[] | undefined>) {
      // An empty or missing answer keeps the earlier brands, among which
      // `unFavoriteBusinessSuccess` looks for the one to go back to.
      if (payload?.length) state.franchiseFollowing = payload;
    },
    updateFranchiseSelected(state, { payload }: PayloadAction<string | undefined>) {
      if (payload) state.franchiseIdSelected = payload;
    },

    fetchBusinessVoteList(state, { payload }: PayloadAction<VoteEntry[] | undefined>) {
      state.businessVoteList = payload;
    },
    updateBusinessVote(state, { payload: { businessId } }: PayloadAction<{ businessId?: string }>) {
      if (!businessId) return;
      // A vote that arrives before the list finds no group and is dropped. If a business is in
      // several groups, the first one takes the vote.
      const vote = state.businessVoteList?.find(({ business }) => business?.some(({ id }) => id === businessId));
      if (vote) Object.assign(vote, { voted_business_id: businessId, can_vote: false, is_voted: true });
    },
  },
  // Another person, other businesses.
  extraReducers: builder =>
    builder.addCase(loginSuccess, () => initialState).addMatcher(isPersonLeaving, () => initialState),
});

export const {
  toggleHomeLoading,
  fetchHomeDataSuccess,
  fetchHomeProductSuggestionsSuccess,
  clientGetBusinessDetailSuccess,
  updateRecentSearchList,
  addRecentSearch,
  removeRecentSearch,
  favoriteBusinessSuccess,
  unFavoriteBusinessSuccess,
  syncBusinessFavorite,
  fetchListFavouriteBusinessSuccess,
  syncFavorite,
  toggleFavoriteProductSuccess,
  fetchFavouriteProductsSuccess,
  saveVoucherSuccess,
  fetchVouchersSavedSuccess,
  fetchClientBookingSuccess,
  clientCancelBookingSuccess,
  clientReviewSuccess,
  clientFetchQueueListSuccess,
  clientAddOrUpdateQueue,
  clientRemoveQueue,
  updateCustomThemes,
  updateFranchiseFollowing,
  updateFranchiseSelected,
  fetchBusinessVoteList,
  updateBusinessVote,
} = clientSlice.actions;
export const clientReducer = clientSlice.reducer;

/**
 * The part of the root state that the selectors need: the reducer has to be mounted as `client`.
 */
interface State {
  client: ClientState;
}

export const clientBusinessDetailSelector =
  (businessId?: Id) =>
  ({ client }: State): BusinessModel | undefined =>
    client.business[businessId ?? ''];
export const isSaveVoucherSelector =
  (voucherId = '') =>
  ({ client }: State) =>
    client.savedVoucherIdList.includes(voucherId);
/**
 * Compares through `isSameId`, so a numeric id from a route or an answer finds a business listed
 * under a string.
 */
export const isFollowedSelector =
  (businessId?: Id) =>
  ({ client }: State) =>
    client.favouriteBusinessList.some(({ id }) => isSameId(id, businessId));
export const numberVoucherSaveSelector =
  () =>
  ({ client }: State) =>
    client.numberVoucher;
export const numberVoucherExpireSaveSelector =
  () =>
  ({ client }: State) =>
    client.numberVoucherAboutToExpire;
export const customThemeSelector =
  (businessId?: Id) =>
  ({ client }: State) =>
    client.customThemes[businessId ?? ''];
/**
 * Hands out the stored array itself, so the memoized selector below searches again when the queues
 * or the business change. What it finds may be a left place: such an entry has no `id`.
 */
export const clientQueueListSelector = ({ client }: State) => client.queues;
/** In a list, give each row a selector of its own: one remembers a single business. */
export const selectClientQueueByBusinessId = createSelector(
  [clientQueueListSelector, (_: State, businessId?: Id) => businessId],
  (queues, businessId) => queues.find(({ business }) => isSameId(business?.id, businessId)),
);
export const clientFranchiseFollowingSelector = ({ client }: State) => client.franchiseFollowing;
export const clientFranchiseIdSelector = ({ client }: State) => client.franchiseIdSelected;
export const clientBusinessVoteList = ({ client }: State) => client.businessVoteList;

/** The first of the shop's areas that was asked for. */
export const getDefaultArea = (areas: readonly string[] | undefined, wanted: readonly string[] | undefined) =>
  areas?.find(area => wanted?.includes(area));
