import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef } from 'react';
import { useAppDispatch, useAppSelector } from '@/core/store/store';
import { globalVariable } from '@/core/utils/globalVariable';
import { AppStateType, useAppState } from '@/core/utils/hooks/useAppState';
import { notificationsSelector } from '@/features/chat/hooks/useMainBadge';
import { NotificationState } from '../constants/notificationState';
import { sendNotificationState } from '../data/notificationSlice';

const setActive = (isActive: boolean) => void (globalVariable.notificationActive = isActive);

/** Tells the app and the server that the person is looking at the list. Calls `onReturn` after the background. */
export function useNotificationPresence(isSignedIn: boolean, onReturn: () => void) {
  const dispatch = useAppDispatch();
  const appState = useAppState();
  const isFocused = useIsFocused();
  const lastAppState = useRef(appState);

  const tellReturn = useEffectEvent(onReturn);
  useEffect(() => {
    setActive(appState === AppStateType.ACTIVE && isFocused);
    if (isSignedIn && lastAppState.current === AppStateType.BACKGROUND) tellReturn();
    lastAppState.current = appState;
    return () => setActive(false);
  }, [appState, isFocused, isSignedIn]);

  // What arrives while the person is looking is seen, too.
  const newestId = useAppSelector(notificationsSelector)[0]?.id;
  const isLooking = isSignedIn && isFocused && appState === AppStateType.ACTIVE;
  useEffect(() => {
    if (isLooking) dispatch(sendNotificationState({ state: NotificationState.SEEN }));
  }, [dispatch, isLooking, newestId]);
}
