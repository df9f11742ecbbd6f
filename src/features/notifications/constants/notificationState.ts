/** What the person's devices tell the server of a notification. */
export const NotificationState = {
  /** The device has got it. */
  RECEIVED: 'RECEIVED',
  /** The list was looked at, which goes for all of them. */
  SEEN: 'SEEN',
  /** This one was opened. */
  READ: 'READ',
} as const;
export type NotificationState = keyof typeof NotificationState;
