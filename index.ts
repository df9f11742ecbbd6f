// Strong random numbers come first: ids are made while other modules load.
import '@/core/platform/random';
import '@/core/platform/expoGlobals';
import { registerRootComponent } from 'expo';
import { App } from '@/app/App';
import { launchScreen } from '@/core/platform/launchScreen';
import { laterScriptArrived } from '@/core/utils/laterCode';

// For developers: every shared component in its states, and what benchmarks call. Builds for people leave it out.
if (process.env.EXPO_PUBLIC_WORKSHOP === 'yes' && globalThis.location?.hash === '#workshop') {
  void import('./bench/workshop');
} else {
  launchScreen.keep();
  registerRootComponent(App);
  if (process.env.EXPO_PUBLIC_WORKSHOP === 'yes')
    void laterScriptArrived.then(() => import('@/app/devGallery/openAnything'));
}
