/*
 * Does nothing: no picture is tracked, and `remove` resolves to an empty list.
 */
import type { SentPictures } from './types';

export const sentPictures: SentPictures = {
  noteChosen() {},
  release() {},
  noteSent: async () => {},
  remove: async () => [],
};
