/*
 * Keeps the currency of each business in the store. Both reducers write into the same record by
 * business id, and isPersonLeaving empties it.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { isPersonLeaving } from '@/core/store/personalData';

interface BusinessCurrency {
  id: string;
  currency: string;
}

/** The currency of each business, by its id. */
const initialState: { currency: Record<string, string> } = { currency: {} };

export const walletSlice = createSlice({
  name: 'wallet',
  initialState,
  reducers: {
    // Merges: businesses that are not in the list keep their currency, and for a repeated id the
    // last entry wins.
    updateBusinessCurrencyList(state, { payload }: PayloadAction<BusinessCurrency[]>) {
      for (const { id, currency } of payload) state.currency[id] = currency;
    },
    updateBusinessCurrency(state, { payload }: PayloadAction<{ businessId: string; currency: string }>) {
      state.currency[payload.businessId] = payload.currency;
    },
  },
  // Reducers change a draft, so initialState is still empty here.
  extraReducers: builder => builder.addMatcher(isPersonLeaving, () => initialState),
});

export const { updateBusinessCurrencyList, updateBusinessCurrency } = walletSlice.actions;
export const walletReducer = walletSlice.reducer;
