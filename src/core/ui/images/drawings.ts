import { atMost } from '@/core/platform/atMost';
import { storage } from '@/core/storage/keyValue';
import { runWithTimeout } from '@/core/utils/timing';

const keyOf = (uri: string) => `URI_CACHE_${uri}`;
const isDrawing = (text?: string): text is string => Boolean(text?.includes('<svg'));

/** The cached SVG text, if any. */
export function storedDrawing(uri: string) {
  const text = storage.get(keyOf(uri));
  return isDrawing(text) ? text : undefined;
}

/** In characters. A message can name any address, and the cache shares its space with the settings. */
const LONGEST_CACHED = 50_000;
const LONGEST_DRAWN = 1_000_000;

/** Only valid SVG is cached: the cache never expires, so a stored error page would stay for good. */
async function download(uri: string) {
  const answer = await fetch(uri);
  const text = await answer.text();
  if (!answer.ok || !isDrawing(text)) throw new Error(`An answer with the status ${answer.status} holds no drawing`);
  if (text.length > LONGEST_DRAWN) throw new Error('The drawing is too large');
  try {
    if (text.length <= LONGEST_CACHED) storage.set(keyOf(uri), text);
  } catch {
    // Browser storage may be full. The SVG is still shown, and fetched again next time.
  }
  return text;
}

/** The country list loads 200 flags, which must not block the app's other requests. */
const inTurn = atMost(4);
const TIME_LIMIT = 30_000;
const underWay = new Map<string, Promise<string>>();

/** Fetches and caches an SVG. Concurrent calls for the same URI share one request. */
export function fetchDrawing(uri: string) {
  const drawing =
    underWay.get(uri) ?? inTurn(() => runWithTimeout(download(uri), TIME_LIMIT)).finally(() => underWay.delete(uri));
  underWay.set(uri, drawing);
  return drawing;
}
