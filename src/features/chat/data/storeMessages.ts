import type { LinkPreview, MessageContent } from '@/core/network/answers/messages';
import { upsert, type Operation } from '@/core/storage/database/operations';
import { messageSchema } from '@/core/storage/tables/messages';
import { setLinkCached } from '@/core/utils/linkPreview';
import { sanitizeText } from '@/core/utils/text';

/** A message of the server, one that was just written, or a part of either. Only what it holds is changed. */
export interface MessageInput {
  id: string;
  content?: MessageContent | null;
  creator_id?: string | null;
  [field: string]: unknown;
}

const linkOf = ({ content }: MessageInput): LinkPreview | undefined =>
  content?.webContent?.url ? content.webContent : undefined;

/** Brings messages into a batch. */
export function storeMessages(messages: readonly MessageInput[]): Operation {
  for (const message of messages) {
    const link = linkOf(message);
    if (link) setLinkCached(link.url, link);
  }
  return upsert(messageSchema, messages, {
    skip: ['creator_id', 'search_origin_message', 'has_link'],
    derive(draft, message, stored) {
      draft.creator_id = message.creator_id || draft.creator_id;
      // A record without a body says nothing of the text.
      if (stored && message.content === undefined) return;
      draft.search_origin_message = sanitizeText(String(message.content?.message ?? ''));
      draft.has_link = !!linkOf(message);
    },
  });
}
