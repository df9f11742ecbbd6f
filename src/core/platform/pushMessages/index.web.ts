import { localNotifications } from '../localNotifications';
import { randomId } from '../random/randomId';
import type { PushHandler, PushMessage, PushMessages } from './types';

const handlers = {
  foreground: new Set<PushHandler>(),
  background: new Set<PushHandler>(),
};

const addTo = (event: keyof typeof handlers) => (handler: PushHandler) => {
  const entry: PushHandler = message => handler(message);
  handlers[event].add(entry);
  return () => void handlers[event].delete(entry);
};

const tell = (event: keyof typeof handlers, message: PushMessage) =>
  handlers[event].forEach(handler => handler(message));

let token: string | undefined;

export const pushMessages: PushMessages = {
  /** The local back-end delivers pushes over the socket, so any unique token works. */
  async getToken() {
    token ??= `local-${randomId()}`;
    return token;
  },
  async deleteToken() {
    token = undefined;
  },

  onForegroundMessage: addTo('foreground'),
  onBackgroundMessage: addTo('background'),
  /** Pushes are shown as local notifications here, so taps are reported by `localNotifications`. */
  onOpened: () => () => {},
  launchMessage: async () => undefined,

  deliver({ title, body, android, data = {} }) {
    const message: PushMessage = { data, notification: title || body ? { title, body, android } : undefined };
    if (globalThis.document?.visibilityState !== 'hidden') return tell('foreground', message);
    // Android shows a background push by itself. As a local notification, a sign-out or its chat can remove it again.
    if (title)
      void localNotifications.show({ title, body: body ?? '', data, channelId: android?.channelId ?? undefined });
    tell('background', message);
  },
};
