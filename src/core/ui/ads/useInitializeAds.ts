import { useEffect } from 'react';
import { advertising } from '@/core/platform/advertising';
import { isDevEnv } from '@/core/utils/identity';

async function initAds() {
  try {
    // Emulators would be counted as people otherwise.
    if (isDevEnv()) await advertising.setTestDevices(['EMULATOR']);
    await advertising.initialize();
  } catch (error) {
    console.warn('CheckAds: the advertising service did not start', error);
  }
}

/** Starts the advertising service with the app; nobody waits for it. */
export function useInitializeAds() {
  useEffect(() => void initAds(), []);
  return { initAds };
}
