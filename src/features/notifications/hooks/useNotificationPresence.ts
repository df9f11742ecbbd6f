import { useEffect } from 'react';
import { useAppDispatch, useAppSelector } from '@/core/store/store';
import { useIsLooking } from '@/core/ui/useIsInFront';
import { useNews } from '@/core/ui/useNews';
import { myEmitter } from '@/core/utils/emitter';
import { globalVariable } from '@/core/utils/globalVariable';
import { AppStateType, useAppState } from '@/core/utils/hooks/useAppState';
import { useEventCount } from '@/core/utils/hooks/useEmitter';
import { notificationsSelector } from '@/features/chat/hooks/useMainBadge';
import { NotificationState } from '../constants/notificationState';
import { sendNotificationState } from '../data/notificationSlice';
import { followNotifications, NOTIFICATION_NEWS } from '../data/workers';

const setActive = (isActive: boolean) => void (globalVariable.notificationActive = isActive);

/** Tells the app and the server that the person is looking at the list, and keeps it up to date meanwhile. */
export function useNotificationPresence(isSignedIn: boolean) {
  const dispatch = useAppDispatch();
  const isLooking = useIsLooking();
  useEffect(() => {
    setActive(isLooking);
    return () => setActive(false);
  }, [isLooking]);

  // What arrives while the person is looking is seen, too.
  const newestId = useAppSelector(notificationsSelector)[0]?.id;
  useEffect(() => {
    if (isSignedIn && isLooking) dispatch(sendNotificationState({ state: NotificationState.SEEN }));
  }, [dispatch, isSignedIn, isLooking, newestId]);

  useNews([useEventCount(NOTIFICATION_NEWS)], followNotifications);
  // In the background, the system may keep events from the app.
  const isAway = useAppState() === AppStateType.BACKGROUND;
  useEffect(() => {
    if (isSignedIn && isAway) myEmitter.emit(NOTIFICATION_NEWS, {});
  }, [isSignedIn, isAway]);
}
