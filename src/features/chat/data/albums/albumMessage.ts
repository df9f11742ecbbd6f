import { eq } from 'drizzle-orm';
import type { AlbumRecord } from '@/core/network/answers/albums';
import { database } from '@/core/storage/database/database';
import { messageSchema } from '@/core/storage/tables/messages';
import { getNow } from '@/core/utils/dates';
import { latest } from '@/core/utils/generation';
import { storeMessages } from '../messages/storeMessages';
import { submitMessage } from '../sending/sendMessage';
import { getChatStore } from '../store/chatStore';
import type { UploadAlbumFile } from '../store/chatStoreState';

/** An album message shows the first of the added photos and their count. */
export const summaryOf = (files: readonly UploadAlbumFile[]) => ({
  avatar: files[0]?.url,
  images: files.slice(0, 1),
  total_images: files.length,
});

/**
 * Completes an upload's placeholder message and returns a function that sends it; undefined if the placeholder is gone.
 * If the app is killed before that call, the message is resent like any other interrupted one.
 */
export async function announceAlbum(messageId: string, album: AlbumRecord, files: readonly UploadAlbumFile[]) {
  const isWanted = latest();
  const known = getChatStore().getAlbum(album.group_id, album.id);
  const [placeholder] = await database.query(messageSchema, eq(messageSchema.id, messageId)).fetch();
  if (!placeholder || !isWanted()) return undefined;
  const now = getNow();
  const { schedule_at } = placeholder;
  // The album's `owner` is left out: it is an account, and would give away a member who is anonymous here.
  const message = {
    ...placeholder,
    content: { ...placeholder.content, data: { ...(known ?? album), ...summaryOf(files), owner: undefined } },
    created_at: now,
    delivered_at: now,
    schedule_at: schedule_at && schedule_at > now ? schedule_at : null,
  };
  await database.write(storeMessages([message]));
  return () => submitMessage(message);
}

/** Stores the album from a response that lists only the new photos. They go first, without duplicates. */
export function mergeAlbum(album: AlbumRecord) {
  const known = getChatStore().getAlbum(album.group_id, album.id);
  const images = [...(album.images ?? []), ...(known?.images ?? [])];
  const seen = new Set<unknown>();
  const merged = { ...known, ...album, images: images.filter(({ id }) => !seen.has(id) && seen.add(id)) };
  getChatStore().createOrUpdateAlbums(album.group_id, [known ? merged : album]);
}
