import { cloneObject } from '@/core/utils/objects';
import { byMessageOrder } from './messageOrder';

/** Copies of the messages in the order of the room. */
export const sortMessages = <Message extends { message_id?: number | string | null }>(messages: readonly Message[]) =>
  cloneObject([...messages]).sort(byMessageOrder);
