import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

type Friend = Record<string, unknown>;

const initialState: { friendList: Friend[] } = { friendList: [] };

export const socialSlice = createSlice({
  name: 'social',
  initialState,
  reducers: {
    updateFriendList(state, { payload }: PayloadAction<{ friends: Friend[] }>) {
      state.friendList = payload.friends;
    },
  },
});

export const { updateFriendList } = socialSlice.actions;
export const socialReducer = socialSlice.reducer;
