import { asFailure } from '@/core/network/failure';
import { showError } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';

/** `underOverlay` without the overlay, which would close the keyboard and block the screen. */
export async function fetchQuietly<Answer>(ask: () => Promise<Answer>, done: (answer: Answer) => unknown) {
  const isWanted = latest();
  try {
    const answer = await ask();
    if (!isWanted()) return false;
    await done(answer);
    return true;
  } catch (error) {
    if (isWanted()) showError(asFailure(error).message);
    return false;
  }
}
