import type { SentPictures } from './types';

export const sentPictures: SentPictures = {
  noteChosen() {},
  noteSent: async () => {},
  remove: async () => [],
};
