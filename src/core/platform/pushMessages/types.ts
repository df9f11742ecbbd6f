/** A message from the back-end's push service. Every value of `data` that comes that way is a text. */
export interface PushMessage {
  /** What the system shows by itself while the app is in the background. */
  notification?: { title?: string; body?: string; android?: { channelId?: string; sound?: string } };
  data: Record<string, unknown>;
}

export type PushHandler = (message: PushMessage) => void;

/** Each `on...` gives the function that ends it. */
export interface PushMessages {
  /** Where the back-end sends this device's messages. Nothing while the build has no account with a push service. */
  getToken(): Promise<string | undefined>;
  onForegroundMessage(handler: PushHandler): () => void;
  onBackgroundMessage(handler: PushHandler): () => void;
  /** A tap on a message that the system has shown while the app ran in the background. */
  onOpened(handler: PushHandler): () => void;
  /** The message whose tap started the app, if one did. */
  launchMessage(): Promise<PushMessage | undefined>;
  /**
   * Hands over a message that came on the app's own connection: in a browser and in clients without a screen
   * the local back-end plays the push service. Ignored where a real one delivers.
   */
  deliver(message: { title?: string; body?: string; data?: Record<string, unknown> }): void;
}
