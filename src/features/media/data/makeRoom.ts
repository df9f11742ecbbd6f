import { and, gt, sql } from 'drizzle-orm';
import { routersRef } from '@/core/navigation/navigation';
import { readUploads } from '@/core/network/upload/uploadedAs';
import { downloads } from '@/core/platform/downloads';
import { files } from '@/core/platform/files';
import { gallery } from '@/core/platform/gallery';
import { sentPictures } from '@/core/platform/gallery/sentPictures';
import { database } from '@/core/storage/database/database';
import { findUnsent } from '@/core/storage/removeLeftFiles';
import { isMe } from '@/core/storage/signInKeys';
import { groupSchema } from '@/core/storage/tables/groups';
import { messageSchema } from '@/core/storage/tables/messages';
import { eventGroupSchema } from '@/core/storage/tables/posts';
import { store } from '@/core/store/store';
import { findSavedPlaces, forgetCopy } from '@/core/utils/actions/savedCopies';
import { wait } from '@/core/utils/timing';
import { getChatStore } from '@/features/chat/data/store/chatStore';
import { readOwnPosts } from '@/features/map/data/sendMapPost';
import { getImages } from '@/features/posts/functions/postDisplay';
import { removeCameraRollPhotos } from './cameraRollSlice';

/** In milliseconds: what can't be stored for want of room must be back in its field soon. */
const PATIENCE = 3000;

const { message_id, content, is_recalled } = messageSchema;

/**
 * What the server keeps for good in albums and posts. They stay on the device when the person leaves their chat. An open
 * chat that is only looked at is hidden.
 */
async function readShared() {
  const { byGroupId } = getChatStore().albums;
  const [chats, posts] = await Promise.all([
    database.query(groupSchema, sql`${groupSchema.is_hidden} is not 1`).fetch(),
    database.query(eventGroupSchema).fetch(),
  ]);
  const own = new Set(chats.map(({ id }) => id));
  const albums = chats.flatMap(({ id }) => Object.values(byGroupId[id]?.byId ?? {}));
  return [
    ...albums.flatMap(({ images }) => images ?? []).filter(({ expired_at }) => !expired_at),
    ...posts.filter(({ group_id }) => own.has(group_id ?? '')).flatMap(getImages),
  ];
}

/**
 * The names of all files that the server keeps for good in a message, an album or a chat's post. The person's own messages
 * also tell size and name: photos that an older app has sent are known by these.
 */
async function findStored() {
  const hasFiles = sql`${content} like '%"origin_name"%'`;
  const isSent = and(gt(message_id, 0), sql`${is_recalled} is not 1`, hasFiles)!;
  const messages = await database.query(messageSchema, isSent).fetch();
  const found = new Set((await readShared()).flatMap(({ url }) => url || []));
  for (const { creator_id, content } of messages) {
    for (const { url, origin_name, size, expired_at } of content.files ?? []) {
      if (expired_at) continue;
      if (url) found.add(url);
      if (size && isMe(creator_id)) found.add(`${size}/${origin_name}`);
    }
  }
  return found;
}

/** The names of the files on the map, as far as the server tells them in time. The device keeps no posts of the map. */
async function findOnMap() {
  const found = new Set<string>();
  const read = async () => {
    for await (const post of readOwnPosts()) {
      for (const { file_data } of post.files ?? []) if (file_data?.url) found.add(file_data.url);
    }
  };
  await Promise.race([read().catch(() => {}), wait(PATIENCE)]);
  return found;
}

async function removePhotos(isNeeded: (uri: string) => boolean, stored: ReadonlySet<string>) {
  const removed = await sentPictures.remove(
    isNeeded,
    ({ filename, fileSize }, storedName) => stored.has(storedName) || stored.has(`${fileSize}/${filename}`),
  );
  if (removed.length > 0) store.dispatch(removeCameraRollPhotos(removed));
  return removed.length > 0;
}

/**
 * The browser has also put each saved or opened document into the person's own folder. What was picked to be sent is a copy
 * for that alone.
 */
async function removeDocuments(isNeeded: (uri: string) => boolean, stored: ReadonlySet<string>) {
  const saved = [...findSavedPlaces()].filter(place => place.startsWith(`${downloads.folder}/`));
  const isSent = ([uri, name]: [string, string]) =>
    uri.startsWith(`${files.documentFolder}/picked/`) && stored.has(name);
  const sent = [...readUploads()].filter(isSent).map(([uri]) => uri);
  let isAny = false;
  for (const place of [...saved, ...sent]) {
    if (isNeeded(place) || !(await files.exists(place))) continue;
    await files.remove(place);
    forgetCopy(place);
    isAny = true;
  }
  return isAny;
}

/**
 * A message's files that were still on their way when a post, a note or a planner item was begun with them. Its form needs
 * them after the message has been sent.
 */
function findInForms() {
  const given = (routersRef.current ?? []).map(({ params = {} }) => {
    const { files, imageFiles, message } = params as Record<string, { content?: unknown } | undefined>;
    return [files, imageFiles, message?.content];
  });
  const text = JSON.stringify(given);
  return (uri: string) => text.includes(uri);
}

/** Lets go of what a browser holds and can have from the server again. False if there is nothing. */
export async function makeRoom(): Promise<boolean> {
  // There, photos and saved documents are the person's own, outside the app.
  if (gallery.holds === 'device') return false;
  const [isUnsent, stored] = await Promise.all([findUnsent(), findStored()]);
  const isInForm = findInForms();
  const isNeeded = (uri: string) => isUnsent(uri) || isInForm(uri);
  return (
    (await removePhotos(isNeeded, stored)) ||
    (await removeDocuments(isNeeded, stored)) ||
    (await removePhotos(isNeeded, await findOnMap()))
  );
}
