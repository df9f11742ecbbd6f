import { eq, lte } from 'drizzle-orm';
import { files } from '@/core/platform/files';
import { openKeyValueStore } from '@/core/platform/keyValue';
import { FEATURE_STORES } from './clearData';
import { database } from './database/database';
import { accessorsOf } from './keyValue';
import { SAVED_COPIES, UPLOADED_AS } from './settings';
import { messageSchema } from './tables/messages';
import { eventsSchema } from './tables/tasks';

/** The folder of a copy, which holds nothing else: of a picked file, or of one that was made for another app. */
const COPY = /\/(?:picked|cache)\/(?:files\/)?([^/"]+)(?=\/)/g;

/** The folders that nothing needed at the last start. */
const [saveUnneeded, getUnneeded] = accessorsOf<string[]>('DARO_UNNEEDED_FILES');

/** The stores and the unsent rows: drafts, uploads, and all else that waits for a connection. */
async function readUnsent() {
  const [messages, tasks] = await Promise.all([
    database.query(messageSchema, lte(messageSchema.message_id, 0)).fetch(),
    database.query(eventsSchema, eq(eventsSchema.is_offline_status, true)).fetch(),
  ]);
  const texts = [JSON.stringify(messages), JSON.stringify(tasks)];
  for (const name of ['default', ...FEATURE_STORES] as const) {
    const store = openKeyValueStore(name);
    // What was uploaded or downloaded is noted there, which is no reason to keep it.
    const keys = store.keys().filter(key => key !== UPLOADED_AS && key !== SAVED_COPIES);
    texts.push(...keys.map(key => store.get(key) ?? ''));
  }
  return texts;
}

/** Tells whether something that waits for a connection needs a file. */
export async function findUnsent() {
  const texts = await readUnsent();
  return (uri: string) => texts.some(text => text.includes(uri));
}

/**
 * Removes the copies of files that have been sent or handed to another app, or that a form was left with. Call it once
 * per start. What seems unneeded may have been picked or shared since this start, so it only goes at the next one.
 */
export async function removeLeftFiles() {
  try {
    const places = [`${files.documentFolder}/picked`, files.cacheFolder];
    const copies = (
      await Promise.all(places.map(async place => (await files.list(place)).map(name => ({ place, name }))))
    ).flat();
    if (copies.length === 0) return;
    const texts = await readUnsent();
    const needed = new Set(texts.flatMap(text => Array.from(text.matchAll(COPY), ([, folder]) => folder)));
    const unneeded = copies.filter(({ name }) => !needed.has(name));
    const before = new Set(getUnneeded());
    for (const { place, name } of unneeded) if (before.has(name)) await files.remove(`${place}/${name}`);
    saveUnneeded(unneeded.flatMap(({ name }) => (before.has(name) ? [] : name)));
  } catch (error) {
    console.debug('Files that are no longer needed could not be removed', error);
  }
}
