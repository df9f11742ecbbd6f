/*
 * Serves the posts of a chat, from writing and listing to likes and comments, and defines the
 * tables behind them. A post is an entry of the board that goes with a message in the chat, and
 * the text of that message is a preview made here. What a request sends is read into a PostBody,
 * stored as JSON in the entry and turned into an answer by postRecords. Handlers that hand back an
 * entry are wrapped in withPost, so that the caller gets its whole record.
 */
import { randomUUID } from 'node:crypto';
import type { UploadedFile } from '@/core/network/answers/files';
import type { ContentBlock, PostListAnswer, PostRecord } from '@/core/network/answers/posts';
import { forMembers, type Call, type Routes } from '../kernel/calls';
import { serverTime } from '../kernel/changeClock';
import type { Complete } from '../kernel/complete';
import { ANY_OF, asJson, fromJson } from '../kernel/database';
import type { Feature } from '../kernel/feature';
import { arbitraryAnswer, emptyListsAsNull, type PlainRules } from '../kernel/plain';
import { flag, isRecord, optionalText, recordOr, records, text, type Body } from '../kernel/reading';
import { badRequest, forbidden } from '../kernel/refusal';
import {
  addEntry,
  changeEntry,
  deleteEntry,
  entriesOf,
  findEntry,
  isUnbegunChat,
  requireEntry,
  requireWriter,
  rewriteMessage,
  setPinned,
  usersOf,
  type EntryRow,
} from './board';
import { createComment, deleteComment, like, reactionsOf, unlike, updateComment } from './boardReactions';
import { addCorrection, requireChat } from './chats';
import { runsChat } from './groupRecords';
import { marksUntold } from './messages';
import { categoriesOf, categoryRoutes, categoryTitle } from './postCategories';

/**
 * What the body column of a POST entry holds as JSON. Title and category are columns of their own.
 */
interface PostBody {
  blocks: ContentBlock[];
  images: UploadedFile[];
  attachment_files: UploadedFile[];
}

const EMPTY_BODY: PostBody = { blocks: [], images: [], attachment_files: [] };
/**
 * Counted as string length counts, in UTF-16 units. A longer block is refused, not cut.
 */
const LONGEST_BLOCK = 200_000;
/**
 * Counted in code points. A longer preview is cut, not refused.
 */
const LONGEST_PREVIEW = 200;

/** The text that stands for the post in the chat. */
function previewOf(title: string, { blocks }: PostBody): string {
  // Blocks with nothing but white space, or with only a picture, are passed over.
  const first = blocks.find(block => block.content?.trim())?.content?.trim();
  // Spreading the text splits it by code points, so the cut can't halve an emoji that takes two
  // units. A missing title or text drops out together with the line break. After a title of 50
  // characters and the break, 149 characters of the text fit.
  return [...[title, first].filter(Boolean).join('\n')].slice(0, LONGEST_PREVIEW).join('');
}

const messageOf = (id: string, title: string, body: PostBody) => ({ data: { id, content: previewOf(title, body) } });

/** Entries of one chat. A vote is answered in this form too, when it is liked or commented on. */
function postRecords(call: Call, groupId: string, entries: EntryRow[]): PostRecord[] {
  const { group } = requireChat(call, groupId);
  // Users and reactions are asked for once for the whole list, as categories and views are below,
  // not once for each entry.
  const [userOf, reactions] = [usersOf(call, entries), reactionsOf(call, entries)];
  const categories = new Map(
    categoriesOf(call.db, groupId).map(row => [
      row.id,
      { id: row.id, title: categoryTitle(row, call), type: row.type },
    ]),
  );
  // The ids go in as one value, a JSON list. An entry that nobody has seen has no row in the
  // result, which is why viewsOf falls back to 0.
  const views = call.db.all<{ entry_id: string; n: number }>(
    `SELECT entry_id, count(*) n FROM board_views WHERE entry_id IN ${ANY_OF} GROUP BY entry_id`,
    asJson(entries.map(({ id }) => id)),
  );
  const viewsOf = new Map(views.map(({ entry_id, n }) => [entry_id, n]));
  const postRecord = (entry: EntryRow): Complete<PostRecord, 'category_id' | 'number_index'> => {
    // Only the body of a POST is read as a PostBody. An entry of another kind is answered without
    // blocks, images and files.
    const body = entry.kind === 'POST' ? fromJson(entry.body, EMPTY_BODY) : EMPTY_BODY;
    const creator = userOf(entry);
    return {
      id: entry.id,
      group_id: groupId,
      creator_id: creator.id,
      creator,
      title: entry.title,
      category: categories.get(entry.category_id ?? '') ?? null,
      content: { content: previewOf(entry.title, body), images: body.images, attachment_files: body.attachment_files },
      content_list: body.blocks,
      is_pinned: group.pinned_message_id === entry.message_id,
      is_active: !entry.is_deleted,
      status: entry.is_deleted ? 'DELETED' : 'ACTIVE',
      total_views: viewsOf.get(entry.id) ?? 0,
      created_at: serverTime(entry.created_at),
      updated_at: serverTime(entry.updated_at),
      ...reactions(entry),
    };
  };
  return entries.map(postRecord);
}

/** A route that answers with the whole entry that it has changed. */
const withPost = (handle: (body: Body, call: Call) => EntryRow) =>
  forMembers((body, call) => {
    // The record is built after the handler has run, so a view that event/seen has just stored is
    // counted. Title and body come from the returned row, so a handler must return the row as it
    // is after its change.
    const entry = handle(body, call);
    return postRecords(call, entry.group_id, [entry])[0];
  });

/** The record of an upload, handed on as it came. */
export const fileOf = (file: unknown): UploadedFile => {
  const fields = recordOr(file, {}, 10_000);
  // Fields that this code doesn't know are kept. The url stands last, so that the checked one
  // replaces what was sent.
  return { ...fields, url: text(fields.url, 1000) };
};

function blockOf({ content = '', image, webContent }: Body): ContentBlock {
  // The default replaces only a missing content: null or a number is refused. Exactly 200,000
  // units still pass.
  if (typeof content !== 'string' || content.length > LONGEST_BLOCK) throw badRequest();
  // A link without a url is dropped whole, whatever else it names.
  const link = recordOr(webContent, {}, 10_000);
  return {
    content,
    image: isRecord(image) ? fileOf(image) : undefined,
    webContent: link.url ? { ...link, url: text(link.url, 5000) } : undefined,
  };
}

function writtenIn(body: Body, call: Call, groupId: string) {
  // This also stores the general category if the chat has none yet, so there is always a first one
  // to fall back on below.
  const categories = categoriesOf(call.db, groupId);
  const categoryId = optionalText(body.category_id);
  // A post that is shared into several chats names a category of the first.
  const category = categories.find(({ id }) => id === categoryId) ?? categories[0];
  const written: PostBody = {
    blocks: records(body.content_list).map(blockOf),
    images: records(body.images).map(fileOf),
    attachment_files: records(body.attachment_files).map(fileOf),
  };
  // The blocks go back beside their JSON, because the callers need them for the preview in the
  // chat.
  return { written, columns: { title: text(body.title), category_id: category.id, body: asJson(written) } };
}

/**
 * The id is settled before anything is stored, because both the entry and its message carry it.
 */
export function createPost(body: Body, call: Call, id: string = randomUUID()): EntryRow {
  const { group, signed } = requireWriter(call, text(body.group_id));
  const { written, columns } = writtenIn(body, call, group.id);
  const post = { id, group_id: group.id, kind: 'POST', ...signed, ...columns } as const;
  const entry = addEntry(call, post, messageOf(id, columns.title, written));
  // This has to follow addEntry: what a chat pins is a message, and postRecords finds a pinned
  // post by comparing its message_id.
  if (flag(body.is_pinned)) setPinned(call, entry, true);
  return entry;
}

/** A request without blocks only pins or unpins: the post's text and files stay. */
function update(body: Body, call: Call): EntryRow {
  let entry = requireEntry(call, body.id, 'POST');
  // Stricter than event/delete: somebody who runs the chat may delete another's post, but can't
  // rewrite it, nor pin it by this call.
  if (entry.person_id !== call.me) throw forbidden('of_another');
  requireWriter(call, entry.group_id);
  if (body.content_list !== undefined) {
    const { written, columns } = writtenIn(body, call, entry.group_id);
    // Compared while entry is still the old row, since changeEntry replaces it below. Bodies are
    // compared as JSON text. A new category alone changes neither title nor body, so it isn't a
    // correction.
    const isCorrected = columns.title !== entry.title || columns.body !== entry.body;
    entry = changeEntry(call, entry, columns);
    const message = rewriteMessage(call, entry, messageOf(entry.id, entry.title, written));
    // Without a message there is nothing to attach a correction to, and a text sent again
    // unchanged adds none.
    if (message && isCorrected) addCorrection(call, message, 'EVENT_UPDATED');
  }
  if (body.is_pinned !== undefined) setPinned(call, entry, flag(body.is_pinned));
  return entry;
}

export const postRoutes: Routes = {
  'event/list': forMembers((body, call): PostListAnswer => {
    const [groupId, categoryId] = [text(body.group_id), optionalText(body.category_id)];
    // Answered before postRecords, which would ask for the chat and its categories.
    if (isUnbegunChat(call, groupId)) return { events: [] };
    const posts = entriesOf(call.db, groupId, 'POST').filter(post => !categoryId || post.category_id === categoryId);
    return { events: postRecords(call, groupId, posts) };
  }),
  'event/detail': withPost((body, call) => {
    const entry = findEntry(call.db, text(body.id));
    // A deleted entry is still answered, with the status DELETED, so that a device can learn of
    // the deletion. Its chat is still asked for through requireChat in postRecords.
    return entry?.is_deleted ? entry : requireEntry(call, body.id, 'POST');
  }),
  'event/create': withPost(createPost),
  'event/update': withPost(update),
  'event/delete': forMembers((body, call) => {
    // No kind is named, unlike in event/update and event/seen, so the entry needn't be a POST.
    const entry = requireEntry(call, body.id);
    const { member } = requireChat(call, entry.group_id);
    if (entry.person_id !== call.me && !runsChat(member)) throw forbidden('of_another');
    deleteEntry(call, entry);
    return { is_deleted: true };
  }),
  'event/seen': withPost((body, call) => {
    const entry = requireEntry(call, body.id, 'POST');
    // Entry and person are the key together, so somebody who opens a post three times adds one to
    // total_views.
    call.db.put('board_views', { entry_id: entry.id, person_id: call.me }, 'entry_id, person_id');
    return entry;
  }),
  'event/like': withPost(like),
  'event/unlike': withPost(unlike),
  'event/create-comment': withPost(createComment),
  'event/update-comment': withPost(updateComment),
  'event/delete-comment': withPost(deleteComment),
  ...categoryRoutes,
};

/**
 * Rules by path for the plain form of these calls. The one for event/create-comment cuts the whole
 * record that withPost gives down to three fields.
 */
const plain: PlainRules = {
  calls: {
    'event/list': { answer: emptyListsAsNull },
    'event/update': marksUntold,
    'event/delete': arbitraryAnswer,
    'event/category/delete': arbitraryAnswer,
    'event/create-comment': { answer: ({ id, comment_count, comments }) => ({ id, comment_count, comments }) },
  },
};

/**
 * Deletions are carried on by the foreign keys: a chat takes its categories and entries with it,
 * an entry its views, likes and comments. Of the board tables only board_likes refers to people,
 * so entries, views and comments stay when the row of their person goes. The primary keys of views
 * and likes allow one row for each person and entry.
 */
const tables = `
CREATE TABLE IF NOT EXISTS post_categories (
  id TEXT PRIMARY KEY,
  group_id TEXT NOT NULL REFERENCES groups (id) ON DELETE CASCADE,
  title TEXT NOT NULL,
  icon_url TEXT,
  type TEXT NOT NULL,
  created_at INTEGER NOT NULL
);
CREATE INDEX IF NOT EXISTS post_categories_by_group ON post_categories (group_id);

CREATE TABLE IF NOT EXISTS board_entries (
  id TEXT PRIMARY KEY,
  group_id TEXT NOT NULL REFERENCES groups (id) ON DELETE CASCADE,
  kind TEXT NOT NULL,
  person_id TEXT NOT NULL,
  profile_id TEXT,
  message_id INTEGER NOT NULL,
  category_id TEXT,
  title TEXT NOT NULL DEFAULT '',
  body TEXT NOT NULL,
  close_time INTEGER,
  is_closed INTEGER NOT NULL DEFAULT 0,
  is_deleted INTEGER NOT NULL DEFAULT 0,
  created_at INTEGER NOT NULL,
  updated_at INTEGER NOT NULL
);
CREATE INDEX IF NOT EXISTS board_entries_by_group ON board_entries (group_id, kind, is_deleted);

CREATE TABLE IF NOT EXISTS board_views (
  entry_id TEXT NOT NULL REFERENCES board_entries (id) ON DELETE CASCADE,
  person_id TEXT NOT NULL,
  PRIMARY KEY (entry_id, person_id)
);

CREATE TABLE IF NOT EXISTS board_likes (
  entry_id TEXT NOT NULL REFERENCES board_entries (id) ON DELETE CASCADE,
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  profile_id TEXT,
  PRIMARY KEY (entry_id, person_id)
);

CREATE TABLE IF NOT EXISTS board_comments (
  id TEXT PRIMARY KEY,
  entry_id TEXT NOT NULL REFERENCES board_entries (id) ON DELETE CASCADE,
  quote_id TEXT,
  person_id TEXT NOT NULL,
  profile_id TEXT,
  content TEXT NOT NULL,
  tag_user_ids TEXT NOT NULL,
  updated_at INTEGER NOT NULL
);
CREATE INDEX IF NOT EXISTS board_comments_by_entry ON board_comments (entry_id);
`;

export const postsFeature: Feature = { tables, routes: { chat: postRoutes }, plain };
