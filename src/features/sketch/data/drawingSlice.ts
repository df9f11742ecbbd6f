import { createSlice } from '@reduxjs/toolkit';

export const drawingSlice = createSlice({ name: 'drawing', initialState: {}, reducers: { clear: () => ({}) } });

/** Starts a new drawing. */
export const { clear } = drawingSlice.actions;

export const drawingReducer = drawingSlice.reducer;
