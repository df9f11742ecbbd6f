import { Image } from 'expo-image';
import { TurboModuleRegistry, type TurboModule } from 'react-native';
import type { SeenContent } from './types';

interface Networking extends TurboModule {
  clearCookies(done: (hadAny: boolean) => void): void;
}

export const seenContent: SeenContent = {
  async clear() {
    // Web views share these cookies. A shop's would sign the next person in as the last one.
    TurboModuleRegistry.get<Networking>('Networking')?.clearCookies(() => {});
    await Promise.all([Image.clearMemoryCache(), Image.clearDiskCache()]);
  },
};
