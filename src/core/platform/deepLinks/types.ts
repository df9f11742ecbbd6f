/** The parameters of an opened link. */
export interface LinkParameters {
  /** As it was opened, so it may be a short link. */
  url?: string;
}

export type LinkOpening = { error: Error; parameters?: undefined } | { error?: undefined; parameters: LinkParameters };

/** Links that open a place in the app. */
export interface DeepLinks {
  /** The parameters of the most recently opened link; undefined if there is none or it has expired. */
  latest(): Promise<LinkParameters | undefined>;
  /** Until another link is opened, `latest` returns nothing. */
  forget(): void;
  /** Calls the listener for each link opened while the app runs. Returns an unsubscribe function. */
  onOpen(listener: (opening: LinkOpening) => void): () => void;
  /** Opens a link as if it came from outside (from a QR code, for example): it is delivered through `onOpen`. */
  open(address: string): void;
}
