import { wait } from '@/core/utils/timing';

const ATTEMPTS = 10;
const PAUSE = 1000;
const NO_CONTENT = 204;

/** The viewer answers without content until it has read the document. False when it never gets there. */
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
