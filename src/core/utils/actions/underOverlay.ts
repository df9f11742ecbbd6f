import { asFailure } from '@/core/network/failure';
import { hideLoading, showError, showLoading, showToast, ToastType } from '../feedback';
import { latest } from '../generation';

/** For what somebody has typed and sent: without a word, a missing connection would look like a dead button. */
export const showFormError = (text: string) => {
  if (text) showToast({ type: ToastType.error, title: text });
};

/**
 * Asks the server while the loading overlay lies over the screen, and tells a failure in a toast. An answer that comes
 * after the person has signed out counts for nothing. Gives whether all went well.
 */
export async function underOverlay<Answer>(
  ask: (isWanted: () => boolean) => Promise<Answer>,
  done?: (answer: Answer) => unknown,
  tell: (text: string) => void = showError,
): Promise<boolean> {
  const isWanted = latest();
  showLoading();
  try {
    const answer = await ask(isWanted);
    if (!isWanted()) return false;
    await done?.(answer);
    return true;
  } catch (error) {
    if (isWanted()) tell(asFailure(error).message);
    return false;
  } finally {
    hideLoading();
  }
}
