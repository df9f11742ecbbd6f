/*
 * Sharing into the page is unavailable, so calls resolve empty and the listener is dropped.
 */
import type { ShareDataModule } from './types';

export const sharedData: ShareDataModule = {
  available: false,
  getSharedData: async () => undefined,
  onShareReceived: () => () => {},
  getFilesInfo: async () => [],
};
