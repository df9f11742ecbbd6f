import { socialApi } from '@/core/network/services/registry';
import type { Position } from '@/core/platform/position/types';
import { getAcceptLocation } from '@/core/storage/settings';
import { isLoggedApp } from '@/core/storage/signInKeys';
import { getCorrectLocation } from './location';

/** Sends the signed-in person's position to the server, unless they have withdrawn their consent. */
export async function updateUserLocation(location: Position) {
  if (!isLoggedApp() || !getAcceptLocation()) return;
  await socialApi.updateLocation(getCorrectLocation(location)).catch(() => {});
}

export const useUpdateLocation = () => ({ updateUserLocation });
