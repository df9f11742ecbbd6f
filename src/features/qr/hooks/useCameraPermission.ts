import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { permissions } from '@/core/platform/permissions';
import { PERMISSION_RESULTS } from '@/core/platform/permissions/types';
import { checkCameraStatus, requestCameraPermission } from '@/core/utils/actions/permissions';
import { useIsForeground } from '@/core/utils/hooks/useIsForeground';

/** Asks for the camera whenever the screen becomes active, and says whether the camera may run now. */
export function useCameraPermission({ onActive, onInactive }: { onActive: () => void; onInactive: () => void }) {
  const isFocused = useIsFocused();
  const isForeground = useIsForeground();
  const isActive = isFocused && isForeground;
  const [isGranted, setIsGranted] = useState(false);
  const hasAsked = useRef(false);

  const take = (granted: boolean) => {
    setIsGranted(granted);
    onActive();
  };

  const start = useEffectEvent(() => {
    // Android's permission dialog itself takes the app out of the foreground, so asking at each return would never end.
    if (hasAsked.current) void permissions.check('CAMERA').then(result => take(result === PERMISSION_RESULTS.GRANTED));
    else void requestCameraPermission(true, true, take);
    hasAsked.current = true;
    return onInactive;
  });
  useEffect(() => (isActive ? start() : undefined), [isActive]);

  const [isUnavailable, setIsUnavailable] = useState(false);
  return {
    mayRun: isActive && isGranted && !isUnavailable,
    /** A browser only refuses when the camera is started. */
    onUnavailable() {
      setIsUnavailable(true);
      checkCameraStatus(PERMISSION_RESULTS.UNAVAILABLE, true, true);
    },
  };
}
