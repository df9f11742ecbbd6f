import { socialApi } from '@/core/network/services/registry';
import type { Position } from '@/core/platform/position/types';
import { getAcceptLocation } from '@/core/storage/settings';
import { isLoggedApp } from '@/core/storage/signInKeys';
import { getCorrectLocation } from './location';

/** Tells the server where the signed-in person is, unless they have taken back their consent. Nobody waits for more. */
async function updateUserLocation(location: Position) {
  if (!isLoggedApp() || !getAcceptLocation()) return;
  await socialApi.updateLocation(getCorrectLocation(location)).catch(() => {});
}

export const useUpdateLocation = () => ({ updateUserLocation });
