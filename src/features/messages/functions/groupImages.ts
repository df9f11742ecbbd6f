import type { UploadedFile } from '@/core/network/answers/files';
import { getMilliseconds } from '@/core/utils/dates';
import type { ChatMessage } from '@/features/chat/data/members/observePeople';
import { getWithheldKey } from './withheld';

export type GroupImage = UploadedFile & { messageId: number };

const imagesOf = ({ content: { files }, message_id }: ChatMessage) =>
  files?.map(file => ({ ...file, messageId: message_id })) ?? [];

/** The files of the media messages that the person may see, the newest message first. */
export const listGroupImages = (messages: readonly ChatMessage[], isOwner = false): GroupImage[] =>
  messages
    .filter(message => !getWithheldKey(message, isOwner))
    .sort((a, b) => getMilliseconds(b.created_at) - getMilliseconds(a.created_at))
    .flatMap(imagesOf);
