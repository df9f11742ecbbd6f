import type { Translate } from '@/core/i18n/i18n';
import type { MessageContent } from '@/core/network/answers/messages';
import { id, label, list, record, text, tryDecode } from '@/core/network/shapes';
import { MessageType } from '@/features/chat/constants/messageTypes';
import { getLastMessageDisplay } from '@/features/chat/functions/messageTexts';
import { isVoteDeleted } from '@/features/messages/functions/contentShapes';

const Post = record({}, { id, content: text });
const Vote = record({}, { event_id: id, polls: list(record({}, { title: label })) });

interface Pinned {
  kind: 'post' | 'vote' | 'message';
  text: string;
  /** The id of the post or the vote. None if there is nothing to open. */
  targetId?: string | null;
}

/** What the pinned bar shows of a message. */
export function readPinned({ type, content }: { type: string | null; content: MessageContent }, t: Translate): Pinned {
  if (type === MessageType.EVENT) {
    const post = tryDecode(Post, content.data);
    return { kind: 'post', text: post?.content ?? '', targetId: post?.id };
  }
  if (type === MessageType.POLL) {
    const vote = tryDecode(Vote, content);
    if (vote && isVoteDeleted(vote)) return { kind: 'vote', text: t('title_voting_deteled_poll') };
    const [first, ...others] = vote?.polls ?? [];
    const title = first?.title ?? '';
    const shown = others.length > 0 ? t('title_pin_message_other_vote').format(title, others.length) : title;
    return { kind: 'vote', text: shown, targetId: vote?.event_id };
  }
  return { kind: 'message', text: content.message || getLastMessageDisplay({ type, content }, t) };
}
