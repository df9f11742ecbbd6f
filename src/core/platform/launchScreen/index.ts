import { hide, preventAutoHideAsync, setOptions } from 'expo-splash-screen';
import type { LaunchScreen } from './types';

export const launchScreen: LaunchScreen = {
  keep() {
    // Fails when the picture has gone already, which is no harm.
    preventAutoHideAsync().catch(() => {});
    setOptions({ fade: true, duration: 250 });
  },
  hide,
};
