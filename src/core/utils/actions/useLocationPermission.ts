import { useState } from 'react';
import { useDidMount } from '../hooks/useDidMount';
import { isGrantedLocationPermission, requestLocationPermission } from './permissions';

/** Whether the location permission is granted. True until the first check has finished. */
export function useLocationPermission() {
  const [isGranted, setIsGranted] = useState(true);

  const checkGranted = () => isGrantedLocationPermission().then(setIsGranted, () => setIsGranted(false));
  useDidMount(() => void checkGranted());

  /** Shows an alert after a refusal. */
  const requestPermission = (callback?: (granted: boolean) => void) =>
    void requestLocationPermission(true, true, granted => {
      setIsGranted(granted);
      callback?.(granted);
    });

  return { isGranted, checkGranted, requestPermission };
}
