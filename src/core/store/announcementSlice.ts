import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

export interface SelectedCustomer {
  id: string | number;
  [field: string]: unknown;
}

const initialState: { customerSelectedList: SelectedCustomer[] } = { customerSelectedList: [] };

export const announcementSlice = createSlice({
  name: 'announcement',
  initialState,
  reducers: {
    updateCustomerSelectedList(state, { payload }: PayloadAction<{ customers: SelectedCustomer[] }>) {
      const seen = new Set<SelectedCustomer['id']>();
      state.customerSelectedList = payload.customers.filter(({ id }) => !seen.has(id) && seen.add(id));
    },
  },
});

export const { updateCustomerSelectedList } = announcementSlice.actions;
export const announcementReducer = announcementSlice.reducer;
