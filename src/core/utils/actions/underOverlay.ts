import { asFailure } from '@/core/network/failure';
import { hideLoading, showError, showToast, startLoading, ToastType } from '../feedback';
import { latest } from '../generation';

/** Unlike `showError`, also shows connection errors: otherwise a form's button would seem to do nothing. */
export const showFormError = (text: string) => {
  if (text) showToast({ type: ToastType.error, title: text });
};

/**
 * Sends a request under the loading overlay and shows a failure in a toast. A response that arrives after a sign-out is
 * ignored. Returns whether it succeeded.
 */
export async function underOverlay<Answer>(
  ask: (isWanted: () => boolean) => Promise<Answer>,
  done?: (answer: Answer) => unknown,
  tell: (text: string) => void = showError,
): Promise<boolean> {
  const isWanted = latest();
  startLoading();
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
