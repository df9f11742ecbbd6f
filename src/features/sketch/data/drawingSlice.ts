import { createSlice } from '@reduxjs/toolkit';

export const drawingSlice = createSlice({ name: 'drawing', initialState: {}, reducers: {} });

export const drawingReducer = drawingSlice.reducer;
