import { eq, lte } from 'drizzle-orm';
import { files } from '@/core/platform/files';
import { openKeyValueStore } from '@/core/platform/keyValue';
import { FEATURE_STORES } from './clearData';
import { database } from './database/database';
import { accessorsOf } from './keyValue';
import { messageSchema } from './tables/messages';
import { eventsSchema } from './tables/tasks';

/** The folder of a file that `files.keep` has copied. It lies in `picked`, and holds nothing else. */
const KEPT_FILE = /\/picked\/([^/"]+)\//g;

/** The folders that nothing needed at the last start. */
const [saveUnneeded, getUnneeded] = accessorsOf<string[]>('DARO_UNNEEDED_FILES');

/** What the stores and the unsent rows name: drafts, uploads, and all else that waits for a connection. */
async function findNeeded() {
  const [messages, tasks] = await Promise.all([
    database.query(messageSchema, lte(messageSchema.message_id, 0)).fetch(),
    database.query(eventsSchema, eq(eventsSchema.is_offline_status, true)).fetch(),
  ]);
  const texts = [JSON.stringify(messages), JSON.stringify(tasks)];
  for (const name of ['default', ...FEATURE_STORES] as const) {
    const store = openKeyValueStore(name);
    texts.push(...store.keys().map(key => store.get(key) ?? ''));
  }
  return new Set(texts.flatMap(text => Array.from(text.matchAll(KEPT_FILE), ([, folder]) => folder)));
}

/**
 * Removes the copies of picked files that have been sent, or that a form was left with. Call it once per start. What
 * seems unneeded may have been picked or shared since this start, so it only goes at the next one.
 */
export async function removeLeftFiles() {
  try {
    const picked = `${files.documentFolder}/picked`;
    const kept = await files.list(picked);
    if (kept.length === 0) return;
    const needed = await findNeeded();
    const unneeded = kept.filter(folder => !needed.has(folder));
    const before = new Set(getUnneeded());
    for (const folder of unneeded) if (before.has(folder)) await files.remove(`${picked}/${folder}`);
    saveUnneeded(unneeded.filter(folder => !before.has(folder)));
  } catch (error) {
    console.debug('Files that are no longer needed could not be removed', error);
  }
}
