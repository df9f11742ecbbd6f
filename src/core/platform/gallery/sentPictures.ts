import type { SentPictures } from './types';

export const sentPictures: SentPictures = {
  noteChosen() {},
  leaveToChat() {},
  noteSent: async () => {},
  remove: async () => [],
};
