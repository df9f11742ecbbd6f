import { asFailure } from '@/core/network/failure';
import { socialApi } from '@/core/network/services/registry';
import { setAcceptLocation } from '@/core/storage/settings';

/** Others no longer see where the person is. Resolves to why that has failed, if it has. */
export async function removeLocation(): Promise<string | undefined> {
  try {
    await socialApi.removeLocation({ latitude: '', longitude: '' });
    setAcceptLocation(false);
    return undefined;
  } catch (error) {
    return asFailure(error).message;
  }
}
