import { and, gt, sql } from 'drizzle-orm';
import { sentPictures } from '@/core/platform/gallery/sentPictures';
import { database } from '@/core/storage/database/database';
import { findUnsent } from '@/core/storage/removeLeftFiles';
import { messageSchema } from '@/core/storage/tables/messages';
import { store } from '@/core/store/store';
import { removeCameraRollPhotos } from './cameraRollSlice';

const { message_id, content, is_recalled } = messageSchema;

/** The files in messages, by size and name. These tell of photos that an older app has sent without noting it. */
async function findInMessages() {
  const hasFiles = sql`${content} like '%"origin_name"%'`;
  const isSent = and(gt(message_id, 0), sql`${is_recalled} is not 1`, hasFiles)!;
  const messages = await database.query(messageSchema, isSent).fetch();
  const files = messages.flatMap(message => message.content.files ?? []);
  return new Set(files.flatMap(({ origin_name, size }) => (size ? `${size}/${origin_name}` : [])));
}

/** Lets go of photos that were sent from a browser's library: the server has them. False if there are none. */
export async function makeRoom(): Promise<boolean> {
  const [isNeeded, sent] = await Promise.all([findUnsent(), findInMessages()]);
  const removed = await sentPictures.remove(isNeeded, ({ filename, fileSize }) => sent.has(`${fileSize}/${filename}`));
  if (removed.length > 0) store.dispatch(removeCameraRollPhotos(removed));
  return removed.length > 0;
}
