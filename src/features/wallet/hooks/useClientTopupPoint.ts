import { reasonOf } from '@/core/network/failure';
import { walletApi } from '@/core/network/services/laterRegistry';
import { hideLoading, showLoading } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';

/** Tops up the person's wallet without the phone's purchase store. `onDone` gets null after a failure. */
export function useClientTopupPoint(onDone: (answer: unknown) => void) {
  async function clientTopupPoint(request: object) {
    const isSignedIn = latest();
    showLoading();
    let answer: unknown = null;
    try {
      answer = await walletApi.clientTopUpPoints(request);
    } catch (error) {
      console.debug('CheckWallet: not topped up', reasonOf(error));
    }
    hideLoading();
    if (isSignedIn()) onDone(answer);
  }
  return { clientTopupPoint };
}
