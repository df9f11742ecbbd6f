import { latest } from '@/core/utils/generation';
import { ResponseCode } from './envelope';
import { asFailure, isRefusal, RequestFailure } from './failure';
import { isAnsweredForAll } from './parseBody';

/** The pauses between tries, in milliseconds. The last one repeats. */
const PAUSES = [2000, 10_000, 60_000, 300_000];

/** What has failed and will be tried again, by name. */
const waiting = new Map<string, () => void>();

/** Whether the same request may succeed later. */
export const mayPass = (error: unknown) =>
  error instanceof RequestFailure &&
  error.reason !== 'cancelled' &&
  error.reason !== 'fileGone' &&
  error.code !== ResponseCode.UNAUTHORIZED &&
  !isRefusal(error) &&
  !isAnsweredForAll(error.code);

type Work = (isFirstTry: boolean) => unknown;

async function attempt(name: string, work: Work, failures: number, isFirstTry: boolean): Promise<void> {
  const isWanted = latest(`keep trying: ${name}`);
  waiting.delete(name);
  try {
    await work(isFirstTry);
  } catch (error) {
    console.debug('CheckRetry', `${name}: not yet`, asFailure(error).reason);
    if (!isWanted() || !mayPass(error)) return;
    const tryAgain = (count: number) => isWanted() && void attempt(name, work, count, false);
    waiting.set(name, () => tryAgain(0));
    setTimeout(tryAgain, PAUSES[Math.min(failures, PAUSES.length - 1)], failures + 1);
  }
}

/**
 * For requests that nothing else would repeat. While `work` rejects for a reason that may pass, it is called again: after
 * a pause, and as soon as the socket has registered. Newer work of the same name replaces it, and a sign-out ends it.
 * Resolves after the first try, and never rejects.
 */
export const keepTrying = (name: string, work: Work): Promise<void> => attempt(name, work, 0, true);

export const tryAgainNow = () => waiting.forEach(tryAgain => tryAgain());
