import { brokenFailure } from './failure';

/** Runs an upload with an inactivity timeout: it is aborted after `patience` milliseconds without progress. */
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
