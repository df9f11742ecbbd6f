import type { RootState } from '@/app/store';

export const uidSelector = (state: RootState) => state.auth.uid;
export const loadingSelector = (state: RootState) => state.auth.loadingLogin;
export const errorMessageSelector = (state: RootState) => state.auth.errorMessage;

export const isMeSelector = (uid: string | undefined) => (state: RootState) => state.auth.uid === uid;

/** The person's own record in place of an older copy of it. */
export const correctUserSelector =
  <User extends { id?: string | number }>(user: User) =>
  (state: RootState) =>
    (user.id === state.auth.uid && (state.profile.profile?.user as User | undefined)) || user;
