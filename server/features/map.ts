/*
 * Lists, shows, writes, likes and deletes the posts of the map, and declares the tables for posts,
 * pictures, likes and comments. Reads pass through requirePost or a reader, which decide what the
 * caller may see. Writes turn the request into columns with columnsOf, store the post, then its
 * pictures with saveImages, and answer with the post read back from the database. Likes and new
 * posts may also send notifications, in the language of whoever receives them. The routes for
 * pictures and comments come from their own modules and are served under this same feature.
 */
import { randomUUID } from 'node:crypto';
import type {
  MapEventListAnswer,
  MapPostAnswer,
  MapPostLikersAnswer,
  MapPostListAnswer,
} from '@/core/network/answers/map';
import type { MapEventDetail } from '@/core/network/answers/mapAlbums';
import { forMembers, forVisitors, type Call, type Routes } from '../kernel/calls';
import { asJson, fromJson } from '../kernel/database';
import type { Feature } from '../kernel/feature';
import { arbitraryAnswer, emptyListsAsNull, type PlainRules } from '../kernel/plain';
import {
  flag,
  ids,
  isRecord,
  listOf,
  number,
  optionalText,
  page,
  place,
  recordOr,
  records,
  text,
  type Body,
} from '../kernel/reading';
import { notFound } from '../kernel/refusal';
import { say } from '../kernel/texts';
import { ownFolder } from './folders';
import { mapCommentRoutes, topComments } from './mapComments';
import { mapEvents } from './mapEvents';
import { mapImageRoutes } from './mapImages';
import {
  Audience,
  likers,
  mapPost,
  readerOf,
  requireOwnPost,
  requirePost,
  toggleLike,
  threads,
  type ImageRow,
  type PostRow,
} from './mapPostRecords';
import { hasTold, notifyOfDeed } from './notifications';
import { spendStickers } from './ownStickers';
import { requirePerson, type Person } from './people';

/**
 * Loads the rows of one creator, or of everybody, and decides in code who may read them, so the
 * page can be cut only afterwards. The value of sort_by is compared and not put into the SQL.
 */
function list(body: Body, call: Call): MapPostListAnswer {
  // An empty creator_id becomes null too, and with null the condition `?1 IS NULL` lets the posts
  // of everybody through.
  const creator = optionalText(body.creator_id) || null;
  const wanted = creator ? [] : listOf(body.privacy_settings_filters, number);
  const reader = readerOf(call);
  const rows = call.db.all<PostRow>(
    `SELECT map_posts.*, (SELECT count(*) FROM map_likes WHERE target_id = map_posts.id) liked
       FROM map_posts WHERE creator_id = ?1 OR ?1 IS NULL
      ORDER BY ${body.sort_by === 'total_likes' ? 'liked DESC, ' : ''}created_at DESC, rowid DESC`,
    creator,
  );
  // Filtering comes before slicing, so limit and offset count posts that the caller may read. With
  // limit 20 and offset 20 the answer holds the 21st to 40th of those; a LIMIT in the query would
  // give pages with gaps.
  const found = rows.filter(row => reader.mayRead(row) && reader.isWanted(row, wanted));
  const { limit, offset } = page(body);
  return { posts: found.slice(offset, offset + limit).map(row => mapPost(call, row, reader)) };
}

/**
 * The page of comments that comes along with a single post; further ones are fetched through the
 * routes for comments.
 */
const FIRST_COMMENTS = { limit: 20, offset: 0 };

/**
 * Reads the post anew by its id, so after create or update the answer shows what was stored, and a
 * caller who may not have the post is stopped by requirePost.
 */
const answer = (call: Call, id: unknown): MapPostAnswer => {
  const row = requirePost(call, id);
  return { post: { ...mapPost(call, row), comments: threads(call, topComments(call, row.id, FIRST_COMMENTS)) } };
};

// --- Writing ---

const EXTRA: Record<string, (value: unknown) => unknown> = {
  address: value => (isRecord(value) ? recordOr(value, {}, 10_000) : null),
  enable_type_tag: flag,
  // Whatever the request sends, no more than 20 stickers are stored, the same number that create
  // passes on when it spends them.
  stickers: value => listOf(value, id => text(id)).slice(0, 20),
  // Null, not undefined, marks a value that was named but is empty. Here and in the keys below it
  // replaces what the post had before.
  sticker_category: value => optionalText(value) ?? null,
  start_date: value => optionalText(value) ?? null,
  end_date: value => optionalText(value) ?? null,
  business_id: value => optionalText(value) ?? null,
};

/** Only what the request names; the rest stays. */
function columnsOf(body: Body, call: Call, known: Body = {}): Partial<PostRow> {
  // Undefined alone counts as not named. A key that is sent as null is read like any other and
  // overwrites the known value.
  const given = Object.entries(EXTRA).flatMap(([key, read]) =>
    body[key] === undefined ? [] : [[key, read(body[key])]],
  );
  // The later spread wins: keys from the request replace the known ones, and the others survive.
  // As channel_id isn't a key of EXTRA, a request can't set it; on an update it comes from the
  // stored record, and a new folder is asked for only if there is none.
  const extra: Body = { ...known, ...Object.fromEntries(given) };
  // Buyers write to the seller in a chat that lies in a folder of the seller's.
  if (extra.enable_type_tag === true) extra.channel_id ??= ownFolder(call);
  // Columns that weren't named are left out altogether, so that an update doesn't touch them and
  // create keeps its defaults. The column extra is written whole each time, which is why an update
  // must pass in the known record.
  return {
    ...(body.content === undefined ? {} : { content: optionalText(body.content, 10_000) ?? '' }),
    ...(Array.isArray(body.privacy_settings) ? { privacy: asJson(listOf(body.privacy_settings, number)) } : {}),
    extra: asJson(extra),
  };
}

/** A picture that the post had already keeps its id, and with it its likes. */
function saveImages({ db }: Call, postId: string, body: Body): void {
  // No list of images means no change, whereas an empty list goes on and removes them all.
  if (body.images === undefined) return;
  // Has to be read before the delete below, which would leave nothing to recognise the old
  // pictures by.
  const known = new Map(
    db.all<ImageRow>('SELECT * FROM map_images WHERE post_id = ?', postId).map(row => [row.url, row]),
  );
  // All rows go and those still wanted are put back, which drops the missing ones and renews the
  // order in one go. The table map_likes holds no reference to map_images, so likes outlast this
  // and belong again to a picture that returns under its id.
  db.run('DELETE FROM map_images WHERE post_id = ?', postId);
  records(body.images, 100).forEach((given, nth) => {
    const file = isRecord(given.file_data) ? given.file_data : given;
    const url = text(file.url, 1000);
    const kept = known.get(url);
    // If the same url is given twice, the first takes over the old row and the second gets a new
    // id. Otherwise both would claim one primary key.
    known.delete(url);
    const at = place(file.latitude, file.longitude) ?? { latitude: null, longitude: null };
    // A kept row also keeps its stored file and position; the values in the request count for new
    // pictures. The position is either complete or null in both parts.
    const image = kept ?? { id: randomUUID(), post_id: postId, url, file: asJson(recordOr(file)), ...at };
    // The place comes last in the spread, so that a kept row takes its new position in the list,
    // counted from 0, instead of its old one.
    db.put('map_images', { ...image, place: nth });
  });
}

/** Only friends who have asked for it: everybody's posts would drown the rest of the list of notifications. */
function tellFriends(call: Call, post: PostRow): void {
  const friends = call.db.all<Person>(
    `SELECT people.* FROM relations JOIN people ON people.id = other_id
      WHERE person_id = ? AND type = 'FRIEND' AND settings ->> '$.enable_map_post_notifications'`,
    call.me,
  );
  for (const { id, target_language } of friends) {
    // The reader is built as if the friend were calling, so that a friend outside the post's
    // audience isn't told of it.
    if (!readerOf({ ...call, me: id }).mayRead(post)) continue;
    // An empty content is filtered out, or the words would end in a bare line break.
    const words = [say('push_post_created', target_language), post.content].filter(Boolean).join('\n');
    notifyOfDeed(call, id, words, { type: 'CREATE_POST', post: asJson({ id: post.id }) });
  }
}

/** A request that is repeated because its answer was lost makes no second post. */
function create(body: Body, call: Call): MapPostAnswer {
  // An empty request id becomes null. In SQL nothing equals null, so requests without an id don't
  // find each other's posts and each makes its own.
  const requestId = call.requestId || null;
  // The creator belongs to the search, so that an id which somebody else happens to have used
  // doesn't lead to that person's post.
  const known = call.db.one<PostRow>(
    'SELECT * FROM map_posts WHERE request_id = ? AND creator_id = ?',
    requestId,
    call.me,
  );
  // Leaves before pictures, stickers and notifications, so a repeat doesn't spend or announce
  // anything again.
  if (known) return answer(call, known.id);
  const row = { id: randomUUID(), creator_id: call.me, request_id: requestId, created_at: Date.now() };
  // Defaults stand first and give way to what the request names. The post must be stored before
  // its pictures, whose post_id refers to it.
  call.db.put('map_posts', { content: '', privacy: asJson([Audience.ALL]), ...columnsOf(body, call), ...row });
  saveImages(call, row.id, body);
  if (flag(body.enable_type_tag)) spendStickers(call.db, call.me, ids(body.stickers ?? [], 20), row.id);
  // Read back because `row` lacks the content and the privacy, and both are needed to choose the
  // friends and to write the words.
  tellFriends(call, requirePost(call, row.id));
  return answer(call, row.id);
}

function update(body: Body, call: Call): MapPostAnswer {
  const row = requireOwnPost(call, body.post_id);
  // The stored extra goes in as the known record. Without it, an update that names just the
  // content would wipe the stickers, dates and address.
  call.db.update('map_posts', columnsOf(body, call, fromJson<Body>(row.extra, {})), 'id = ?', row.id);
  saveImages(call, row.id, body);
  return answer(call, row.id);
}

function like(body: Body, call: Call): MapPostAnswer {
  const row = requirePost(call, body.post_id);
  // The writer hears of a like only when it is set, not when it is taken back, and not of their
  // own.
  if (toggleLike(call, row.id) && row.creator_id !== call.me) {
    const { target_language } = requirePerson(call.db, row.creator_id);
    const words = [say('push_post_liked', target_language), row.content].filter(Boolean).join('\n');
    const [type, liked] = ['LIKE_POST', asJson({ id: row.id })];
    // The question uses the same type and post JSON as the notification itself, so the two must
    // stay alike for an earlier one to be recognised, as when a like is withdrawn and given again.
    if (!hasTold(call, row.creator_id, type, liked)) notifyOfDeed(call, row.creator_id, words, { type, post: liked });
  }
  return { post: mapPost(call, row) };
}

const mapRoutes: Routes = {
  ...mapImageRoutes,
  ...mapCommentRoutes,
  'map/post/list': forVisitors(list),
  'map/post/detail': forVisitors((body, call) => answer(call, body.post_id)),
  'map/post/create-v2': forMembers(create),
  'map/post/update': forMembers(update),
  'map/post/delete': forMembers((body, call) => {
    // The argument is worked out first, so requireOwnPost refuses before anything is deleted.
    // Pictures and comments follow by the cascades declared in the tables below.
    call.db.run('DELETE FROM map_posts WHERE id = ?', requireOwnPost(call, body.post_id).id);
    return { is_deleted: true };
  }),
  'map/post/like': forMembers(like),
  'map/post/liked-users': forVisitors((body, call): MapPostLikersAnswer => {
    const { limit, offset } = page(body);
    return { creators: likers(call, requirePost(call, body.post_id).id, limit, offset) };
  }),
  'map/event/list-by-language': forVisitors((_, call): MapEventListAnswer => ({
    map_events: mapEvents(call.language),
  })),
  'map/event/detail': forVisitors((body, call): MapEventDetail => {
    // Searches the list in the caller's language, the same one that the list route gives, so its
    // ids are valid here.
    const found = mapEvents(call.language).find(event => event.id === body.map_event_id);
    if (!found) throw notFound();
    return { map_event: { ...found, media: { url: found.avatar, ratio: 49 } } };
  }),
};

/**
 * Each statement can run again on an existing database, but IF NOT EXISTS also means that a column
 * added here doesn't reach a table that is already there. The columns privacy, extra and file hold
 * JSON as text. The double key of map_likes allows one like for each person and target.
 */
const tables = `
CREATE TABLE IF NOT EXISTS map_posts (
  id TEXT PRIMARY KEY,
  creator_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  content TEXT NOT NULL,
  privacy TEXT NOT NULL DEFAULT '[]',
  extra TEXT NOT NULL DEFAULT '{}',
  -- Of the request that made it.
  request_id TEXT,
  created_at INTEGER NOT NULL
);
CREATE INDEX IF NOT EXISTS map_posts_by_request ON map_posts (request_id);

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
  reply_to_id TEXT,
  creator_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  content TEXT NOT NULL,
  created_at INTEGER NOT NULL
);
CREATE INDEX IF NOT EXISTS map_comments_by_post ON map_comments (post_id);
CREATE INDEX IF NOT EXISTS map_comments_by_quote ON map_comments (quote_id);
`;

/** A like answers with what has changed, and without the post's id. */
const plain: PlainRules = {
  calls: {
    'map/post/list': { answer: emptyListsAsNull },
    'map/post/delete': arbitraryAnswer,
    'map/post/like': {
      answer: ({ post }) => (isRecord(post) ? { post: { is_like: post.is_like, total_likes: post.total_likes } } : {}),
    },
  },
};

export const mapFeature: Feature = { tables, routes: { social: mapRoutes }, plain };
