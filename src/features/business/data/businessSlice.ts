import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { BusinessRecord } from '@/core/network/answers/business';
import type { BusinessCategory } from '@/core/network/answers/nearby';
import { isPersonLeaving } from '@/core/store/personalData';

interface BusinessState {
  business: Record<string, BusinessRecord | undefined>;
  /** In the app's language. */
  businessCategories: readonly BusinessCategory[];
}

const initialState: BusinessState = { business: {}, businessCategories: [] };

/** The customer's slice bears the same name: the two may not have an action name in common. */
export const businessSlice = createSlice({
  name: 'business',
  initialState,
  reducers: {
    fetchBusinessDetailSuccess({ business }, { payload }: PayloadAction<BusinessRecord>) {
      business[payload.id] = payload;
    },
    updateBusinessSettingSuccess({ business }, { payload }: PayloadAction<{ businessId: string; response: object }>) {
      business[payload.businessId] = { ...business[payload.businessId], ...payload.response, id: payload.businessId };
    },
    fetchBusinessCategoriesSuccess(state, { payload }: PayloadAction<BusinessCategory[]>) {
      state.businessCategories = payload;
    },
  },
  extraReducers: builder => builder.addMatcher(isPersonLeaving, () => initialState),
});

export const { fetchBusinessDetailSuccess, updateBusinessSettingSuccess, fetchBusinessCategoriesSuccess } =
  businessSlice.actions;
export const businessReducer = businessSlice.reducer;
