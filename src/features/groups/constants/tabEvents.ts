import type { EventType } from '@/core/ui/tabs/eventType';

/** Tells lists to forget their search text when another folder is selected. */
export const SEARCH_GROUP_EVENT = 'SEARCH_GROUP_EVENT';

declare module '@/core/utils/emitter' {
  interface EventPayloads {
    [EventType.SELECT_TO_CHANGE_TAB]: { tabId: string };
    /** `tabId` is the tab that was selected until now. */
    [SEARCH_GROUP_EVENT]: { tabId: string; text: string };
    [EventType.PREVENT_SWIPE]: NoPayload;
    [EventType.ALLOW_SWIPE]: NoPayload;
  }
}
