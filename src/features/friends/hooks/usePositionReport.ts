import { useEffect, useEffectEvent, useRef } from 'react';
import { accessorsOf } from '@/core/storage/keyValue';
import { getAcceptLocation } from '@/core/storage/settings';
import { updateLocation } from '@/core/store/mainSlice';
import { useAppDispatch } from '@/core/store/store';
import { useAuth } from '@/core/store/useAuth';
import { getCurrentLocation } from '@/core/utils/actions/location';
import { requestLocationPermission } from '@/core/utils/actions/permissions';
import { useLocationPermission } from '@/core/utils/actions/useLocationPermission';
import { useUpdateLocation } from '@/core/utils/actions/useUpdateLocation';

const [setIsExplained, getIsExplained] = accessorsOf<boolean>('FRIENDS_LOCATION_EXPLAINED');

/** Asks for the permission. What a refusal means is explained once, not at every start of the app. */
const askForPermission = () =>
  new Promise<boolean>(resolve => {
    const isNew = !getIsExplained();
    void requestLocationPermission(isNew, isNew, isGranted => {
      if (!isGranted) setIsExplained(true);
      resolve(isGranted);
    });
  });

/**
 * Tells the server where the person is, for people nearby, unless they have stopped sharing that. Of a guest it isn't
 * told, so a guest isn't asked.
 */
export function usePositionReport() {
  const dispatch = useAppDispatch();
  const { isGranted } = useLocationPermission();
  const { updateUserLocation } = useUpdateLocation();
  const isSignedIn = useAuth();
  const isAsking = useRef(false);

  async function report() {
    // The permission is also checked while the person is still being asked for it.
    if (!isSignedIn || isAsking.current || !getAcceptLocation()) return;
    isAsking.current = true;
    const position = (await askForPermission()) ? await getCurrentLocation() : undefined;
    isAsking.current = false;
    if (!position) return;
    dispatch(updateLocation(position));
    await updateUserLocation(position);
  }
  const reportNow = useEffectEvent(report);
  useEffect(() => void reportNow(), [isGranted, isSignedIn]);
}
