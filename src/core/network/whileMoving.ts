import { brokenFailure } from './failure';

/** Bytes count as sent once the system has taken them. It may still hold so many, and a slow line needs its time for them. */
const MOST_HELD = 256_000;
const BYTES_PER_SECOND = 4000;

/** Call it when bytes have gone either way, for an upload with the number of those sent so far. */
type OnMoved = (sent?: number) => void;

/** Runs a request with an inactivity timeout: it is aborted after `patience` milliseconds in which nothing moves. */
export async function whileMoving<Answer>(
  patience: number,
  signal: AbortSignal | undefined,
  send: (signal: AbortSignal, onMoved: OnMoved) => Promise<Answer>,
): Promise<Answer> {
  const stop = new AbortController();
  const cancel = () => stop.abort();
  let hasStalled = false;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const onMoved: OnMoved = (sent = 0) => {
    clearTimeout(timer);
    const secondsToGo = Math.round(Math.min(sent, MOST_HELD) / BYTES_PER_SECOND);
    timer = setTimeout(
      () => {
        hasStalled = true;
        cancel();
      },
      patience + secondsToGo * 1000,
    );
  };

  signal?.addEventListener('abort', cancel);
  if (signal?.aborted) cancel();
  onMoved();
  try {
    return await send(stop.signal, onMoved);
  } catch (error) {
    throw hasStalled ? brokenFailure('timeout') : error;
  } finally {
    clearTimeout(timer);
    signal?.removeEventListener('abort', cancel);
  }
}
