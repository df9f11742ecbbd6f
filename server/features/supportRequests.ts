/*
 * Keeps the requests that people write to support, and tells them how many replies they haven't
 * read. Every route that names a request goes through requireOwn, which finds it just for the
 * person who wrote it. A request moves through two marks: once replied_at is set it can no longer
 * be edited and counts as unread, until read-reply sets is_read_reply. The code here reads
 * replied_at but doesn't set it.
 */
import { randomUUID } from 'node:crypto';
import type { SupportRequest, SupportRequestListAnswer, UnreadReplyAnswer } from '@/core/network/answers/support';
import { forMembers, type Call, type Routes } from '../kernel/calls';
import { serverTime } from '../kernel/changeClock';
import { asJson, fromJson } from '../kernel/database';
import type { Feature } from '../kernel/feature';
import { arbitraryAnswer } from '../kernel/plain';
import { optionalText, page, recordOr, records, text, type Body } from '../kernel/reading';
import { forbidden, notFound } from '../kernel/refusal';

/**
 * A row as SQLite gives it: the attached files are JSON text and the read mark is a number.
 * requestRecord turns these into a list and a boolean for the app.
 */
interface RequestRow {
  id: string;
  title: string;
  content: string;
  request_type: string;
  business_id: string | null;
  attached_files: string;
  created_at: number;
  replied_at: number | null;
  is_read_reply: number;
}

/**
 * The fields are named one by one, which keeps person_id out of the answer although SELECT *
 * brings it along.
 */
const requestRecord = (row: RequestRow): SupportRequest => ({
  id: row.id,
  title: row.title,
  content: row.content,
  request_type: row.request_type,
  business_id: row.business_id,
  attached_files: fromJson(row.attached_files, []),
  created_at: serverTime(row.created_at),
  replied_at: row.replied_at === null ? null : serverTime(row.replied_at),
  is_read_reply: row.is_read_reply === 1,
});

/** Somebody else's request is as unknown as one that doesn't exist. */
function requireOwn(call: Call, id: unknown): RequestRow {
  // Id and owner are tested in one query, so both cases end in the same notFound.
  const row = call.db.one<RequestRow>(
    'SELECT * FROM support_requests WHERE id = ? AND person_id = ?',
    text(id),
    call.me,
  );
  if (!row) throw notFound();
  return row;
}

/** Without `attached_files` the files stay as they are. */
const readFields = (body: Body) => ({
  title: text(body.title, 254),
  content: optionalText(body.content, 10_000) ?? '',
  request_type: optionalText(body.request_type) ?? '',
  business_id: optionalText(body.business_id) ?? null,
  ...(body.attached_files !== undefined && {
    attached_files: asJson(records(body.attached_files, 100).map(file => recordOr(file, {}, 5000))),
  }),
});

function create(body: Body, call: Call): SupportRequest {
  const id = randomUUID();
  // The row leaves out replied_at and is_read_reply, and attached_files when none are sent, so the
  // table's defaults fill them: no reply, unread, an empty list. That is why the request is read
  // back for the answer.
  call.db.put('support_requests', { id, person_id: call.me, ...readFields(body), created_at: call.clock.next() });
  return requestRecord(requireOwn(call, id));
}

function update(body: Body, call: Call): SupportRequest {
  const { id, replied_at } = requireOwn(call, body.support_request_id);
  // A request that has a reply is closed to changes, so that the reply keeps matching what was
  // asked.
  if (replied_at !== null) throw forbidden();
  // Apart from the files this replaces everything: leaving out `content` or `request_type` empties
  // it, and leaving out `business_id` sets it to null. The id alone is enough in the condition
  // because requireOwn has tested the owner.
  call.db.update('support_requests', readFields(body), 'id = ?', id);
  return requestRecord(requireOwn(call, id));
}

/**
 * The database cuts the page here, and the index on person and created_at serves both the
 * condition and the order.
 */
function list(body: Body, call: Call): SupportRequestListAnswer {
  const { limit, offset } = page(body);
  const newestFirst = 'SELECT * FROM support_requests WHERE person_id = ? ORDER BY created_at DESC LIMIT ? OFFSET ?';
  return { support_requests: call.db.all<RequestRow>(newestFirst, call.me, limit, offset).map(requestRecord) };
}

/**
 * An aggregate without GROUP BY gives exactly one row even when nothing matches, so the result is
 * there and counts 0.
 */
const countUnread = (call: Call): UnreadReplyAnswer =>
  call.db.one<UnreadReplyAnswer>(
    'SELECT count(*) unread_reply FROM support_requests WHERE person_id = ? AND replied_at IS NOT NULL AND is_read_reply = 0',
    call.me,
  )!;

const routes: Routes = {
  'support/support-request/list': forMembers(list),
  'support/support-request/create': forMembers(create),
  'support/support-request/update': forMembers(update),
  'support/support-request/detail': forMembers((body, call) =>
    requestRecord(requireOwn(call, body.support_request_id)),
  ),
  'support/support-request/unread-reply-number': forMembers((_, call) => countUnread(call)),
  'support/support-request/read-reply': forMembers((body, call) => {
    const { id } = requireOwn(call, body.support_request_id);
    // A request without a reply isn't marked, or a reply that comes later would count as read
    // before anybody saw it. The answer is the new count: of 3 unread replies, reading one leaves
    // 2.
    call.db.update('support_requests', { is_read_reply: 1 }, 'id = ? AND replied_at IS NOT NULL', id);
    return countUnread(call);
  }),
  'support/support-request/delete': forMembers((body, call) => {
    // requireOwn runs while the arguments are worked out, so somebody else's id throws before
    // anything is deleted.
    call.db.run('DELETE FROM support_requests WHERE id = ?', requireOwn(call, body.support_request_id).id);
    return { is_deleted: true };
  }),
};

/**
 * is_read_reply starts at 0 even though there is no reply yet, which is why countUnread also asks
 * for replied_at.
 */
const tables = `
CREATE TABLE IF NOT EXISTS support_requests (
  id TEXT PRIMARY KEY,
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  title TEXT NOT NULL,
  content TEXT NOT NULL,
  request_type TEXT NOT NULL DEFAULT '',
  business_id TEXT,
  attached_files TEXT NOT NULL DEFAULT '[]',
  created_at INTEGER NOT NULL,
  replied_at INTEGER,
  is_read_reply INTEGER NOT NULL DEFAULT 0
);
CREATE INDEX IF NOT EXISTS support_requests_by_person ON support_requests (person_id, created_at);
`;

export const supportRequestsFeature: Feature = {
  tables,
  routes: { profile: routes },
  plain: { calls: { 'support/support-request/delete': arbitraryAnswer } },
};
