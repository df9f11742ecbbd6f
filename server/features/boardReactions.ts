/** Likes and comments, on posts and votes alike. */
import { randomUUID } from 'node:crypto';
import type { CommentRecord } from '@/core/network/answers/posts';
import type { Call } from '../kernel/calls';
import { serverTime } from '../kernel/changeClock';
import { ANY_OF, asJson, fromJson, groupBy } from '../kernel/database';
import { asBody, ids, optionalText, type Body, text } from '../kernel/reading';
import { badRequest, forbidden, notFound } from '../kernel/refusal';
import { requireEntry, requireWriter, usersOf, type EntryRow, type Signed } from './board';
import { requireChat } from './chats';
import { runsChat } from './groupRecords';

interface LikeRow extends Signed {
  entry_id: string;
}

/**
 * A comment directly on the entry has null as quote_id; a reply has the id of the top comment
 * above it.
 */
interface CommentRow extends LikeRow {
  id: string;
  quote_id: string | null;
  content: string;
  tag_user_ids: string;
  updated_at: number;
}

/** Reads the likes and comments of all these entries at once, and returns a function that gives those of one. */
export function reactionsOf(call: Call, entries: readonly EntryRow[]) {
  // The entries' ids go in as one JSON array, so there is one query for each table however many
  // entries are shown. Ordering by rowid keeps the order of writing.
  const rowsOf = <Row>(table: string) =>
    call.db.all<Row>(
      `SELECT * FROM ${table} WHERE entry_id IN ${ANY_OF} ORDER BY rowid`,
      asJson(entries.map(({ id }) => id)),
    );
  const [allLikes, allComments] = [rowsOf<LikeRow>('board_likes'), rowsOf<CommentRow>('board_comments')];
  // Likes and comments share one lookup, so somebody who did both is loaded once.
  const userOf = usersOf(call, [...allLikes, ...allComments]);
  const likesBy = groupBy(allLikes, like => like.entry_id);
  const commentsBy = groupBy(allComments, comment => comment.entry_id);

  // The id is overwritten on purpose: usersOf gives callers their account id even under an
  // anonymous profile, but a comment's creator has the profile's id for everybody.
  const commentRecord = (row: CommentRow): CommentRecord => ({
    id: row.id,
    content: { content: row.content },
    creator: { ...userOf(row), id: row.profile_id ?? row.person_id },
    tag_user_ids: fromJson<string[]>(row.tag_user_ids, []),
    quote_id: row.quote_id ?? '',
    updated_at: serverTime(row.updated_at),
  });

  return ({ id }: EntryRow) => {
    const [likes, comments] = [likesBy.get(id) ?? [], commentsBy.get(id) ?? []];
    // Top comments are found under null, replies under their top comment's id. With A on the entry
    // and B replying to A, the answer lists A with B among its replies, and comment_count is 2.
    const under = groupBy(comments, comment => comment.quote_id);
    return {
      is_liked: likes.some(like => like.person_id === call.me),
      like_count: likes.length,
      likes: likes.map(userOf),
      comment_count: comments.length,
      comments: (under.get(null) ?? []).map(top =>
        Object.assign(commentRecord(top), { replies: (under.get(top.id) ?? []).map(commentRecord) }),
      ),
    };
  };
}

// Each of these returns the entry that it has changed.

export function like(body: Body, call: Call): EntryRow {
  const entry = requireEntry(call, body.id);
  const { signed } = requireWriter(call, entry.group_id);
  // Looked up by person and not by profile, so liking again under another profile adds no second
  // like.
  const isLiked = call.db.one('SELECT 1 FROM board_likes WHERE entry_id = ? AND person_id = ?', entry.id, call.me);
  if (!isLiked) call.db.put('board_likes', { entry_id: entry.id, ...signed });
  return entry;
}

export function unlike(body: Body, call: Call): EntryRow {
  const entry = requireEntry(call, body.id);
  // Needs access to the chat but not the right to write there, and does nothing if there was no
  // like.
  call.db.run('DELETE FROM board_likes WHERE entry_id = ? AND person_id = ?', entry.id, call.me);
  return entry;
}

/** The field takes 1,024 characters, and a mention grows when its name is replaced by an id. */
const LONGEST_COMMENT = 10_000;

function writtenIn(body: Body) {
  // Not trimmed: a mention ends with a space.
  const { content } = asBody(body.content);
  if (typeof content !== 'string' || !content.trim() || content.length > LONGEST_COMMENT) throw badRequest();
  return { content, tag_user_ids: asJson(ids(body.tag_user_ids ?? [])), updated_at: Date.now() };
}

function requireComment(call: Call, entry: EntryRow, id: unknown): CommentRow {
  // The entry's id is part of the condition, so a comment of another entry counts as not found.
  const row = call.db.one<CommentRow>('SELECT * FROM board_comments WHERE id = ? AND entry_id = ?', text(id), entry.id);
  if (!row) throw notFound();
  return row;
}

export function createComment(body: Body, call: Call): EntryRow {
  const entry = requireEntry(call, body.id);
  const { signed } = requireWriter(call, entry.group_id);
  // Replying to B, which is itself a reply to A, is stored with A's id, so the reply stands beside
  // B. Storing B's id would hide it, since replies are looked up under top comments alone.
  const above = optionalText(body.quote_id) ? requireComment(call, entry, body.quote_id) : undefined;
  // Replies nest one level only.
  const quote_id = above?.quote_id ?? above?.id;
  call.db.put('board_comments', { id: randomUUID(), entry_id: entry.id, quote_id, ...signed, ...writtenIn(body) });
  return entry;
}

export function updateComment(body: Body, call: Call): EntryRow {
  const entry = requireEntry(call, body.event_id);
  const comment = requireComment(call, entry, body.id);
  // Those who run the chat may delete another member's comment, but not reword it.
  if (comment.person_id !== call.me) throw forbidden('of_another');
  // Having written the comment once isn't enough: the author must still be allowed to write in the
  // chat.
  requireWriter(call, entry.group_id);
  call.db.update('board_comments', writtenIn(body), 'id = ?', comment.id);
  return entry;
}

/** Its replies go with it. */
export function deleteComment(body: Body, call: Call): EntryRow {
  const entry = requireEntry(call, body.event_id);
  const comment = requireComment(call, entry, body.id);
  const { member } = requireChat(call, entry.group_id);
  if (comment.person_id !== call.me && !runsChat(member)) throw forbidden('of_another');
  // One step is enough, because no reply has replies of its own. For a reply the second condition
  // matches nothing.
  call.db.run('DELETE FROM board_comments WHERE id = ?1 OR quote_id = ?1', comment.id);
  return entry;
}
