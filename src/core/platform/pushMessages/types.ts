/** A push message. The push service delivers all `data` values as strings. */
export interface PushMessage {
  /** Displayed by the system while the app is in the background. */
  notification?: {
    title?: string;
    body?: string;
    android?: { channelId?: string | null; sound?: string | null } | null;
  };
  data: Record<string, unknown>;
}

export type PushHandler = (message: PushMessage) => void;

/** `onForegroundMessage` and `onOpened` return an unsubscribe function. */
export interface PushMessages {
  /** This device's push token. Undefined if the build has no account with a push service. */
  getToken(): Promise<string | undefined>;
  /** Gives the token up, so that nothing sent to it reaches this device any more. `getToken` then makes a new one. */
  deleteToken(): Promise<void>;
  onForegroundMessage(handler: PushHandler): () => void;
  /**
   * For as long as the app runs. Call it when the code is loaded: for a message, the system also starts an app that is
   * closed, without showing it, and may end it again when the promise resolves.
   */
  onBackgroundMessage(handler: (message: PushMessage) => Promise<void>): void;
  /** A tap on a message that the system has shown while the app ran in the background. */
  onOpened(handler: PushHandler): () => void;
  /** The message whose tap started the app, if one did. */
  launchMessage(): Promise<PushMessage | undefined>;
  /**
   * Feeds in a push that arrived over the socket: in browsers and headless clients the local back-end stands in for the
   * push service. Does nothing on Android.
   */
  deliver(message: NonNullable<PushMessage['notification']> & Partial<Pick<PushMessage, 'data'>>): void;
}
