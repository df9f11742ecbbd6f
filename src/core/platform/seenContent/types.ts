/** What the system's libraries keep of pictures and web pages that were shown. */
export interface SeenContent {
  /** Deletes cached pictures, and the cookies that pages have set. */
  clear(): Promise<void>;
}
