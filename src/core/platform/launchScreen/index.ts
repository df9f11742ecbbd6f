import { hide, preventAutoHideAsync, setOptions } from 'expo-splash-screen';
import type { LaunchScreen } from './types';

export const launchScreen: LaunchScreen = {
  keep() {
    // Rejects if the splash screen is already hidden, which is harmless.
    preventAutoHideAsync().catch(() => {});
    setOptions({ fade: true, duration: 250 });
  },
  hide,
};
