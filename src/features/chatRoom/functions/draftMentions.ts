import { searchForm } from '@/core/utils/text';
import { getNameDisplay, type NamedMember } from '@/features/chat/functions/names';
import { literally } from '@/features/chat/functions/searchHits';

/** A member who is mentioned in the text being written. */
export interface Mention {
  memberId: string;
  /** How this person calls the member. It may be a private nickname, or "Me". */
  shownName: string;
  /** The account's name, which every device can match. */
  sentName: string;
}

export interface Draft {
  text: string;
  mentions: readonly Mention[];
}

type Member = NamedMember & { member_id: string };

const tokenOf = (name: string) => `@${name} `;

/** Longer names come first, because "@Ann " also stands inside "@Ann Lee ". */
function patternOf(mentions: readonly Mention[]) {
  const tokens = mentions.map(({ shownName }) => tokenOf(shownName)).sort((a, b) => b.length - a.length);
  return new RegExp(tokens.map(literally).join('|'), 'g');
}

const findTokens = ({ text, mentions }: Draft) => (mentions.length > 0 ? [...text.matchAll(patternOf(mentions))] : []);

/** The mentions whose token stands in the text. */
export function getStanding(draft: Draft): Mention[] {
  const tokens = new Set(findTokens(draft).map(([token]) => token));
  return draft.mentions.filter(({ shownName }) => tokens.has(tokenOf(shownName)));
}

/** What follows the last at sign; undefined without one. */
export const getMentionQuery = (text: string) =>
  text.includes('@') ? text.slice(text.lastIndexOf('@') + 1) : undefined;

export function suggestMembers<M extends Member>(members: readonly M[], query: string, mentions: readonly Mention[]) {
  const typed = searchForm(query);
  const isMentioned = ({ member_id }: M) => mentions.some(({ memberId }) => memberId === member_id);
  return members.filter(member => !isMentioned(member) && searchForm(getNameDisplay(member)).includes(typed));
}

/** Replaces the query, in whatever script it was typed, by the member's token. */
export function addMention({ text, mentions }: Draft, member: Member): Draft {
  const shownName = getNameDisplay(member);
  const mention = { memberId: member.member_id, shownName, sentName: member.user?.name || shownName };
  return {
    text: text.slice(0, text.lastIndexOf('@')) + tokenOf(shownName),
    mentions: [...mentions.filter(({ memberId }) => memberId !== mention.memberId), mention],
  };
}

/** The range of `before` that was replaced to make `after`, and what replaced it. */
function findChange(before: string, after: string) {
  let start = 0;
  while (start < after.length && before[start] === after[start]) start += 1;
  let tail = 0;
  while (tail < after.length - start && before.at(-1 - tail) === after.at(-1 - tail)) tail += 1;
  return { start, end: before.length - tail, inserted: after.slice(start, after.length - tail) };
}

/** Applies what the person typed. Deleting a part of a token removes the whole token. */
export function editDraft(draft: Draft, typed: string): Draft {
  const mentions = getStanding({ text: typed, mentions: draft.mentions });
  const kept = new Set(mentions.map(({ shownName }) => tokenOf(shownName)));
  const broken = findTokens(draft).filter(([token]) => !kept.has(token));
  if (typed.length >= draft.text.length || broken.length === 0) return { text: typed, mentions };

  const { start, end, inserted } = findChange(draft.text, typed);
  const from = Math.min(start, ...broken.map(({ index }) => index));
  const to = Math.max(end, ...broken.map(match => match.index + match[0].length));
  return { text: draft.text.slice(0, from) + inserted + draft.text.slice(to), mentions };
}

/** The text as the others get it, and the ids of the members that it mentions. */
export function toSentText(draft: Draft): { text: string; mentionIds: string[] } {
  const standing = getStanding(draft);
  if (standing.length === 0) return { text: draft.text, mentionIds: [] };
  const sentTokens = new Map(standing.map(({ shownName, sentName }) => [tokenOf(shownName), tokenOf(sentName)]));
  return {
    text: draft.text.replace(patternOf(standing), token => sentTokens.get(token) ?? token),
    mentionIds: standing.map(({ memberId }) => memberId),
  };
}
