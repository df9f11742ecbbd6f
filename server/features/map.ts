import { randomUUID } from 'node:crypto';
import type {
  MapComment,
  MapEventAnswer,
  MapEventListAnswer,
  MapFileData,
  MapImage,
  MapImagesAnswer,
  MapOverviewAnswer,
  MapPost,
  MapPostAnswer,
  MapPostListAnswer,
} from '@/core/network/answers/map';
import { forMembers, forVisitors, type Call, type Routes } from '../kernel/calls';
import { serverTime } from '../kernel/changeClock';
import { ANY_OF, asJson, fromJson } from '../kernel/database';
import type { Feature } from '../kernel/feature';
import {
  listOf,
  number,
  isRecord,
  optionalNumber,
  optionalText,
  page,
  place,
  records,
  text,
  type Body,
} from '../kernel/reading';
import { badRequest, forbidden, notFound } from '../kernel/refusal';
import { distanceKm } from './distance';
import { mapEvents } from './mapEvents';
import { notify } from './notifications';
import { peopleById, relationBetween, requirePerson, userRecord } from './people';

/** Audiences of a post. The ones between go by the label that its writer gave the friendship. */
const [ALL, MINE, FRIENDS] = [100, 101, 105];
const BY_LABEL: Record<number, string> = { 102: 'FAMILY', 103: 'COLLEAGUE', 104: 'WORK', 129: 'OTHERS' };

interface PostRow {
  id: string;
  creator_id: string;
  content: string;
  privacy: string;
  extra: string;
  created_at: number;
}

interface ImageRow {
  id: string;
  post_id: string;
  url: string;
  file: string;
  latitude: number | null;
  longitude: number | null;
}

const likes = (call: Call, id: string) =>
  call.db.one<{ n: number; mine: number }>(
    'SELECT count(*) n, coalesce(sum(person_id = ?), 0) mine FROM map_likes WHERE target_id = ?',
    call.me,
    id,
  ) ?? { n: 0, mine: 0 };

function mapImage(call: Call, row: ImageRow): MapImage {
  const { n, mine } = likes(call, row.id);
  const { id, post_id, latitude, longitude } = row;
  const file = fromJson<MapFileData>(row.file, { url: row.url });
  const at = latitude === null || longitude === null ? {} : { latitude, longitude };
  const file_data = { ...file, ...at, url: row.url };
  return { id, post_id, latitude, longitude, file_data, is_like: mine > 0, total_likes: n };
}

const imagesOf = (call: Call, postId: string): MapImage[] =>
  call.db
    .all<ImageRow>('SELECT * FROM map_images WHERE post_id = ? ORDER BY place', postId)
    .map(row => mapImage(call, row));

const commentCount = (call: Call, postId: string) =>
  call.db.one<{ n: number }>('SELECT count(*) n FROM map_comments WHERE post_id = ?', postId)?.n ?? 0;

function mapPost(call: Call, row: PostRow): MapPost {
  const { n, mine } = likes(call, row.id);
  const extra = fromJson<Body>(row.extra, {});
  return {
    id: row.id,
    creator_id: row.creator_id,
    creator: userRecord(requirePerson(call.db, row.creator_id), relationBetween(call.db, call.me, row.creator_id)),
    content: row.content,
    created_at: serverTime(row.created_at),
    files: imagesOf(call, row.id),
    address: isRecord(extra.address) ? extra.address : null,
    privacy_settings: fromJson<number[]>(row.privacy, [ALL]),
    enable_type_tag: extra.enable_type_tag === true,
    stickers: Array.isArray(extra.stickers) ? extra.stickers : [],
    sticker_category: extra.sticker_category ?? null,
    start_date: optionalText(extra.start_date) ?? null,
    end_date: optionalText(extra.end_date) ?? null,
    is_like: mine > 0,
    total_likes: n,
    total_comments: commentCount(call, row.id),
  };
}

function mayRead(call: Call, row: PostRow): boolean {
  if (row.creator_id === call.me) return true;
  const audience = fromJson<number[]>(row.privacy, [ALL]);
  const friendship = relationBetween(call.db, row.creator_id, call.me);
  if (friendship?.type === 'BLOCK' || relationBetween(call.db, call.me, row.creator_id)?.type === 'BLOCK') return false;
  if (audience.includes(ALL)) return true;
  if (friendship?.type !== 'FRIEND' || audience.includes(MINE)) return false;
  const labels = fromJson<string[]>(friendship.labels, []);
  return audience.includes(FRIENDS) || audience.some(kind => labels.includes(BY_LABEL[kind] ?? ''));
}

function requirePost(call: Call, id: unknown): PostRow {
  const row = call.db.one<PostRow>('SELECT * FROM map_posts WHERE id = ?', text(id));
  if (!row || !mayRead(call, row)) throw notFound();
  return row;
}

function requireOwnPost(call: Call, id: unknown): PostRow {
  const row = requirePost(call, id);
  if (row.creator_id !== call.me) throw forbidden('of_another');
  return row;
}

function list(body: Body, call: Call): MapPostListAnswer {
  const creator = optionalText(body.creator_id) ?? null;
  const rows = call.db.all<PostRow>(
    `SELECT map_posts.*, (SELECT count(*) FROM map_likes WHERE target_id = map_posts.id) liked
       FROM map_posts WHERE creator_id = ?1 OR ?1 IS NULL
      ORDER BY ${body.sort_by === 'total_likes' ? 'liked DESC, ' : ''}created_at DESC`,
    creator,
  );
  const wanted = listOf(body.privacy_settings_filters, number);
  const found = rows.filter(
    row =>
      mayRead(call, row) && (wanted.length === 0 || fromJson<number[]>(row.privacy, []).some(k => wanted.includes(k))),
  );
  const { limit, offset } = page(body);
  return { posts: found.slice(offset, offset + limit).map(row => mapPost(call, row)), total: found.length };
}

const EXTRA = ['address', 'enable_type_tag', 'stickers', 'sticker_category', 'start_date', 'end_date', 'business_id'];

function columnsOf(body: Body, known: Body = {}): Partial<PostRow> {
  const extra = Object.fromEntries(EXTRA.flatMap(key => (body[key] === undefined ? [] : [[key, body[key]]])));
  return {
    ...(body.content === undefined ? {} : { content: optionalText(body.content, 10_000) ?? '' }),
    ...(Array.isArray(body.privacy_settings) ? { privacy: asJson(listOf(body.privacy_settings, number)) } : {}),
    extra: asJson({ ...known, ...extra }),
  };
}

function saveImages(call: Call, postId: string, body: Body): void {
  if (body.images === undefined) return;
  call.db.run('DELETE FROM map_images WHERE post_id = ?', postId);
  records(body.images, 100).forEach((given, nth) => {
    const file = isRecord(given.file_data) ? given.file_data : given;
    const at = place(file.latitude, file.longitude) ?? { latitude: null, longitude: null };
    const image = { id: randomUUID(), post_id: postId, url: text(file.url, 1000), file: asJson(file), place: nth };
    call.db.put('map_images', { ...image, ...at });
  });
}

function create(body: Body, call: Call): MapPostAnswer {
  const id = randomUUID();
  call.db.put('map_posts', { content: '', ...columnsOf(body), id, creator_id: call.me, created_at: Date.now() });
  saveImages(call, id, body);
  return { post: mapPost(call, requirePost(call, id)) };
}

function update(body: Body, call: Call): MapPostAnswer {
  const row = requireOwnPost(call, body.post_id);
  call.db.update('map_posts', columnsOf(body, fromJson<Body>(row.extra, {})), 'id = ?', row.id);
  saveImages(call, row.id, body);
  return { post: mapPost(call, requirePost(call, row.id)) };
}

/** One press likes, the next one takes it back. */
function toggleLike(call: Call, id: string): boolean {
  const removed = call.db.run('DELETE FROM map_likes WHERE target_id = ? AND person_id = ?', id, call.me);
  if (removed === 0) call.db.put('map_likes', { target_id: id, person_id: call.me });
  return removed === 0;
}

interface CommentRow {
  id: string;
  post_id: string;
  quote_id: string | null;
  creator_id: string;
  content: string;
  created_at: number;
}

function comments(call: Call, rows: CommentRow[]): MapComment[] {
  const people = peopleById(
    call.db,
    rows.map(row => row.creator_id),
  );
  return rows.flatMap(({ id, post_id, quote_id, content, creator_id, created_at }) => {
    const creator = people.get(creator_id);
    const replies = call.db.one<{ n: number }>('SELECT count(*) n FROM map_comments WHERE quote_id = ?', id)?.n ?? 0;
    const comment = { id, post_id, quote_id, content, created_at: serverTime(created_at), total_replies: replies };
    return creator ? [{ ...comment, creator: userRecord(creator) }] : [];
  });
}

function addComment(body: Body, call: Call) {
  const post = requirePost(call, body.post_id);
  const quoted = optionalText(body.quote_id) || null;
  if (quoted && !call.db.one('SELECT 1 FROM map_comments WHERE id = ? AND post_id = ?', quoted, post.id))
    throw notFound();
  const row = { id: randomUUID(), post_id: post.id, quote_id: quoted, creator_id: call.me };
  const comment = { ...row, content: text(body.content, 2000), created_at: Date.now() };
  call.db.put('map_comments', comment);
  if (post.creator_id !== call.me) {
    const { name } = requirePerson(call.db, call.me);
    notify(call, post.creator_id, name, comment.content, {
      type: 'COMMENT_POST_AUTHOR',
      post: asJson({ id: post.id }),
    });
  }
  return { comment: comments(call, [comment])[0], post: { total_comments: commentCount(call, post.id) } };
}

function listComments(body: Body, call: Call) {
  const post = requirePost(call, body.post_id);
  const { limit, offset } = page(body);
  const quoted = optionalText(body.quote_id) || null;
  const rows = call.db.all<CommentRow>(
    'SELECT * FROM map_comments WHERE post_id = ? AND quote_id IS ? ORDER BY created_at DESC LIMIT ? OFFSET ?',
    post.id,
    quoted,
    limit,
    offset,
  );
  return { comments: comments(call, rows), post: { total_comments: commentCount(call, post.id) } };
}

function near(body: Body, call: Call): MapImagesAnswer {
  const centre = place(body.latitude, body.longitude);
  if (!centre) throw badRequest();
  const within = optionalNumber(body.radius) ?? 10;
  const rows = call.db.all<ImageRow & { creator_id: string }>(
    `SELECT map_images.*, creator_id FROM map_images JOIN map_posts ON map_posts.id = post_id
      WHERE latitude IS NOT NULL AND (creator_id = ?1 OR ?1 IS NULL)`,
    optionalText(body.creator_id) || null,
  );
  const found = rows.filter(
    row => distanceKm(centre, { latitude: row.latitude ?? 0, longitude: row.longitude ?? 0 }) <= within,
  );
  return { images: readable(call, found).map(row => mapImage(call, row)) };
}

/** Pictures of posts that the caller may read. */
function readable(call: Call, rows: ImageRow[]): ImageRow[] {
  const posts = call.db.all<PostRow>(
    `SELECT * FROM map_posts WHERE id IN ${ANY_OF}`,
    asJson(rows.map(row => row.post_id)),
  );
  const allowed = new Set(posts.filter(post => mayRead(call, post)).map(post => post.id));
  return rows.filter(row => allowed.has(row.post_id));
}

function overview(body: Body, call: Call): MapOverviewAnswer {
  const owner = optionalText(body.user_id) || call.me;
  const count = (what: string, from: string, person: string) =>
    call.db.one<{ n: number }>(`SELECT count(${what}) n FROM ${from}`, person)?.n ?? 0;
  const images = 'map_images JOIN map_posts ON map_posts.id = post_id WHERE creator_id = ?';
  return {
    total_post: count('*', 'map_posts WHERE creator_id = ?', owner),
    total_post_with_locations: count('DISTINCT post_id', `${images} AND latitude IS NOT NULL`, owner),
    total_my_images: count('*', images, call.me),
    total_album_images: count('*', images, owner),
  };
}

const mapRoutes: Routes = {
  'map/overview': forMembers(overview),
  'map/post/list': forVisitors(list),
  'map/post/detail': forVisitors((body, call): MapPostAnswer => ({
    post: mapPost(call, requirePost(call, body.post_id)),
  })),
  'map/post/create-v2': forMembers(create),
  'map/post/update': forMembers(update),
  'map/post/delete': forMembers((body, call) => {
    call.db.run('DELETE FROM map_posts WHERE id = ?', requireOwnPost(call, body.post_id).id);
    return { is_deleted: true };
  }),
  'map/post/like': forMembers((body, call): MapPostAnswer => {
    const row = requirePost(call, body.post_id);
    toggleLike(call, row.id);
    return { post: mapPost(call, row) };
  }),
  'map/post/comment': forMembers(addComment),
  'map/post/get-comments': forVisitors(listComments),
  'map/image/get-near': forVisitors(near),
  'map/event/list-by-language': forVisitors((_, call): MapEventListAnswer => ({
    map_events: mapEvents(call.language),
  })),
  'map/event/detail': forVisitors((body, call): MapEventAnswer => {
    const found = mapEvents(call.language).find(event => event.id === body.map_event_id);
    if (!found) throw notFound();
    return { map_event: found };
  }),
};

const tables = `
CREATE TABLE IF NOT EXISTS map_posts (
  id TEXT PRIMARY KEY,
  creator_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  content TEXT NOT NULL,
  privacy TEXT NOT NULL DEFAULT '[]',
  extra TEXT NOT NULL DEFAULT '{}',
  created_at INTEGER NOT NULL
);

CREATE TABLE IF NOT EXISTS map_images (
  id TEXT PRIMARY KEY,
  post_id TEXT NOT NULL REFERENCES map_posts (id) ON DELETE CASCADE,
  url TEXT NOT NULL,
  file TEXT NOT NULL,
  latitude REAL,
  longitude REAL,
  place INTEGER NOT NULL
);
CREATE INDEX IF NOT EXISTS map_images_by_post ON map_images (post_id);

-- target_id is a post or an image.
CREATE TABLE IF NOT EXISTS map_likes (
  target_id TEXT NOT NULL,
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  PRIMARY KEY (target_id, person_id)
);

CREATE TABLE IF NOT EXISTS map_comments (
  id TEXT PRIMARY KEY,
  post_id TEXT NOT NULL REFERENCES map_posts (id) ON DELETE CASCADE,
  quote_id TEXT REFERENCES map_comments (id) ON DELETE CASCADE,
  creator_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  content TEXT NOT NULL,
  created_at INTEGER NOT NULL
);
`;

export const mapFeature: Feature = { tables, routes: { social: mapRoutes } };
