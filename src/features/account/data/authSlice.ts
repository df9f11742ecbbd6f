import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { getLoginState, getUid, LOGIN_STATE } from '@/core/storage/signInKeys';

const storedState = () => ({ loginState: getLoginState(), uid: getUid() });

export const authSlice = createSlice({
  name: 'auth',
  initialState: storedState,
  reducers: {
    loginSuccess(state, { payload }: PayloadAction<{ uid: string; isAnonymous?: boolean }>) {
      state.loginState = payload.isAnonymous ? LOGIN_STATE.ANONYMOUS : LOGIN_STATE.NORMAL;
      state.uid = payload.uid;
    },
    logoutSuccess: () => ({ loginState: LOGIN_STATE.NOT_LOGIN, uid: undefined }),
  },
});

export const { loginSuccess, logoutSuccess } = authSlice.actions;
export const authReducer = authSlice.reducer;
