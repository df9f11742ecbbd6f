import { useState } from 'react';
import type { Position } from '@/core/platform/position/types';
import { getCurrentLocationWithPermission } from '@/core/utils/actions/location';
import { DEFAULT_LOCATION } from '@/core/utils/globalVariable';
import { useWatchedEffect } from '@/core/utils/hooks/useWatchedEffect';

/** A question that nobody answers mustn't keep the map closed. */
const PATIENCE = 3000;

/**
 * Where a page's map starts: at `location`, else at the device's position. Absent until that is known. A position that
 * comes later than in 3 seconds still arrives in `locationState`, so pass it to the map as `initLocation`: it moves there
 * unless the person has moved the map in the meantime.
 */
export function useInitialLocation(location?: Position) {
  const [locationState, setLocationState] = useState(location);
  const [fallback] = useState(location ?? DEFAULT_LOCATION);

  useWatchedEffect(() => {
    if (location) {
      setLocationState(location);
      return undefined;
    }
    let isCurrent = true;
    const timer = setTimeout(() => setLocationState(current => current ?? fallback), PATIENCE);
    void getCurrentLocationWithPermission().then(position => {
      clearTimeout(timer);
      if (isCurrent) setLocationState(current => position ?? current ?? fallback);
    });
    return () => {
      isCurrent = false;
      clearTimeout(timer);
    };
  }, [location?.latitude, location?.longitude]);

  return { locationState, setLocationState };
}
