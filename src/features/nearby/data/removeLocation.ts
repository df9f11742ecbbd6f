import { asFailure } from '@/core/network/failure';
import { socialApi } from '@/core/network/services/registry';
import { saveLocationConsent } from '@/features/friends/data/locationConsent';

/** Others no longer see where the person is. Resolves to why that has failed, if it has. */
export async function removeLocation(): Promise<string | undefined> {
  try {
    await socialApi.removeLocation({ latitude: '', longitude: '' });
    await saveLocationConsent(false);
    return undefined;
  } catch (error) {
    return asFailure(error).message;
  }
}
