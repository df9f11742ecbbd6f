/** Hands the access token to other apps of the same maker, so that they are signed in too. */
export interface ShareToken {
  /** False while this build has no such apps: then a token goes nowhere. */
  readonly available: boolean;
  /** The token after a sign-in, the empty text at sign-out. */
  sendData(token: string): void;
  /** The token of whoever is signed in to the Tovik app on this device; nothing when nobody is. */
  getTokenTovik(): Promise<string | undefined>;
}
