/*
 * Passes back presses to React Native's `BackHandler`, which asks the newest handler first, and
 * exits and shows toasts through native calls.
 */
import { BackHandler, ToastAndroid } from 'react-native';
import type { BackButton } from './types';

export const backButton: BackButton = {
  onPress(handler) {
    const subscription = BackHandler.addEventListener('hardwareBackPress', handler);
    return () => subscription.remove();
  },
  exitApp() {
    BackHandler.exitApp();
    return true;
  },
  showSystemToast(text) {
    ToastAndroid.show(text, ToastAndroid.SHORT);
    return true;
  },
};
