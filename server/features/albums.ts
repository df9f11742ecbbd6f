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
import { ids, optionalText, records, text, type Body } from '../kernel/reading';
import { badRequest, forbidden, notFound } from '../kernel/refusal';
import { findMember, requireChat } from './chats';
import { idFor, runsChat } from './groupRecords';

interface AlbumRow {
  id: string;
  group_id: string;
  owner_id: string;
  name: string;
}

interface ImageRow {
  id: string;
  owner_id: string;
  url: string;
  file: string;
  created_at: number;
}

/** Under the name that they have in the chat: in an open chat the account may be their secret. */
function ownerIn(call: Call, groupId: string, personId: string): string {
  const member = findMember(call.db, groupId, personId);
  return member ? idFor(member, call.me) : personId;
}

function images(call: Call, { id, group_id }: AlbumRow): AlbumImage[] {
  const rows = call.db.all<ImageRow>('SELECT * FROM album_images WHERE album_id = ? ORDER BY created_at DESC', id);
  return rows.map(row =>
    Object.assign(fromJson(row.file, {} as UploadedFile), {
      id: row.id,
      url: row.url,
      owner: ownerIn(call, group_id, row.owner_id),
      created_at: serverTime(row.created_at),
    }),
  );
}

function albumRecord(call: Call, row: AlbumRow): Complete<AlbumRecord> {
  const held = images(call, row);
  const { id, group_id, name, owner_id } = row;
  const owner = ownerIn(call, group_id, owner_id);
  return { id, group_id, name, owner, avatar: held[0]?.url ?? '', total_images: held.length, images: held };
}

/** An album of a chat that the caller is in. */
function requireAlbum(call: Call, id: unknown): { row: AlbumRow; mayChange: boolean } {
  const row = call.db.one<AlbumRow>('SELECT * FROM albums WHERE id = ?', text(id));
  if (!row) throw notFound();
  const { member } = requireChat(call, row.group_id);
  return { row, mayChange: row.owner_id === call.me || runsChat(member) };
}

function requireOwnAlbum(call: Call, id: unknown): AlbumRow {
  const { row, mayChange } = requireAlbum(call, id);
  if (!mayChange) throw forbidden('of_another');
  return row;
}

function addImages(body: Body, call: Call): AlbumAnswer {
  const { row } = requireAlbum(call, body.album_id);
  for (const file of records(body.images, 1000)) {
    call.db.run(
      `INSERT OR IGNORE INTO album_images (id, album_id, owner_id, url, file, created_at) VALUES (?, ?, ?, ?, ?, ?)`,
      randomUUID(),
      row.id,
      call.me,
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
  // At this step, a device gives up an upload only when it is told that the request is bad.
  if (!row || findMember(call.db, row.group_id, call.me)?.is_active !== 1) throw badRequest();
  const isHeld = (url: string) =>
    Boolean(
      call.db.one(
        `SELECT 1 FROM album_images LEFT JOIN files held ON held.name = album_images.url
          WHERE album_id = ?1 AND (url = ?2 OR held.digest = (SELECT digest FROM files WHERE name = ?2))`,
        row.id,
        url,
      ),
    );
  return { medias: records(body.medias, 1000).filter(media => !isHeld(optionalText(media.url, 10_000) ?? '')) };
}

const albumRoutes: Routes = {
  'album/get-all-album': forMembers((body, call): AlbumListAnswer => {
    const { group } = requireChat(call, text(body.group_id));
    const rows = call.db.all<AlbumRow>('SELECT * FROM albums WHERE group_id = ? ORDER BY created_at DESC', group.id);
    return { album_list: rows.map(row => albumRecord(call, row)) };
  }),
  'album/create': forMembers((body, call): AlbumAnswer => {
    const { group } = requireChat(call, text(body.group_id));
    const row = { id: randomUUID(), group_id: group.id, owner_id: call.me, name: text(body.name) };
    call.db.put('albums', { ...row, created_at: Date.now() });
    return { album: albumRecord(call, row) };
  }),
  'album/update': forMembers((body, call): AlbumAnswer => {
    const row = { ...requireOwnAlbum(call, body.album_id), name: text(body.name) };
    call.db.run('UPDATE albums SET name = ? WHERE id = ?', row.name, row.id);
    return { album: albumRecord(call, row) };
  }),
  'album/delete': forMembers((body, call) => {
    call.db.run('DELETE FROM albums WHERE id = ?', requireOwnAlbum(call, body.album_id).id);
    return { is_deleted: true };
  }),
  'album/get-images': forMembers((body, call): AlbumImagesAnswer => {
    const { name, avatar, images: held } = albumRecord(call, requireAlbum(call, body.album_id).row);
    return { images: held ?? [], name, avatar };
  }),
  'album/check-duplicate-photos': forMembers(findNew),
  'album/add-images': forMembers(addImages),
  'album/delete-images': forMembers((body, call): AlbumAnswer => {
    const { row, mayChange } = requireAlbum(call, body.album_id);
    const wanted = asJson(ids(body.image_ids));
    call.db.run(
      `DELETE FROM album_images WHERE album_id = ? AND id IN ${ANY_OF} AND (owner_id = ? OR ?)`,
      row.id,
      wanted,
      call.me,
      mayChange,
    );
    return { album: albumRecord(call, row) };
  }),
};

const tables = `
CREATE TABLE IF NOT EXISTS albums (
  id TEXT PRIMARY KEY,
  group_id TEXT NOT NULL REFERENCES groups (id) ON DELETE CASCADE,
  owner_id TEXT NOT NULL,
  name TEXT NOT NULL,
  created_at INTEGER NOT NULL
);
CREATE INDEX IF NOT EXISTS albums_by_group ON albums (group_id);

CREATE TABLE IF NOT EXISTS album_images (
  id TEXT PRIMARY KEY,
  album_id TEXT NOT NULL REFERENCES albums (id) ON DELETE CASCADE,
  owner_id TEXT NOT NULL,
  url TEXT NOT NULL,
  file TEXT NOT NULL,
  created_at INTEGER NOT NULL,
  UNIQUE (album_id, url)
);
`;

export const albumsFeature: Feature = { tables, routes: { chat: albumRoutes } };
