/*
 * Stands in where pushes can't be had: no token, and handlers are accepted but never called.
 */
import type { PushMessages } from './types';

export const unavailable: PushMessages = {
  getToken: async () => undefined,
  deleteToken: async () => {},
  onForegroundMessage: () => () => {},
  onBackgroundMessage() {},
  onOpened: () => () => {},
  launchMessage: async () => undefined,
  deliver() {},
};
