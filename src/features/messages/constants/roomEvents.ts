import type { ChatMessage } from '@/features/chat/data/members/observePeople';

/** Names one row. Unsent messages all have the number 0, so their row's `id` tells them apart. */
export interface MessageAddress {
  message_id: number;
  id?: string;
}

export interface EditRequest {
  message: ChatMessage;
  type: 'EDIT' | 'TIME_EDIT';
}

declare module '@/core/utils/emitter' {
  interface EventPayloads {
    /** A message's number. Every mounted list whose chat has that message centres it. */
    SCROLL_TO_MESSAGE: number | string | null | undefined;
    /** Follows such a jump, once the row is in view. */
    BOUNCING_MESSAGE: MessageAddress;
    /** A long press on a bubble that handles touches itself: the row opens its menu. */
    SHOW_TOOLTIP: MessageAddress;
    EDIT_MESSAGE: EditRequest;
    REPLY_MESSAGE: { message: ChatMessage };
    /** Something has gone out with the time that was chosen in the input. */
    SCHEDULE_USED: { groupId: string };
  }
}
