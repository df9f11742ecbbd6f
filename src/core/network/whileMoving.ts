import { brokenFailure } from './failure';

/**
 * A long upload is no failure as long as it moves. Sends with a signal of its own, and ends the sending when nothing has
 * moved for `patience` milliseconds.
 */
export async function whileMoving<Answer>(
  patience: number,
  signal: AbortSignal | undefined,
  send: (signal: AbortSignal, onMoved: () => void) => Promise<Answer>,
): Promise<Answer> {
  const stop = new AbortController();
  const cancel = () => stop.abort();
  let hasStalled = false;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const onMoved = () => {
    clearTimeout(timer);
    timer = setTimeout(() => {
      hasStalled = true;
      cancel();
    }, patience);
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
