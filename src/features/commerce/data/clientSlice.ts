import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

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
});

export const { toggleHomeLoading } = clientSlice.actions;
export const clientReducer = clientSlice.reducer;
