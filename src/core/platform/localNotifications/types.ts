import type { PermissionResult } from '../permissions/types';
import type { SoundName } from '../sounds/types';

export type NotificationData = Record<string, unknown>;

/** "min" shows only in the drawer, "low" makes no sound, "high" also appears on top of the screen. */
export type Importance = 'min' | 'low' | 'default' | 'high';

export interface Channel {
  id: string;
  name: string;
  importance: Importance;
  /** Omit it for a silent channel. */
  sound?: SoundName;
  vibration?: boolean;
}

export interface LocalNotification {
  /** Replaces the notification with the same id. Without an id, a new one is shown. */
  id?: string;
  /** Title and body are people's own words, shown as written. A library that reads them as HTML needs them escaped. */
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
  /** Android doesn't report dismissals. */
  type: 'press' | 'dismiss';
  id: string;
  data: NotificationData;
}

/** Notifications created by the app, with Android's channels and the app icon's badge. */
export interface LocalNotifications {
  /** Never prompts. */
  checkPermission(): Promise<PermissionResult>;
  requestPermission(): Promise<PermissionResult>;

  /** For an existing channel only the name is updated: its sound and importance are the user's settings. */
  createChannel(channel: Channel): Promise<void>;
  hasChannel(id: string): Promise<boolean>;
  deleteChannel(id: string): Promise<void>;

  /** Resolves with the notification's id. */
  show(notification: LocalNotification): Promise<string>;
  displayed(): Promise<DisplayedNotification[]>;
  cancel(ids: readonly string[]): Promise<void>;
  cancelAll(): Promise<void>;

  /** Subscribes to notification events while the app is in the foreground. Returns an unsubscribe function. */
  onForegroundEvent(handler: (event: NotificationEvent) => void): () => void;
  /** The same while the app is in the background. */
  onBackgroundEvent(handler: (event: NotificationEvent) => void): () => void;
  /** The notification whose tap started the app, if one did. */
  launchNotification(): Promise<DisplayedNotification | undefined>;

  /** Sets the app icon's badge, if the launcher supports it; in a browser also the tab's title. 0 removes it. */
  setBadge(count: number): Promise<void>;
}
