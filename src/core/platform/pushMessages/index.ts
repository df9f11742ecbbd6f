import { isLinked } from '../isLinked';
import { firebasePushes } from './firebasePushes';
import type { PushMessages } from './types';
import { unavailable } from './unavailable';

export const pushMessages: PushMessages = isLinked('NativeRNFBTurboMessaging') ? firebasePushes : unavailable;
