/** Events between tab strips and their pagers. */
export const EventType = {
  DRAG_ITEM: 'DRAG_ITEM',
  SWIPE_TO_CHANGE_TAB: 'SWIPE_TO_CHANGE_TAB',
  SELECT_TO_CHANGE_TAB: 'SELECT_TO_CHANGE_TAB',
  PREVENT_SWIPE: 'PREVENT_SWIPE',
  ALLOW_SWIPE: 'ALLOW_SWIPE',
} as const;
