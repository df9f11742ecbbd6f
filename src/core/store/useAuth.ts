import { navigateToLogin } from '@/core/navigation/navigation';
import { LOGIN_STATE } from '@/core/storage/signInKeys';
import { store, useAppSelector } from './store';

/** Whether somebody with an account is signed in. A guest isn't. */
export const useAuth = () => useAppSelector(state => state.auth.loginState === LOGIN_STATE.NORMAL);

/** Guests count as signed in nowhere yet: the second answer is always no. */
export const useAuthLoggedIn = () => ({ isLoggedIn: useAuth(), isAnonymousLoggedIn: false });

/** Gives what runs an action for somebody who is signed in, and sends anybody else to sign in. */
export function useActionCheckAuth(admitsGuests = false) {
  const { isLoggedIn, isAnonymousLoggedIn } = useAuthLoggedIn();
  return (action: () => unknown) => {
    if (isLoggedIn || (admitsGuests && isAnonymousLoggedIn)) action();
    else navigateToLogin();
  };
}

/** The same for code outside screens. */
export function actionLogin(action?: () => unknown) {
  if (store.getState().auth.loginState === LOGIN_STATE.NORMAL) action?.();
  else navigateToLogin();
}
