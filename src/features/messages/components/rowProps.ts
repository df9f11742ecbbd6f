import type { ChatMessage } from '@/features/chat/data/members/observePeople';

/** What a row hands to its frame and its bubble. */
export interface RowProps {
  message: ChatMessage;
  /** It stands at the right: the person's own message, or the support bot's for the staff. */
  isMySide: boolean;
  isSchedule: boolean;
  /** False in a list of one member's messages. */
  isGroupMessages: boolean;
}
