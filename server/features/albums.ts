/*
 * Keeps the photo albums of a chat and the pictures in them. Each route first settles whether the
 * caller belongs to the chat, then whether they may write there or change what somebody else
 * added, and only then touches the rows. Album answers are built by albumRecord, which reads the
 * pictures afresh, so they show the state after the change. Owners are shown through ownerOf,
 * which puts the anonymous profile in place of the person for everyone else.
 */
import { randomUUID } from 'node:crypto';
import type {
  AlbumAnswer,
  AlbumImage,
  AlbumImagesAnswer,
  AlbumListAnswer,
  AlbumRecord,
  NewAlbumMediaAnswer,
} from '@/core/network/answers/albums';
import type { UploadedFile } from '@/core/network/answers/files';
import { forMembers, type Call, type Routes } from '../kernel/calls';
import { readTime, serverTime } from '../kernel/changeClock';
import type { Complete } from '../kernel/complete';
import { ANY_OF, asJson, fromJson } from '../kernel/database';
import type { Feature } from '../kernel/feature';
import type { PlainRules } from '../kernel/plain';
import { ids, optionalText, records, text, type Body } from '../kernel/reading';
import { badRequest, forbidden, notFound } from '../kernel/refusal';
import { isUnbegunChat, requireWriter } from './board';
import { findMember, requireChat } from './chats';
import { roleOf } from './groupRecords';

const MOST_IN_A_JOB = 10_000;
const LONGEST_NAME = 254;

/**
 * Shared by albums and pictures. Rights are checked against owner_id, the real person; what others
 * see comes from ownerOf.
 */
interface Owned {
  owner_id: string;
  /** The anonymous profile under which it was added. Choosing another one later must not tell who it was. */
  profile_id: string | null;
}

interface AlbumRow extends Owned {
  id: string;
  group_id: string;
  name: string;
}

interface ImageRow extends Owned {
  id: string;
  url: string;
  /**
   * The file's description as JSON, just as the app sent it. images lays the columns over it.
   */
  file: string;
  created_at: number;
}

/**
 * Callers see their own id on what they added, so the app can recognise it. For a picture of
 * person A under profile P, A gets A and everybody else gets P; without a profile everybody gets
 * A.
 */
const ownerOf = (call: Call, { owner_id, profile_id }: Owned): string =>
  owner_id === call.me ? owner_id : (profile_id ?? owner_id);

function images(call: Call, { id }: AlbumRow): AlbumImage[] {
  const rows = call.db.all<ImageRow>('SELECT * FROM album_images WHERE album_id = ? ORDER BY created_at DESC', id);
  // The stored description comes first and the row's values overwrite it, so an id or owner that a
  // device put into the description can't show through.
  return rows.map(row =>
    Object.assign(fromJson(row.file, {} as UploadedFile), {
      id: row.id,
      url: row.url,
      owner: ownerOf(call, row),
      created_at: serverTime(row.created_at),
    }),
  );
}

function albumRecord(call: Call, row: AlbumRow): Complete<AlbumRecord> {
  const held = images(call, row);
  const { id, group_id, name } = row;
  const owner = ownerOf(call, row);
  // The pictures come newest first, so the cover is the latest one, or an empty string for an
  // empty album.
  return { id, group_id, name, owner, avatar: held[0]?.url ?? '', total_images: held.length, images: held };
}

/** An album of a chat that the caller is in. */
function requireAlbum(call: Call, id: unknown): { row: AlbumRow; ownsChat: boolean } {
  const row = call.db.one<AlbumRow>('SELECT * FROM albums WHERE id = ?', text(id));
  if (!row) throw notFound();
  // Throws for callers outside the chat, so whoever gets a row back has been checked. Whether they
  // may change it is left to the calling method.
  const { member } = requireChat(call, row.group_id);
  return { row, ownsChat: roleOf(member) === 'OWNER' };
}

/** An album is changed by its creator and the chat's owner. Administrators don't count. */
function requireOwnAlbum(call: Call, id: unknown): AlbumRow {
  const { row, ownsChat } = requireAlbum(call, id);
  if (row.owner_id !== call.me && !ownsChat) throw forbidden('of_another');
  return row;
}

/**
 * Anyone who may write in the chat can add pictures, not just the album's creator. requireWriter
 * also gives the profile under which they are stored.
 */
function addImages(body: Body, call: Call): AlbumAnswer {
  const { row } = requireAlbum(call, body.album_id);
  const { profile_id } = requireWriter(call, row.group_id).member;
  for (const file of records(body.images, MOST_IN_A_JOB)) {
    // The table allows a url once per album, and OR IGNORE skips a repeat. The first row stays
    // with its owner and date, and sending the same job again does no harm.
    call.db.run(
      `INSERT OR IGNORE INTO album_images (id, album_id, owner_id, profile_id, url, file, created_at)
         VALUES (?, ?, ?, ?, ?, ?, ?)`,
      randomUUID(),
      row.id,
      call.me,
      profile_id,
      text(file.url, 1000),
      asJson(file),
      readTime(file.created_at) ?? Date.now(),
    );
  }
  return { album: albumRecord(call, row) };
}

/** Files on the server are the same when their bytes are; files that are still on the device can't be compared. */
function findNew(body: Body, call: Call): NewAlbumMediaAnswer<Body> {
  const row = call.db.one<AlbumRow>('SELECT * FROM albums WHERE id = ?', text(body.album_id));
  const member = row && findMember(call.db, row.group_id, call.me);
  // At this step, a device gives up an upload only when it is told that the request is bad.
  if (!row || member?.is_active !== 1 || member.is_isolated) throw badRequest();
  // The LEFT JOIN keeps pictures that have no row in files; their digest is null and they can be
  // compared by url only.
  const held = call.db.all<{ url: string; digest: string | null }>(
    'SELECT url, digest FROM album_images LEFT JOIN files ON files.name = album_images.url WHERE album_id = ?',
    row.id,
  );
  const urls = new Set(held.map(({ url }) => url));
  const digests = new Set(held.flatMap(({ digest }) => digest ?? []));
  const digestOf = (url: string) =>
    call.db.one<{ digest: string }>('SELECT digest FROM files WHERE name = ?', url)?.digest;
  // A picture counts as held under the same url, or under another url whose file has the same
  // digest. Media are compared with the album, not with each other, so two equal ones in a request
  // both come back.
  const isHeld = (url: string) => urls.has(url) || digests.has(digestOf(url) ?? '');
  return {
    medias: records(body.medias, MOST_IN_A_JOB).filter(media => !isHeld(optionalText(media.url, 10_000) ?? '')),
  };
}

/** A picture is deleted by whoever added it, and by the chat's owner. */
function deleteImages(body: Body, call: Call): AlbumAnswer {
  const { row, ownsChat } = requireAlbum(call, body.album_id);
  // Shared by the check and the delete, so both look at the same pictures. Ids from other albums
  // match nothing and are passed over.
  const chosen = `FROM album_images WHERE album_id = ? AND id IN ${ANY_OF}`;
  const wanted = asJson(ids(body.image_ids));
  // One picture of somebody else refuses the whole request before anything is deleted, so a mixed
  // choice isn't half carried out.
  if (!ownsChat && call.db.one(`SELECT 1 ${chosen} AND owner_id != ?`, row.id, wanted, call.me)) {
    throw forbidden('of_another');
  }
  call.db.run(`DELETE ${chosen}`, row.id, wanted);
  return { album: albumRecord(call, row) };
}

const albumRoutes: Routes = {
  'album/get-all-album': forMembers((body, call): AlbumListAnswer => {
    const groupId = text(body.group_id);
    // A chat that hasn't begun has no membership to check, so requireChat is skipped and the list
    // is read directly.
    if (!isUnbegunChat(call, groupId)) requireChat(call, groupId);
    const rows = call.db.all<AlbumRow>('SELECT * FROM albums WHERE group_id = ? ORDER BY created_at, rowid', groupId);
    return { album_list: rows.map(row => albumRecord(call, row)) };
  }),
  'album/create': forMembers((body, call): AlbumAnswer => {
    const { group_id, profile_id } = requireWriter(call, text(body.group_id)).member;
    const row = { id: randomUUID(), group_id, owner_id: call.me, profile_id, name: text(body.name, LONGEST_NAME) };
    call.db.put('albums', { ...row, created_at: Date.now() });
    return { album: albumRecord(call, row) };
  }),
  'album/update': forMembers((body, call): AlbumAnswer => {
    // A copy with the new name, so the answer shows it without reading the row again. The creator
    // must still be allowed to write in the chat, which the next line checks before the update.
    const row = { ...requireOwnAlbum(call, body.album_id), name: text(body.name, LONGEST_NAME) };
    requireWriter(call, row.group_id);
    call.db.run('UPDATE albums SET name = ? WHERE id = ?', row.name, row.id);
    return { album: albumRecord(call, row) };
  }),
  'album/delete': forMembers((body, call) => {
    // The pictures need no delete of their own, as album_images declares ON DELETE CASCADE on its
    // album.
    call.db.run('DELETE FROM albums WHERE id = ?', requireOwnAlbum(call, body.album_id).id);
    return { is_deleted: true };
  }),
  'album/get-images': forMembers((body, call): AlbumImagesAnswer => {
    const { name, avatar, images: held } = albumRecord(call, requireAlbum(call, body.album_id).row);
    return { images: held ?? [], name, avatar };
  }),
  'album/check-duplicate-photos': forMembers(findNew),
  'album/add-images': forMembers(addImages),
  'album/delete-images': forMembers(deleteImages),
};

/**
 * UNIQUE (album_id, url) is what INSERT OR IGNORE in addImages depends on; without it, repeats
 * would pile up.
 */
const tables = `
CREATE TABLE IF NOT EXISTS albums (
  id TEXT PRIMARY KEY,
  group_id TEXT NOT NULL REFERENCES groups (id) ON DELETE CASCADE,
  owner_id TEXT NOT NULL,
  profile_id TEXT,
  name TEXT NOT NULL,
  created_at INTEGER NOT NULL
);
CREATE INDEX IF NOT EXISTS albums_by_group ON albums (group_id);

CREATE TABLE IF NOT EXISTS album_images (
  id TEXT PRIMARY KEY,
  album_id TEXT NOT NULL REFERENCES albums (id) ON DELETE CASCADE,
  owner_id TEXT NOT NULL,
  profile_id TEXT,
  url TEXT NOT NULL,
  file TEXT NOT NULL,
  created_at INTEGER NOT NULL,
  UNIQUE (album_id, url)
);
`;

/**
 * Under the plain rules, a check that finds nothing new answers null instead of an empty list.
 */
const plain: PlainRules = {
  calls: {
    'album/check-duplicate-photos': { answer: ({ medias }) => ((medias as Body[]).length > 0 ? { medias } : null) },
  },
};

export const albumsFeature: Feature = { tables, routes: { chat: albumRoutes }, plain };
