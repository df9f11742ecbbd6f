import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { isPersonLeaving } from '@/core/store/personalData';
import { loginSuccess } from '@/features/account/data/authSlice';

interface ClientState {
  isLoading: boolean;
  /** By business: the colours in which its theme differs from the app's. */
  customThemes: Record<string, object>;
}

const initialState: ClientState = { isLoading: false, customThemes: {} };

/** The owner's slice bears the same name: the two may not have an action name in common. */
export const clientSlice = createSlice({
  name: 'business',
  initialState,
  reducers: {
    toggleHomeLoading(state, { payload }: PayloadAction<boolean>) {
      state.isLoading = payload;
    },
    updateCustomThemes(state, { payload }: PayloadAction<{ businessId?: string | number; customTheme?: object }[]>) {
      for (const { businessId, customTheme } of payload) {
        if (businessId && customTheme) state.customThemes[businessId] = customTheme;
      }
    },
  },
  // Another person, other businesses.
  extraReducers: builder =>
    builder.addCase(loginSuccess, () => initialState).addMatcher(isPersonLeaving, () => initialState),
});

export const { toggleHomeLoading, updateCustomThemes } = clientSlice.actions;
export const clientReducer = clientSlice.reducer;

export const customThemeSelector = (businessId?: string | number) => (state: { client: ClientState }) =>
  state.client.customThemes[businessId ?? ''];
