export interface Announcer {
  /** Has a screen reader say the text once it has finished what it is saying. Without one, nothing happens. */
  say(text: string): void;
}
