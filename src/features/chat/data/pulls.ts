import { asFailure } from '@/core/network/failure';
import { interactions } from '@/core/platform/interactions';

/*
 * Pulls keep the device in step with the server, beside the socket's pushes. A pull that fails is only logged and leaves
 * its mark alone, so the next one asks from the same point. A response that arrives after a sign-out is not stored.
 */

/** Resolves once touches and animations have finished. Pulls wait for it before a large write. */
export const afterInteractions = () => new Promise<void>(resolve => void interactions.runAfter(resolve));

export const logFailure = (what: string, error: unknown) =>
  console.debug(`CheckChat: ${what} could not be fetched`, asFailure(error).reason);
