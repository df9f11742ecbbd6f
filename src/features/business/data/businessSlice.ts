import { createSlice } from '@reduxjs/toolkit';

/** The customer's slice bears the same name: the two may not have an action name in common. */
export const businessSlice = createSlice({ name: 'business', initialState: {}, reducers: {} });

export const businessReducer = businessSlice.reducer;
