import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { BusinessRecord } from '@/core/network/answers/business';
import { isPersonLeaving } from '@/core/store/personalData';

const initialState = { business: {} as Record<string, BusinessRecord | undefined> };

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
  },
  extraReducers: builder => builder.addMatcher(isPersonLeaving, () => initialState),
});

export const { fetchBusinessDetailSuccess, updateBusinessSettingSuccess } = businessSlice.actions;
export const businessReducer = businessSlice.reducer;
