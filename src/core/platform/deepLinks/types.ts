/** What the link service tells of an opened link. */
export interface LinkParameters {
  /** The link itself, an address under which app links live. */
  url?: string;
}

export type LinkOpening = { error: Error; parameters?: undefined } | { error?: undefined; parameters: LinkParameters };

/** Links that open a place in the app. */
export interface DeepLinks {
  /** Of the link that opened the app; nothing when it was opened without one. */
  latest(): Promise<LinkParameters | undefined>;
  /** Tells each link opened while the app runs. Returns the way to stop. */
  onOpen(listener: (opening: LinkOpening) => void): () => void;
  /** Opens a link as if it had come from outside (one read from a QR code): it comes back through `onOpen`. */
  open(address: string): void;
  /** A short link to the address; nothing while no link-shortening service is set up: the long one works as well. */
  shorten(address: string): Promise<string | undefined>;
}
