import { useEffect } from 'react';
import { advertising } from '@/core/platform/advertising';
import { isDevEnv } from '@/core/utils/identity';

async function initAds() {
  try {
    // Otherwise emulators would count as real users.
    if (isDevEnv()) await advertising.setTestDevices(['EMULATOR']);
    await advertising.initialize();
  } catch (error) {
    console.warn('CheckAds: the advertising service did not start', error);
  }
}

/** Initialises the ad service on mount, without blocking anything. */
export function useInitializeAds() {
  useEffect(() => void initAds(), []);
  return { initAds };
}
