import { wait } from '@/core/utils/timing';

const ATTEMPTS = 10;
const PAUSE = 1000;
const NO_CONTENT = 204;

/** Polls the viewer, which returns 204 until it has processed the document. Resolves to false if it never does. */
export async function waitForDocument(address: string, signal: AbortSignal) {
  for (let attempt = 1; !signal.aborted; attempt += 1) {
    const answer = await fetch(address, { signal });
    if (answer.status === 200) {
      await answer.text();
      return true;
    }
    if (answer.status !== NO_CONTENT || attempt === ATTEMPTS) return false;
    await wait(PAUSE);
  }
  return false;
}
