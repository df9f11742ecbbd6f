import type { MessageContent } from '@/core/network/answers/messages';
import type { MessageModel } from '@/core/storage/tables/messages';
import { isEmpty } from '@/core/utils/values';

interface Origin {
  /** The number of the message that the item came with. */
  messageId: number;
  /** When that message was sent. */
  sentAt: MessageModel['created_at'];
}

/** A photo, video or document that was sent in a chat. */
export type FileItem = NonNullable<MessageContent['files']>[number] & Origin;
/** The preview of a link that was sent in a chat. */
export type LinkItem = NonNullable<MessageContent['webContent']> & Origin;

/** An unchanged row is the same object, so its items are built once and lists skip their render. */
function oncePerRow<Item>(itemsOf: (content: MessageContent, origin: Origin) => Item[]) {
  const built = new WeakMap<MessageModel, Item[]>();
  return (message: MessageModel): Item[] => {
    const { content, message_id, created_at } = message;
    const items = built.get(message) ?? itemsOf(content ?? {}, { messageId: message_id, sentAt: created_at });
    built.set(message, items);
    return items;
  };
}

export const filesOf = oncePerRow<FileItem>(({ files }, origin) =>
  (files ?? []).map(file => Object.assign({}, file, origin)),
);

export const linksOf = oncePerRow<LinkItem>(({ webContent }, origin) =>
  webContent && !isEmpty(webContent) ? [{ ...webContent, ...origin }] : [],
);
