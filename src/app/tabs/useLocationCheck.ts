/*
 * Returns an async check that reads the position and reports it only if it is new for the current
 * user. The last reported position lives in a ref, so it survives renders but not a remount, after
 * which the first check reports again.
 */
import { useRef } from 'react';
import { getAcceptLocation } from '@/core/storage/settings';
import { getUid } from '@/core/storage/signInKeys';
import { updateLocation, type Coordinates } from '@/core/store/mainSlice';
import { useAppDispatch } from '@/core/store/store';
import { getCurrentLocation } from '@/core/utils/actions/location';
import { isGrantedLocationPermission } from '@/core/utils/actions/permissions';
import { useUpdateLocation } from '@/core/utils/actions/useUpdateLocation';
import { haversineDistanceKm } from '@/core/utils/distance';
import { MAX_DISTANCE } from '@/core/utils/globalVariable';
import { toggleHomeLoading } from '@/features/shops/commerce/data/clientSlice';

/** Sends the user's position to the server, if they allow it and have moved since the last time. */
export function useLocationCheck() {
  const dispatch = useAppDispatch();
  const lastKnown = useRef<Coordinates & { uid?: string }>(undefined);
  const { updateUserLocation } = useUpdateLocation();

  return async () => {
    // The app's own setting comes first, so the system permission isn't looked up when the user
    // has declined.
    if (!getAcceptLocation() || !(await isGrantedLocationPermission())) return;
    const position = await getCurrentLocation();
    if (!position) return;

    const { latitude, longitude } = position;
    const uid = getUid();
    // The next person's position is news to the server, too.
    const last = lastKnown.current?.uid === uid ? lastKnown.current : undefined;
    // This branch leaves lastKnown alone, so distance is measured from the last reported place and
    // small moves add up.
    if (last && haversineDistanceKm(last.latitude, last.longitude, latitude, longitude) < MAX_DISTANCE) {
      dispatch(toggleHomeLoading(false));
      return;
    }
    // Stored before the await, so a check that overlaps the sending already compares with this
    // position.
    lastKnown.current = { latitude, longitude, uid };
    await updateUserLocation({ latitude, longitude });
    dispatch(updateLocation({ latitude, longitude }));
  };
}
