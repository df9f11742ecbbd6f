/** Shares the access token with the same publisher's other apps, so that they are signed in too. */
export interface ShareToken {
  /** False if this build has no such apps; `sendData` then does nothing. */
  readonly available: boolean;
  /** Pass the token after sign-in, an empty string at sign-out. */
  sendData(token: string): void;
  /** The token of the user signed in to the Tovik app on this device, if any. */
  getTokenTovik(): Promise<string | undefined>;
}
