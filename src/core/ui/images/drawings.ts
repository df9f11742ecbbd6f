import { storage } from '@/core/storage/keyValue';
import { atMost } from '@/core/utils/atMost';
import { runWithTimeout } from '@/core/utils/timing';

const keyOf = (uri: string) => `URI_CACHE_${uri}`;
const isDrawing = (text?: string): text is string => Boolean(text?.includes('<svg'));

/** The text of a drawing that has been fetched before. */
export function storedDrawing(uri: string) {
  const text = storage.get(keyOf(uri));
  return isDrawing(text) ? text : undefined;
}

/** The server's error page is no flag: only a drawing is kept, since what is kept stays for good. */
async function download(uri: string) {
  const answer = await fetch(uri);
  const text = await answer.text();
  if (!answer.ok || !isDrawing(text)) throw new Error(`An answer with the status ${answer.status} holds no drawing`);
  try {
    storage.set(keyOf(uri), text);
  } catch {
    // A browser's storage is small. The drawing is shown all the same, and fetched again next time.
  }
  return text;
}

/** The list of countries asks for two hundred flags, and the app's other requests shall not wait behind them. */
const inTurn = atMost(4);
const TIME_LIMIT = 30_000;
const underWay = new Map<string, Promise<string>>();

/** Fetches a drawing and keeps it. Whoever asks for the same one meanwhile waits for that answer. */
export function fetchDrawing(uri: string) {
  const drawing =
    underWay.get(uri) ?? inTurn(() => runWithTimeout(download(uri), TIME_LIMIT)).finally(() => underWay.delete(uri));
  underWay.set(uri, drawing);
  return drawing;
}
