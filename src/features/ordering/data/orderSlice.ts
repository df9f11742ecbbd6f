import { createSlice } from '@reduxjs/toolkit';

export const orderSlice = createSlice({ name: 'order', initialState: {}, reducers: {} });

export const orderReducer = orderSlice.reducer;
