/**
 * A comment while it is written. In the field a mention reads "@", the member's name and a space; in the text that is
 * sent, the user id stands in place of the name.
 */
import type { CommentRecord } from '@/core/network/answers/posts';
import { isMe } from '@/core/storage/signInKeys';
import { searchForm } from '@/core/utils/text';
import { getNameDisplay, type NamedMember } from '@/features/chat/functions/names';
import { literally } from '@/features/chat/functions/searchHits';
import { getUserDisplayName } from '@/features/people/functions/userDisplayName';

export const MAX_COMMENT_LENGTH = 1024;

export interface Mention {
  id: string;
  name: string;
}

export interface CommentDraft {
  text: string;
  /** In the order in which they were picked. */
  mentions: readonly Mention[];
}

export const EMPTY_COMMENT: CommentDraft = { text: '', mentions: [] };

const mentionOf = ({ user }: NamedMember): Mention => ({ id: user?.id ?? '', name: getUserDisplayName(user) });
const tokenOf = ({ name }: Mention) => `@${name} `;

/** Replaces each mention's token. The longest names are tried first, or "@Ann " would match inside "@Ann Lee ". */
function replaceTokens(text: string, mentions: readonly Mention[], replace: (mention: Mention) => string) {
  if (mentions.length === 0) return text;
  const tokens = mentions.map(tokenOf).sort((a, b) => b.length - a.length);
  const met = new Map<string, number>();
  return text.replace(new RegExp(tokens.map(literally).join('|'), 'g'), token => {
    // Members of one name get its tokens in the order of picking.
    const namesakes = mentions.filter(mention => tokenOf(mention) === token);
    const place = met.get(token) ?? 0;
    met.set(token, place + 1);
    return replace(namesakes[Math.min(place, namesakes.length - 1)]!);
  });
}

/** The members who fit what follows the last "@", and are not mentioned yet. */
export function getCandidates<Member extends NamedMember>(
  { text, mentions }: CommentDraft,
  members: readonly Member[],
) {
  const at = text.lastIndexOf('@');
  if (at < 0) return [];
  const query = searchForm(text.slice(at + 1));
  // Right after a pick, the name would be taken for the beginning of a longer one.
  if (mentions.some(mention => text.slice(at) === tokenOf(mention))) return [];
  return members.filter(
    member =>
      member.user?.id &&
      searchForm(getNameDisplay(member)).includes(query) &&
      !mentions.some(({ id }) => id === member.user?.id),
  );
}

/** Replaces the text from the last "@" on by the member's token. */
export function pickMention({ text, mentions }: CommentDraft, member: NamedMember): CommentDraft {
  const mention = mentionOf(member);
  const before = text.slice(0, Math.max(text.lastIndexOf('@'), 0));
  return { text: before + tokenOf(mention), mentions: [...mentions.filter(({ id }) => id !== mention.id), mention] };
}

/** Whether `after` is `before` with one stretch cut out, and nothing typed in its place. */
function isDeletion(before: string, after: string) {
  let kept = 0;
  while (kept < after.length && before[kept] === after[kept]) kept += 1;
  return before.endsWith(after.slice(kept));
}

/** Deleting into a mention removes all of it. */
export function changeText(draft: CommentDraft, text: string): CommentDraft {
  if (text.length >= draft.text.length) return { ...draft, text };
  const intact = new Set<Mention>();
  replaceTokens(text, draft.mentions, mention => (intact.add(mention), ''));
  if (intact.size === draft.mentions.length) return { ...draft, text };
  const mentions = draft.mentions.filter(mention => intact.has(mention));
  const withoutBroken = replaceTokens(draft.text, draft.mentions, mention =>
    intact.has(mention) ? tokenOf(mention) : '',
  );
  // After a selection was deleted or typed over, the field's own text is the right one.
  const isRemnant = isDeletion(draft.text, text) && withoutBroken.length <= text.length;
  return { text: isRemnant ? withoutBroken : text, mentions };
}

export const toStoredComment = ({ text, mentions }: CommentDraft) => ({
  text: replaceTokens(text, mentions, ({ id }) => `@${id} `),
  tagUserIds: mentions.map(({ id }) => id),
});

/** Opens a stored text for editing. A server may have trimmed the space after a mention at its end. */
export function fromStoredComment(stored: string, members: readonly NamedMember[]): CommentDraft {
  const everybody = members.map(mentionOf);
  const found = new Set<Mention>();
  const text = stored.replace(/@([\w-]+)(?: |$)/g, (token, id: string) => {
    const mention = everybody.find(each => each.id === id);
    if (mention) found.add(mention);
    return mention ? tokenOf(mention) : token;
  });
  return { text, mentions: [...found] };
}

/**
 * Comments name their author by the id in the group, which for an anonymous member is not the account's. Until the members
 * are read, and once one has left, the comment itself says who wrote it.
 */
export function getCommentAuthor<Member extends NamedMember>({ creator }: CommentRecord, members: readonly Member[]) {
  const member = creator ? members.find(({ user }) => user?.id === creator.id) : undefined;
  return { member, user: member?.user ?? creator, isMine: isMe(member?.user?.original_id ?? creator?.id) };
}

/** Within a thread of replies, an answer starts with a mention of whom it answers. */
export function startReply(draft: CommentDraft, target: CommentRecord, members: readonly NamedMember[]): CommentDraft {
  const { member, isMine } = getCommentAuthor(target, members);
  const isInThread = !!target.quote_id || !!target.replies?.length;
  return member && !isMine && isInThread ? pickMention(EMPTY_COMMENT, member) : draft;
}
