/*
 * Decides which map posts a caller may see and builds the records that answers carry for posts,
 * pictures, likes and comments. requirePost and requireOwnPost turn an id into a row the caller
 * may use, and readerOf holds the caller's relations so that a list of posts has to load them just
 * once. mapPost then gathers likes, pictures, stickers and shop around one row, while threads does
 * the same for comments and their first replies. The builders check no audience themselves, so a
 * row has to pass mayRead or requirePost before it reaches them.
 */
import type {
  MapFileData,
  MapImage,
  MapPost,
  MapPostBusiness,
  MapPostComment,
  MapPostLike,
  StickerRecord,
} from '@/core/network/answers/map';
import type { UserRecord } from '@/core/network/answers/profiles';
import type { Call } from '../kernel/calls';
import { serverTime } from '../kernel/changeClock';
import type { Complete } from '../kernel/complete';
import { ANY_OF, asJson, fromJson, type Database } from '../kernel/database';
import { isRecord, optionalText, text, type Body } from '../kernel/reading';
import { forbidden, notFound } from '../kernel/refusal';
import { findPerson, peopleById, userRecord, type Relation } from './people';
import { stickerCategoryById, stickersById } from './stickers';

/** Audiences of a post. Every post carries `MINE`: its writer always sees it. */
export const Audience = { ALL: 100, MINE: 101, FAMILY: 102, COLLEAGUE: 103, WORK: 104, FRIENDS: 105, OTHERS: 129 };

/** These go by the label that a person gave the friendship. "WORK" is no longer offered, but friends may still have it. */
const BY_LABEL = new Map([
  ['FAMILY', Audience.FAMILY],
  ['COLLEAGUE', Audience.COLLEAGUE],
  ['COMPANY', Audience.WORK],
  ['WORK', Audience.WORK],
]);

/**
 * Columns as stored: `privacy` is JSON text with a list of audience numbers, `extra` is JSON text
 * with the optional settings of the post.
 */
export interface PostRow {
  id: string;
  creator_id: string;
  content: string;
  privacy: string;
  extra: string;
  created_at: number;
}

/**
 * Read through PLACED_IMAGES, the same shape can hold a position that comes from the post's
 * address.
 */
export interface ImageRow {
  id: string;
  post_id: string;
  url: string;
  file: string;
  latitude: number | null;
  longitude: number | null;
}

export interface CommentRow {
  id: string;
  post_id: string;
  /** The top-level comment of a reply. */
  quote_id: string | null;
  /** The reply that this one answers. */
  reply_to_id: string | null;
  creator_id: string;
  content: string;
  created_at: number;
}

// --- Who may see what ---

/** What one person is to another, as audiences. */
function kindsOf(relation: Relation | undefined): number[] {
  // Whoever is not a friend, or has no relation at all, is only OTHERS. Friends never get OTHERS,
  // so a post for [101, 129] stays hidden from them.
  if (relation?.type !== 'FRIEND') return [Audience.OTHERS];
  const labels = fromJson<string[]>(relation.labels, []);
  // A friend labelled FAMILY and something unknown gives [105, 102]: unknown labels add nothing,
  // and FRIENDS holds whatever the labels say.
  return [Audience.FRIENDS, ...labels.flatMap(label => BY_LABEL.get(label) ?? [])];
}

/** Reads the caller's relations once, for lists of many posts. */
export function readerOf({ db, me }: Call) {
  const relations = (column: 'person_id' | 'other_id', key: 'person_id' | 'other_id') =>
    new Map(db.all<Relation>(`SELECT * FROM relations WHERE ${column} = ?`, me).map(row => [row[key], row]));
  // `mine` says what others are to the caller, `theirs` what the caller is to them; the two can
  // differ in type and labels. Without a signed-in caller both stay undefined, and the reader
  // counts as a stranger to everybody.
  const [mine, theirs] = me ? [relations('person_id', 'other_id'), relations('other_id', 'person_id')] : [];

  return {
    relationTo: (personId: string) => mine?.get(personId),

    /** The writer decides by what the reader is to them. */
    mayRead({ creator_id, privacy }: Pick<PostRow, 'creator_id' | 'privacy'>): boolean {
      if (creator_id === me) return true;
      const relation = theirs?.get(creator_id);
      // A block on either side outweighs the audience, so it hides posts for ALL too.
      if (relation?.type === 'BLOCK' || mine?.get(creator_id)?.type === 'BLOCK') return false;
      const audience = fromJson<number[]>(privacy, [Audience.ALL]);
      // With privacy [101, 102], a friend whom the writer labelled FAMILY has [105, 102] and
      // matches on 102; a friend without a label has only [105] and is refused.
      return audience.includes(Audience.ALL) || kindsOf(relation).some(kind => audience.includes(kind));
    },

    /** The reader chooses by what the writer is to them. */
    isWanted({ creator_id }: Pick<PostRow, 'creator_id'>, filters: readonly number[]): boolean {
      if (filters.length === 0 || filters.includes(Audience.ALL)) return true;
      // The caller's own posts are MINE and nothing else, so a filter of FRIENDS alone leaves them
      // out.
      const kinds = creator_id === me ? [Audience.MINE] : kindsOf(mine?.get(creator_id));
      return kinds.some(kind => filters.includes(kind));
    },
  };
}

export function requirePost(call: Call, id: unknown): PostRow {
  const row = call.db.one<PostRow>('SELECT * FROM map_posts WHERE id = ?', text(id));
  // A post that is not for the caller fails just like one that doesn't exist, so the answer
  // doesn't give away that it is there.
  if (!row || !readerOf(call).mayRead(row)) throw notFound();
  return row;
}

export function requireOwnPost(call: Call, id: unknown): PostRow {
  const row = requirePost(call, id);
  if (row.creator_id !== call.me) throw forbidden('of_another');
  return row;
}

// --- Likes ---

export const likes = ({ db, me }: Call, id: string) =>
  db.one<{ n: number; mine: number }>(
    'SELECT count(*) n, coalesce(sum(person_id = ?), 0) mine FROM map_likes WHERE target_id = ?',
    me,
    id,
  ) ?? { n: 0, mine: 0 };

/** Newest first. */
export function likers({ db }: Call, id: string, limit: number, offset = 0): UserRecord[] {
  // Sorting by rowid goes by insertion, so a like taken back and given again counts as a new one.
  const rows = db.all<{ person_id: string }>(
    'SELECT person_id FROM map_likes WHERE target_id = ? ORDER BY rowid DESC LIMIT ? OFFSET ?',
    id,
    limit,
    offset,
  );
  const ids = rows.map(({ person_id }) => person_id);
  const people = peopleById(db, ids);
  // peopleById gives a map, so the order is restored from `ids`. Likers without a person record
  // drop out, and the list may be shorter than `limit`.
  return ids.flatMap(personId => people.get(personId) ?? []).map(person => userRecord(person));
}

/** One press likes, the next one takes it back. Returns whether it is liked now. */
export function toggleLike({ db, me }: Call, id: string): boolean {
  // Deleting first saves a separate look: 1 row removed means it was liked and is not any more, 0
  // means there was nothing to take back, so the like is added.
  const removed = db.run('DELETE FROM map_likes WHERE target_id = ? AND person_id = ?', id, me);
  if (removed === 0) db.put('map_likes', { target_id: id, person_id: me });
  return removed === 0;
}

// --- Records ---

const placed = (column: string) =>
  `coalesce(${column}, iif(extra ->> '$.enable_type_tag', extra ->> '$.address.${column}', NULL)) ${column}`;

/**
 * Pictures with what their post says of them. Each stands where it was taken; if an offer's doesn't say that, it stands
 * at the offer's address.
 */
export const PLACED_IMAGES = `(
  SELECT map_images.id, post_id, url, file, place, ${placed('latitude')}, ${placed('longitude')}, creator_id, privacy, extra
    FROM map_images JOIN map_posts ON map_posts.id = post_id)`;

const tagsOf = (extra: Body, language: string): StickerRecord[] =>
  stickersById(Array.isArray(extra.stickers) ? extra.stickers.map(String) : [], language);

export function mapImage(call: Call, row: ImageRow): MapImage {
  const { n, mine } = likes(call, row.id);
  const { id, post_id, latitude, longitude } = row;
  const post = call.db.one<PostRow>('SELECT * FROM map_posts WHERE id = ?', post_id);
  const extra = fromJson<Body>(post?.extra, {});
  // Half a position is no position: only with both numbers does it overwrite what the stored file
  // data says.
  const at = latitude === null || longitude === null ? {} : { latitude, longitude };
  return {
    id,
    post_id,
    latitude,
    longitude,
    file_data: { ...fromJson<MapFileData>(row.file, { url: row.url }), ...at, url: row.url },
    is_like: mine > 0,
    total_likes: n,
    created_at: serverTime(post?.created_at ?? 0),
    enable_type_tag: extra.enable_type_tag === true,
    stickers: tagsOf(extra, call.language),
  };
}

const imagesOf = (call: Call, postId: string): MapImage[] =>
  call.db
    .all<ImageRow>(`SELECT * FROM ${PLACED_IMAGES} WHERE post_id = ? ORDER BY place`, postId)
    .map(row => mapImage(call, row));

/**
 * Replies count as well: two comments with three replies each make 8.
 */
export const commentCount = (db: Database, postId: string): number =>
  db.one<{ n: number }>('SELECT count(*) n FROM map_comments WHERE post_id = ?', postId)?.n ?? 0;

function businessOf(db: Database, extra: Body): MapPostBusiness | null {
  const id = optionalText(extra.business_id) ?? '';
  const shop = db.one<Record<'name' | 'avatar' | 'address' | 'areas', string>>('SELECT * FROM shops WHERE id = ?', id);
  if (!shop) return null;
  const { name, avatar, address, areas } = shop;
  return { id, name, avatar, address: fromJson(address, {}), business_areas: fromJson<string[]>(areas, []) };
}

/** Shown beside a post's count of likes. */
const FACES = 5;

/**
 * For a list, hand in one `reader`; the default reads the caller's relations anew for each post.
 * It serves only to describe the creator here, not to check the audience.
 */
export function mapPost(call: Call, row: PostRow, reader = readerOf(call)): Complete<MapPost, 'comments'> {
  const { db, language } = call;
  const { n, mine } = likes(call, row.id);
  const extra = fromJson<Body>(row.extra, {});
  const creator = findPerson(db, row.creator_id);
  return {
    id: row.id,
    creator_id: row.creator_id,
    creator: creator ? userRecord(creator, reader.relationTo(row.creator_id)) : null,
    content: row.content,
    created_at: serverTime(row.created_at),
    files: imagesOf(call, row.id),
    address: isRecord(extra.address) ? extra.address : null,
    privacy_settings: fromJson<number[]>(row.privacy, [Audience.ALL]),
    enable_type_tag: extra.enable_type_tag === true,
    stickers: tagsOf(extra, language),
    sticker_category: stickerCategoryById(optionalText(extra.sticker_category) ?? '', language) ?? null,
    start_date: optionalText(extra.start_date) ?? null,
    end_date: optionalText(extra.end_date) ?? null,
    is_like: mine > 0,
    total_likes: n,
    likes: likers(call, row.id, FACES).map((liker): MapPostLike => ({ creator: liker })),
    total_comments: commentCount(db, row.id),
    business_id: optionalText(extra.business_id) ?? null,
    business_data: businessOf(db, extra),
    channel_id: optionalText(extra.channel_id) ?? null,
    dynamic_link: `${call.url}/map_post/${row.id}`,
  };
}

/** The post that a customer's chat is about, as both sides see it at the top of the chat. */
export function askedPost(db: Database, id: unknown): Body | undefined {
  const post = db.one<PostRow>('SELECT * FROM map_posts WHERE id = ?', optionalText(id) ?? '');
  if (!post) return undefined;
  // Only the first picture by `place` is taken, so `files` has one entry or none.
  const images = db.all<ImageRow>('SELECT * FROM map_images WHERE post_id = ? ORDER BY place LIMIT 1', post.id);
  const files = images.map(({ url }) => ({ file_data: { url } }));
  // Built without a call, so there is no caller's language to go by and both sides get the same
  // record.
  return { id: post.id, content: post.content, files, stickers: tagsOf(fromJson<Body>(post.extra, {}), 'en') };
}

// --- Comments ---

const FIRST_REPLIES = 3;

const repliesOf = (db: Database, commentId: string, limit: number) =>
  db.all<CommentRow>('SELECT * FROM map_comments WHERE quote_id = ? ORDER BY rowid LIMIT ?', commentId, limit);

export function commentRecords({ db }: Call, rows: readonly CommentRow[]): Omit<MapPostComment, 'replies'>[] {
  // The answered comments are fetched in one query for all rows. A null `reply_to_id` in the list
  // matches nothing.
  const answered = db.all<{ id: string; creator_id: string }>(
    `SELECT id, creator_id FROM map_comments WHERE id IN ${ANY_OF}`,
    asJson(rows.map(row => row.reply_to_id)),
  );
  const people = peopleById(
    db,
    [...rows, ...answered].map(row => row.creator_id),
  );
  const answeredUser = new Map(answered.map(row => [row.id, people.get(row.creator_id)]));
  return rows.flatMap(({ id, post_id, quote_id, reply_to_id, content, creator_id, created_at }) => {
    const creator = people.get(creator_id);
    // A comment whose writer is not found is left out, so fewer records than rows can come back.
    if (!creator) return [];
    const replyTo = reply_to_id && answeredUser.get(reply_to_id);
    // Counted by `quote_id`, which names top-level comments, so a record that is itself a reply
    // gets 0. `remaining_replies` starts at the full count, as no replies are attached yet.
    const replies = db.one<{ n: number }>('SELECT count(*) n FROM map_comments WHERE quote_id = ?', id)?.n ?? 0;
    return {
      id,
      post_id,
      quote_id: quote_id ?? '',
      reply_to: replyTo ? { id: reply_to_id, creator: userRecord(replyTo) } : null,
      content,
      creator: userRecord(creator),
      created_at: serverTime(created_at),
      updated_at: serverTime(created_at),
      total_replies: replies,
      remaining_replies: replies,
    };
  });
}

function withReplies(call: Call, comment: MapPostComment): MapPostComment {
  const replies = commentRecords(call, repliesOf(call.db, comment.id, FIRST_REPLIES));
  // Of 8 replies, 3 are attached and 5 remain to be asked for.
  return { ...comment, replies, remaining_replies: (comment.total_replies ?? 0) - replies.length };
}

/** Top-level comments with their first replies. */
export const threads = (call: Call, rows: readonly CommentRow[]): MapPostComment[] =>
  commentRecords(call, rows).map(comment => withReplies(call, comment));
