import { randomId } from '../random/randomId';
import type { PushHandler, PushMessage, PushMessages } from './types';

const handlers = {
  foreground: new Set<PushHandler>(),
  background: new Set<PushHandler>(),
  opened: new Set<PushHandler>(),
};

const addTo = (event: keyof typeof handlers) => (handler: PushHandler) => {
  const entry: PushHandler = message => handler(message);
  handlers[event].add(entry);
  return () => void handlers[event].delete(entry);
};

const tell = (event: keyof typeof handlers, message: PushMessage) =>
  handlers[event].forEach(handler => handler(message));

/** Shows a system notification, as Android does for a push that arrives in the background. */
function showBySystem(message: PushMessage) {
  if (!message.notification?.title || globalThis.Notification?.permission !== 'granted') return;
  try {
    const shown = new Notification(message.notification.title, { body: message.notification.body });
    shown.onclick = () => {
      window.focus();
      shown.close();
      tell('opened', message);
    };
  } catch {
    // Mobile browsers only let a service worker create notifications.
  }
}

let token: string | undefined;

export const pushMessages: PushMessages = {
  /** The local back-end delivers pushes over the socket, so any unique token works. */
  async getToken() {
    token ??= `local-${randomId()}`;
    return token;
  },

  onForegroundMessage: addTo('foreground'),
  onBackgroundMessage: addTo('background'),
  onOpened: addTo('opened'),
  launchMessage: async () => undefined,

  deliver({ title, body, data = {} }) {
    const message: PushMessage = { data, notification: title || body ? { title, body } : undefined };
    if (globalThis.document?.visibilityState !== 'hidden') return tell('foreground', message);
    showBySystem(message);
    tell('background', message);
  },
};
