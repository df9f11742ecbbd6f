/*
 * Keeps the points and currency of each business, the currency list, the payment cards and the
 * last transaction recipe in the Redux store. The reducers may write to `state` directly, because
 * createSlice runs them through Immer, which turns the writes into a new state. Values per
 * business are merged by id, while a list is replaced as a whole, except when a single card is
 * appended. An action that `isPersonLeaving` matches resets everything, the currencies included.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { isPersonLeaving } from '@/core/store/personalData';

interface BusinessCurrency {
  id: string;
  currency?: string | null;
}

interface WalletState {
  /** Each business's points, as far as its wallet has been fetched. */
  walletPoint: Record<string, number | null | undefined>;
  currencyList: object[];
  /** The currency of each business's amounts. */
  currency: Record<string, string | null | undefined>;
  /** The customer's payment cards. */
  cardList: object[];
  lastTransactionRecipe: object[];
}

const initialState: WalletState = {
  walletPoint: {},
  currencyList: [],
  currency: {},
  cardList: [],
  lastTransactionRecipe: [],
};

/** What several features share about businesses. The person's own points are fetched by the screens that show them. */
export const walletSlice = createSlice({
  name: 'wallet',
  initialState,
  reducers: {
    // Without a business id nothing is stored. With one, a missing point overwrites the earlier
    // number.
    updateWalletPoint(state, { payload }: PayloadAction<{ businessId?: string; point?: number | null }>) {
      if (payload.businessId) state.walletPoint[payload.businessId] = payload.point;
    },
    updateCurrencyList(state, { payload }: PayloadAction<{ currencyList?: object[] }>) {
      // An empty or missing list keeps the currencies already held, so this action can't clear
      // them.
      if (payload.currencyList?.length) state.currencyList = payload.currencyList;
    },
    updateBusinessCurrencyList(
      state,
      { payload }: PayloadAction<{ businessList?: readonly BusinessCurrency[] | null }>,
    ) {
      // Businesses that the list leaves out keep their currency, but a listed one without a
      // currency loses its earlier value. If an id occurs twice, the last entry counts.
      for (const { id, currency } of payload.businessList ?? []) state.currency[id] = currency;
    },
    updateBusinessCurrency(state, { payload }: PayloadAction<{ businessId: string; currency?: string | null }>) {
      state.currency[payload.businessId] = payload.currency;
    },
    updateClientCardList(state, { payload }: PayloadAction<{ cardList: object[] }>) {
      state.cardList = payload.cardList;
    },
    registerCardSuccess(state, { payload }: PayloadAction<{ card: object }>) {
      // Doesn't look for duplicates: a card that is already in the list would appear twice.
      state.cardList.push(payload.card);
    },
    updateLastTransactionRecipe(state, { payload }: PayloadAction<{ lastTransactionRecipe: object[] }>) {
      state.lastTransactionRecipe = payload.lastTransactionRecipe;
    },
  },
  extraReducers: builder => builder.addMatcher(isPersonLeaving, () => initialState),
});

export const {
  updateWalletPoint,
  updateCurrencyList,
  updateBusinessCurrencyList,
  updateBusinessCurrency,
  updateClientCardList,
  registerCardSuccess,
  updateLastTransactionRecipe,
} = walletSlice.actions;
export const walletReducer = walletSlice.reducer;
