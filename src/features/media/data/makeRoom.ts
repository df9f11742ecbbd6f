import { and, gt, inArray, sql } from 'drizzle-orm';
import { sentPictures } from '@/core/platform/gallery/sentPictures';
import { database } from '@/core/storage/database/database';
import { findUnsent } from '@/core/storage/removeLeftFiles';
import { isMe } from '@/core/storage/signInKeys';
import { groupSchema } from '@/core/storage/tables/groups';
import { messageSchema } from '@/core/storage/tables/messages';
import { store } from '@/core/store/store';
import { getChatStore } from '@/features/chat/data/store/chatStore';
import { removeCameraRollPhotos } from './cameraRollSlice';

const { message_id, content, is_recalled } = messageSchema;

/** Albums stay in the store when the person leaves their chat. An open chat that is only looked at is hidden. */
async function readAlbums() {
  const { byGroupId } = getChatStore().albums;
  const isOwn = and(inArray(groupSchema.id, Object.keys(byGroupId)), sql`${groupSchema.is_hidden} is not 1`);
  const chats = await database.query(groupSchema, isOwn).fetch();
  return chats.flatMap(({ id }) => Object.values(byGroupId[id]?.byId ?? {}));
}

/**
 * The names of all files that the server keeps for good in a message or an album. The person's own messages also tell size
 * and name: photos that an older app has sent are known by these.
 */
async function findStored() {
  const hasFiles = sql`${content} like '%"origin_name"%'`;
  const isSent = and(gt(message_id, 0), sql`${is_recalled} is not 1`, hasFiles)!;
  const messages = await database.query(messageSchema, isSent).fetch();
  const albums = await readAlbums();
  const found = new Set(
    albums.flatMap(({ images }) => images ?? []).flatMap(({ url, expired_at }) => (!expired_at && url) || []),
  );
  for (const { creator_id, content } of messages) {
    for (const { url, origin_name, size, expired_at } of content.files ?? []) {
      if (expired_at) continue;
      if (url) found.add(url);
      if (size && isMe(creator_id)) found.add(`${size}/${origin_name}`);
    }
  }
  return found;
}

/** Lets go of photos that were sent from a browser's library and that the server still has. False if there are none. */
export async function makeRoom(): Promise<boolean> {
  const [isNeeded, stored] = await Promise.all([findUnsent(), findStored()]);
  const removed = await sentPictures.remove(
    isNeeded,
    ({ filename, fileSize }, storedName) => stored.has(storedName) || stored.has(`${fileSize}/${filename}`),
  );
  if (removed.length > 0) store.dispatch(removeCameraRollPhotos(removed));
  return removed.length > 0;
}
