import { createAction, isAnyOf } from '@reduxjs/toolkit';

/** `ignoreNavigateLogin`: the caller has already chosen where to navigate. */
export const logout = createAction<{ ignoreNavigateLogin?: boolean }>('LOGOUT');

/** Dispatched once the device has been emptied for the next person, with or without a sign-out. */
export const personalDataCleared = createAction('PERSONAL_DATA_CLEARED');

/** Slices with personal data reset on both actions, because responses can still arrive between the two. */
export const isPersonLeaving = isAnyOf(logout, personalDataCleared);
