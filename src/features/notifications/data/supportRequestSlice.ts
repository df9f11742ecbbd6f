/*
 * Sets up an empty state object that no reducer here changes.
 */
import { createSlice } from '@reduxjs/toolkit';

export const supportRequestSlice = createSlice({ name: 'supportRequest', initialState: {}, reducers: {} });

export const supportRequestReducer = supportRequestSlice.reducer;
