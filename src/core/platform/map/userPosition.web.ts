/*
 * Watches the position only while the geolocation permission is granted, and starts or stops as
 * that changes. Without permission the hook returns undefined.
 */
import { useEffect, useState } from 'react';
import { position } from '../position';
import type { Position } from '../position/types';

/** Where the person is, while the browser allows it. It never asks. */
export function useUserPosition() {
  const [found, setFound] = useState<Position>();
  useEffect(() => {
    let stopWatching: (() => void) | undefined;
    let permission: PermissionStatus | undefined;
    let isOver = false;
    const follow = () => {
      // Ends the previous watch first, so that repeated changes never leave two running.
      stopWatching?.();
      stopWatching = undefined;
      if (isOver || permission?.state !== 'granted') setFound(undefined);
      else stopWatching = position.watch({ maximumAge: 60_000 }, setFound, () => {});
    };
    const ask = async () => {
      permission = await navigator.permissions.query({ name: 'geolocation' });
      // If the component went away during the query, its cleanup had no `permission` yet, and a
      // listener added now would stay for good.
      if (isOver) return;
      permission.addEventListener('change', follow);
      follow();
    };
    ask().catch(error => console.debug('The browser tells nothing about the position.', error));
    return () => {
      isOver = true;
      permission?.removeEventListener('change', follow);
      stopWatching?.();
    };
  }, []);
  return found;
}
