/*
 * Adds, lists and deletes the comments on a map post. Every call first gets the post through
 * requirePost, so whoever can't have the post can't reach its comments, and then looks for
 * comments within that post alone. Comments have two levels, kept by quote_id, which names the top
 * comment, and reply_to_id, which names the reply being answered. Each answer carries the new
 * total, counted after any change.
 */
import { randomUUID } from 'node:crypto';
import type { MapCommentAnswer, MapCommentListAnswer } from '@/core/network/answers/map';
import { forMembers, forVisitors, type Call, type Routes } from '../kernel/calls';
import { asJson } from '../kernel/database';
import { optionalText, page, text, type Body, type Page } from '../kernel/reading';
import { forbidden, notFound } from '../kernel/refusal';
import { say, type TextKey } from '../kernel/texts';
import { commentCount, commentRecords, readerOf, requirePost, type CommentRow, type PostRow } from './mapPostRecords';
import { notifyOfDeed } from './notifications';
import { requirePerson } from './people';

const LONGEST_COMMENT = 1024;

const counts = (call: Call, postId: string) => ({ total_comments: commentCount(call.db, postId) });

/**
 * Both ids must match. A comment of another post counts as not found, so an answer can't be hung
 * under a foreign post.
 */
function requireComment(call: Call, post: PostRow, id: string): CommentRow {
  const row = call.db.one<CommentRow>('SELECT * FROM map_comments WHERE id = ? AND post_id = ?', id, post.id);
  if (!row) throw notFound();
  return row;
}

/** The post's writer hears of every comment, and whoever is answered of the answer. */
function tellOthers(call: Call, post: PostRow, comment: CommentRow, answered: CommentRow | undefined): void {
  // The caller is in the set from the start, so people aren't told of their own comments.
  const told = new Set([call.me]);
  const tell = (personId: string, type: string, heading: TextKey) => {
    if (told.has(personId)) return;
    // Whoever is told once is skipped afterwards, which makes the order of the two calls below
    // matter.
    told.add(personId);
    const words = `${say(heading, requirePerson(call.db, personId).target_language)}\n${comment.content}`;
    notifyOfDeed(call, personId, words, { type, post: asJson({ id: post.id }) });
  };
  // The post may have been closed to the person answered since they commented, so the question is
  // asked in their name. With nobody answered the id is empty, and the reader isn't used.
  const reader = readerOf({ ...call, me: answered?.creator_id ?? '' });
  // Goes first as the more exact news. If the post's writer is also the one answered, they get
  // this notification and the second call does nothing.
  if (answered && reader.mayRead(post)) tell(answered.creator_id, 'REPLY_COMMENT_POST', 'push_comment_answered');
  tell(post.creator_id, 'COMMENT_POST_AUTHOR', 'push_post_commented');
}

function add(body: Body, call: Call): MapCommentAnswer {
  const post = requirePost(call, body.post_id);
  const [quoteId, replyToId] = [optionalText(body.quote_id), optionalText(body.reply_to_id)];
  const quoted = quoteId ? requireComment(call, post, quoteId) : undefined;
  // Without a reply_to_id the quoted comment is the one answered, so its writer is the one to be
  // told.
  const answered = replyToId ? requireComment(call, post, replyToId) : quoted;
  // Say c1 is a top comment and r1 a reply to it. Quoting c1 gives quote_id c1 and reply_to_id
  // null; quoting r1 gives quote_id c1 as well, with reply_to_id r1. So quote_id names a top
  // comment, and no third level arises.
  const comment: CommentRow = {
    id: randomUUID(),
    post_id: post.id,
    // There are two levels: an answer to a reply stands beside it.
    quote_id: quoted ? (quoted.quote_id ?? quoted.id) : null,
    reply_to_id: answered?.quote_id ? answered.id : null,
    creator_id: call.me,
    content: text(body.content, LONGEST_COMMENT),
    created_at: Date.now(),
  };
  call.db.put('map_comments', { ...comment });
  tellOthers(call, post, comment, answered);
  // Built by the same function as the lists, which takes many rows, hence the list of one and the
  // check that something came back.
  const [record] = commentRecords(call, [comment]);
  if (!record) throw notFound();
  return { comment: record, post: counts(call, post.id) };
}

/** Newest first; replies oldest first. */
export const topComments = (call: Call, postId: string, { limit, offset }: Page): CommentRow[] =>
  call.db.all<CommentRow>(
    'SELECT * FROM map_comments WHERE post_id = ? AND quote_id IS NULL ORDER BY rowid DESC LIMIT ? OFFSET ?',
    postId,
    limit,
    offset,
  );

function list(body: Body, call: Call): MapCommentListAnswer {
  const post = requirePost(call, body.post_id);
  const quoteId = optionalText(body.quote_id);
  const { limit, offset } = page(body);
  // With a quote_id these are the replies below that comment, without it the top comments.
  // Ordering by rowid follows the order of insertion even where two have the same time.
  const rows = quoteId
    ? call.db.all<CommentRow>(
        'SELECT * FROM map_comments WHERE post_id = ? AND quote_id = ? ORDER BY rowid LIMIT ? OFFSET ?',
        post.id,
        quoteId,
        limit,
        offset,
      )
    : topComments(call, post.id, { limit, offset });
  return { comments: commentRecords(call, rows), post: counts(call, post.id) };
}

/** Takes the replies with it. */
function remove(body: Body, call: Call) {
  const post = requirePost(call, body.post_id);
  const comment = requireComment(call, post, text(body.comment_id));
  // Only the comment's own writer may delete it; the writer of the post is refused as well.
  if (comment.creator_id !== call.me) throw forbidden('of_another');
  call.db.run('DELETE FROM map_comments WHERE id = ?', comment.id);
  // Counted after the delete, so the total has also lost the replies that went with it through the
  // cascade on quote_id.
  return { post: counts(call, post.id) };
}

export const mapCommentRoutes: Routes = {
  'map/post/comment': forMembers(add),
  'map/post/get-comments': forVisitors(list),
  'map/post/comment/delete': forMembers(remove),
};
