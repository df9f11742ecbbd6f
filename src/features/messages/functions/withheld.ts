import { isMe } from '@/core/storage/signInKeys';

export interface WithheldMessage {
  is_recalled?: boolean | null;
  is_hide?: boolean | null;
  creator_id?: string | null;
  creator?: { original_id?: string | null } | null;
}

/** In an open chat `creator_id` may be a profile's id. Its user row leads back to the account. */
export const isOwnMessage = ({ creator, creator_id }: WithheldMessage) => isMe(creator?.original_id ?? creator_id);

/** Nobody may read a recalled message. A hidden one is for its author and the chat's owner. */
export function getWithheldKey(message: WithheldMessage, isOwner: boolean) {
  if (message.is_recalled) return 'title_message_deleted';
  return message.is_hide && !isOwner && !isOwnMessage(message) ? 'title_message_hidden' : undefined;
}
