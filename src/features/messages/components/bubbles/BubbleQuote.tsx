import { MessageQuote } from '../quotes/MessageQuote';
import type { RowProps } from '../rowProps';

/** The message that this one replies to, if any. */
export function BubbleQuote(props: RowProps) {
  const { group_id, content } = props.message;
  return content.quoteId ? <MessageQuote {...props} quoteId={content.quoteId} groupId={group_id} /> : null;
}
