import { useIsFocused } from '@react-navigation/core';
import { useEffect, useLayoutEffect, useState } from 'react';
import type { Position } from '@/core/platform/position/types';
import { getCurrentLocationWithPermission } from '@/core/utils/actions/location';
import { DEFAULT_LOCATION } from '@/core/utils/globalVariable';
import { useShadowValue } from '@/core/utils/hooks/useShadowValue';
import { loadMap } from '../data/mapCode';

/** A question that nobody answers mustn't keep the map closed. */
const PATIENCE = 3000;

/** The tab's maps all ask for the position, but a refusal is explained once in each run of the app. */
let isExplained = false;

/**
 * Where a page's map starts: at `location`, else at the device's position. Absent until that is known. A position that
 * comes later than in 3 seconds still arrives in `locationState`, so pass it to the map as `initLocation`: it moves there
 * unless the person has moved the map in the meantime. `isInView` is false while another page of the screen is shown.
 */
export function useInitialLocation(location?: Position, isInView = true) {
  const [locationState, setLocationState] = useState(location);
  const [fallback] = useState(location ?? DEFAULT_LOCATION);

  const isShown = useShadowValue(useIsFocused() && isInView);

  useLayoutEffect(loadMap, []);
  const [given, setGiven] = useState(location);
  if (given?.latitude !== location?.latitude || given?.longitude !== location?.longitude) {
    setGiven(location);
    if (location) setLocationState(location);
  }
  const isGiven = !!location;
  useEffect(() => {
    if (isGiven) return undefined;
    let isCurrent = true;
    const timer = setTimeout(() => setLocationState(current => current ?? fallback), PATIENCE);
    const mayExplain = () => {
      if (isExplained || !isCurrent || !isShown.current) return false;
      isExplained = true;
      return true;
    };
    void getCurrentLocationWithPermission(mayExplain).then(position => {
      clearTimeout(timer);
      if (isCurrent) setLocationState(current => position ?? current ?? fallback);
    });
    return () => {
      isCurrent = false;
      clearTimeout(timer);
    };
  }, [isGiven, fallback, isShown]);

  return { locationState, setLocationState };
}
