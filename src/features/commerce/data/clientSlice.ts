import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { loginSuccess } from '@/features/account/data/authSlice';

const initialState: { isLoading: boolean } = { isLoading: false };

/** The owner's slice bears the same name: the two may not have an action name in common. */
export const clientSlice = createSlice({
  name: 'business',
  initialState,
  reducers: {
    toggleHomeLoading(state, { payload }: PayloadAction<boolean>) {
      state.isLoading = payload;
    },
  },
  // Another person, other businesses.
  extraReducers: builder => builder.addCase('LOGOUT', () => initialState).addCase(loginSuccess, () => initialState),
});

export const { toggleHomeLoading } = clientSlice.actions;
export const clientReducer = clientSlice.reducer;
