import type { SharedDataService } from './types';

export const sharedData: SharedDataService = {
  available: false,
  getSharedData: async () => undefined,
  onShareReceived: () => () => {},
  getFilesInfo: async () => [],
};
