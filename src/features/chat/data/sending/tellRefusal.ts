import { asFailure, isRefusal } from '@/core/network/failure';
import { showError } from '@/core/utils/feedback';

/** The message's row only says that it isn't sent, and trying again won't help. */
export function tellRefusal(error: unknown): void {
  if (isRefusal(error)) showError(asFailure(error).message);
}
