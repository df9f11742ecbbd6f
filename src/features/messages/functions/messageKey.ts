import type { MessageAddress } from '../constants/roomEvents';

export type MessageKey = Partial<MessageAddress>;

/** All unsent messages have the number 0, so only the row's `id` tells them apart. */
export const isSameMessage = (key: MessageKey, message: MessageKey) =>
  key.message_id && key.message_id > 0 ? key.message_id === message.message_id : !!key.id && key.id === message.id;
