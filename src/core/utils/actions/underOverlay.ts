import { asFailure } from '@/core/network/failure';
import { showToast, startLoading, ToastType } from '../feedback';
import { latest } from '../generation';

/** Unlike `showError`, also shows connection errors: otherwise a button would seem to do nothing, or to have worked. */
export const showFormError = (text: string) => {
  if (text) showToast({ type: ToastType.error, title: text });
};

/**
 * Sends a request under the loading overlay and shows a failure in a toast, also that there is no connection. Pass
 * `showError` for what a screen fetches by itself. A response that arrives after a sign-out is ignored. Returns whether
 * it succeeded.
 */
export async function underOverlay<Answer>(
  ask: (isWanted: () => boolean) => Promise<Answer>,
  done?: (answer: Answer) => unknown,
  tell: (text: string) => void = showFormError,
): Promise<boolean> {
  const isWanted = latest();
  const endLoading = startLoading();
  try {
    const answer = await ask(isWanted);
    if (!isWanted()) return false;
    await done?.(answer);
    return true;
  } catch (error) {
    if (isWanted()) tell(asFailure(error).message);
    return false;
  } finally {
    endLoading();
  }
}
