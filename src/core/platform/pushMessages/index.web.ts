import { uuid } from '@/core/utils/identity';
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

/** What a phone's system does with a message for an app that nobody is looking at. */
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
    // Phones' browsers allow it only to a service worker.
  }
}

let token: string | undefined;

export const pushMessages: PushMessages = {
  /** The local back-end delivers over the app's connection, so any name will do for this run. */
  async getToken() {
    token ??= `local-${uuid()}`;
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
