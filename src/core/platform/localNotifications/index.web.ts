import { permissions } from '../permissions';
import type { Channel, LocalNotification, LocalNotifications, NotificationData, NotificationEvent } from './types';

interface Shown {
  data: NotificationData;
  /** Undefined if the browser shows nothing: permission is missing, or pages can't create notifications. */
  notification?: Notification;
}

const channels = new Map<string, Channel>();
const displayed = new Map<string, Shown>();

type Handler = (event: NotificationEvent) => void;
const handlers = { foreground: new Set<Handler>(), background: new Set<Handler>() };

const add = (to: Set<Handler>, handler: Handler) => {
  // Wrapped so that the same function can be registered twice.
  const entry: Handler = event => handler(event);
  to.add(entry);
  return () => void to.delete(entry);
};

function close(id: string) {
  const shown = displayed.get(id);
  displayed.delete(id);
  shown?.notification?.close();
}

/** The browser also fires events for notifications that the app closed or replaced; those are ignored. */
function tell(type: NotificationEvent['type'], id: string, notification: Notification) {
  const shown = displayed.get(id);
  if (shown?.notification !== notification) return;
  const side = document.visibilityState === 'hidden' ? 'background' : 'foreground';
  close(id);
  handlers[side].forEach(handler => handler({ type, id, data: shown.data }));
}

function showInBrowser(id: string, { title, body, channelId }: LocalNotification) {
  if (globalThis.Notification?.permission !== 'granted') return undefined;
  const channel = channelId ? channels.get(channelId) : undefined;
  // A browser has no drawer: every notification pops up, which one of the lowest importance mustn't over the app.
  if (channel?.importance === 'min' && document.visibilityState !== 'hidden') return undefined;
  try {
    const notification = new Notification(title, { body, tag: id, silent: channel ? !channel.sound : null });
    notification.onclick = () => {
      tell('press', id, notification);
      window.focus();
    };
    notification.onclose = () => tell('dismiss', id, notification);
    return notification;
  } catch {
    // Mobile browsers only let a service worker create notifications.
    return undefined;
  }
}

function showInTitle(count: number) {
  if (!globalThis.document) return;
  const title = document.title.replace(/^\(\d+\) /, '');
  document.title = count > 0 ? `(${count}) ${title}` : title;
}

let lastId = 0;

export const localNotifications: LocalNotifications = {
  checkPermission: () => permissions.check('POST_NOTIFICATIONS'),
  requestPermission: () => permissions.request('POST_NOTIFICATIONS'),

  async createChannel(channel) {
    channels.set(channel.id, { ...channel, ...channels.get(channel.id), name: channel.name });
  },
  hasChannel: async id => channels.has(id),
  async deleteChannel(id) {
    channels.delete(id);
  },

  async show(content) {
    lastId += 1;
    const id = content.id ?? `notification-${lastId}`;
    close(id);
    displayed.set(id, { data: content.data ?? {}, notification: showInBrowser(id, content) });
    return id;
  },
  displayed: async () => Array.from(displayed, ([id, { data }]) => ({ id, data })),
  async cancel(ids) {
    ids.forEach(close);
  },
  async cancelAll() {
    [...displayed.keys()].forEach(close);
  },

  onForegroundEvent: handler => add(handlers.foreground, handler),
  onBackgroundEvent: handler => add(handlers.background, handler),
  /** A notification can't launch the page: it doesn't outlive it. */
  launchNotification: async () => undefined,

  async setBadge(count) {
    showInTitle(count);
    // Rejects unless the page is installed as an app.
    await globalThis.navigator?.setAppBadge?.(count).catch(() => {});
  },
};
