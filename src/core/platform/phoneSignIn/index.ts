/*
 * Chooses once, at import: Firebase where its native module is linked, otherwise a sign-in that
 * refuses.
 */
import { isLinked } from '../isLinked';
import { firebaseSignIn } from './firebaseSignIn';
import type { PhoneSignIn } from './types';
import { unavailable } from './unavailable';

export const phoneSignIn: PhoneSignIn = isLinked('NativeRNFBTurboAuth') ? firebaseSignIn : unavailable;
