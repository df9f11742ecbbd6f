import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { getLoginState, getUid, LOGIN_STATE, type LoginState } from '@/core/storage/signInKeys';

interface AuthState {
  /** Never `anonymous` at a start: a guest counts as one once the server has answered. */
  loginState: LoginState;
  uid: string | undefined;
  /** An account request is running: the account screens show the loading overlay. */
  loadingLogin: boolean;
  /** How the last account request failed; the account screens show it above their main button. */
  errorMessage: string;
}

const storedState = (): AuthState => ({
  loginState: getLoginState(),
  uid: getUid(),
  loadingLogin: false,
  errorMessage: '',
});

export const authSlice = createSlice({
  name: 'auth',
  initialState: storedState,
  reducers: {
    initAuth(state, { payload }: PayloadAction<{ loggedIn: boolean; uid: string | undefined }>) {
      state.loginState = payload.loggedIn ? LOGIN_STATE.NORMAL : LOGIN_STATE.NOT_LOGIN;
      state.uid = payload.uid;
    },
    toggleLoading(state, { payload }: PayloadAction<boolean>) {
      if (payload) state.errorMessage = '';
      state.loadingLogin = payload;
    },
    /** A screen that takes an old error away also ends the waiting that belonged to it. */
    setErrorMessage(state, { payload }: PayloadAction<string>) {
      if (state.errorMessage) state.loadingLogin = false;
      state.errorMessage = payload;
    },
    loginSuccess(state, { payload }: PayloadAction<{ uid: string; isAnonymous?: boolean }>) {
      state.loginState = payload.isAnonymous ? LOGIN_STATE.ANONYMOUS : LOGIN_STATE.NORMAL;
      state.loadingLogin = false;
      state.uid = payload.uid;
    },
    loginFailure(state, { payload }: PayloadAction<string>) {
      state.loadingLogin = false;
      state.errorMessage = payload;
    },
    logoutSuccess(state) {
      state.loginState = LOGIN_STATE.NOT_LOGIN;
      state.uid = '';
    },
  },
});

export const { initAuth, toggleLoading, setErrorMessage, loginSuccess, loginFailure, logoutSuccess } =
  authSlice.actions;
export const authReducer = authSlice.reducer;
