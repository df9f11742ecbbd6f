import type { PermissionResult } from '../permissions/types';
import type { SoundName } from '../sounds/types';

export type NotificationData = Record<string, unknown>;

/** "min" shows only in the drawer, "low" makes no sound, "high" also appears on top of the screen. */
export type Importance = 'min' | 'low' | 'default' | 'high';

export interface Channel {
  id: string;
  name: string;
  importance: Importance;
  /** None: the channel is silent. */
  sound?: SoundName;
  vibration?: boolean;
}

export interface LocalNotification {
  /** A notification replaces the one with the same id. Without one it stands for itself. */
  id?: string;
  title: string;
  body: string;
  data?: NotificationData;
  channelId?: string;
}

export interface DisplayedNotification {
  id: string;
  data: NotificationData;
}

export interface NotificationEvent {
  /** Android doesn't tell of a dismissal. */
  type: 'press' | 'dismiss';
  id: string;
  data: NotificationData;
}

/** Notifications that the app shows itself, with Android's channels and the number on the app's icon. */
export interface LocalNotifications {
  /** Looks without asking. */
  checkPermission(): Promise<PermissionResult>;
  requestPermission(): Promise<PermissionResult>;

  /** Making a channel that exists changes only its name: sound and importance belong to the person then. */
  createChannel(channel: Channel): Promise<void>;
  hasChannel(id: string): Promise<boolean>;
  deleteChannel(id: string): Promise<void>;

  /** Gives the notification's id. */
  show(notification: LocalNotification): Promise<string>;
  displayed(): Promise<DisplayedNotification[]>;
  cancel(ids: readonly string[]): Promise<void>;
  cancelAll(): Promise<void>;

  /** What happens to notifications while the app is open in front. Gives the function that ends it. */
  onForegroundEvent(handler: (event: NotificationEvent) => void): () => void;
  /** What happens while it runs behind others. */
  onBackgroundEvent(handler: (event: NotificationEvent) => void): () => void;
  /** The notification whose tap started the app, if one did. */
  launchNotification(): Promise<DisplayedNotification | undefined>;

  /** The number on the app's icon, where the launcher shows one; 0 takes it away. */
  setBadge(count: number): Promise<void>;
}
