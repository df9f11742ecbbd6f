import { useState } from 'react';
import { useDidMount } from '../hooks/useDidMount';
import { isGrantedLocationPermission, requestLocationPermission } from './permissions';

/** Whether the position may be asked for. Counts as yes until it has been looked up. */
export function useLocationPermission() {
  const [isGranted, setIsGranted] = useState(true);

  const checkGranted = () => isGrantedLocationPermission().then(setIsGranted, () => setIsGranted(false));
  useDidMount(() => void checkGranted());

  /** Explains a refusal. */
  const requestPermission = (callback?: (granted: boolean) => void) =>
    void requestLocationPermission(true, true, granted => {
      setIsGranted(granted);
      callback?.(granted);
    });

  return { isGranted, checkGranted, requestPermission };
}
