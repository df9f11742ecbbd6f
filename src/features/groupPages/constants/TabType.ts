/** The three pages of a group, in the order of the header's tabs. */
export enum TabType {
  /** The posts. */
  EVENT,
  MESSAGE,
  OPTION,
}
