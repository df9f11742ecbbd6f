import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef } from 'react';
import i18n from '@/core/i18n/i18n';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { ConnectionState, connectSocket, registerSocket, setConnectionState } from '@/core/network/socket/connection';
import { pushMessages } from '@/core/platform/pushMessages';
import { getUid, isLoggedApp } from '@/core/storage/signInKeys';
import { setHasMain, setNotificationData } from '@/core/store/mainSlice';
import { logout } from '@/core/store/personalData';
import { store, useAppDispatch } from '@/core/store/store';
import { useAuth, useAuthLoggedIn } from '@/core/store/useAuth';
import { showError } from '@/core/utils/feedback';
import { globalVariable } from '@/core/utils/globalVariable';
import { AppStateType, useAppState } from '@/core/utils/hooks/useAppState';
import { useEmitter } from '@/core/utils/hooks/useEmitter';
import { isLoggingOut } from '@/features/account/data/logout';
import { noBadges, type Badges } from '@/features/chat/hooks/useMainBadge';
import { fetchProfile } from '@/features/friends/data/fetchProfiles';
import { fetchMapEventList } from '@/features/map/data/mapEvents';
import { showAppTotal } from '@/features/notifications/data/badge';
import { createAndroidChannels } from '@/features/notifications/data/channels';
import { onOpenFromNotification } from '@/features/notifications/data/openNotification';
import { fetchNotificationBadge, registerNotification } from '@/features/notifications/data/workers';
import { useFetchPriorityList } from '@/features/planner/hooks/useFetchPriorityList';
import { toggleHomeLoading } from '@/features/shops/commerce/data/clientSlice';
import { greetNewAccount } from './onceAfterRegistration';
import { useLeaveTwice } from './useLeaveTwice';
import { useLocationCheck } from './useLocationCheck';

/** Opens a notification that was tapped before the main screen was mounted. */
async function openWaitingNotification() {
  const { notificationData } = store.getState().main;
  if (notificationData) {
    onOpenFromNotification(notificationData);
    store.dispatch(setNotificationData(null));
  }
  if (!globalVariable.needInitNotification) return;
  globalVariable.needInitNotification = false;
  const message = await pushMessages.launchMessage();
  if (message) onOpenFromNotification(message.data);
}

/** Once the main screen is focused, opens the dialogs and the screen that are pending after a sign-in. */
function useAfterSignIn(isSignedIn: boolean) {
  const isFocused = useIsFocused();
  const isReady = isFocused && isSignedIn;

  useEffect(() => {
    if (isFocused) void createAndroidChannels();
  }, [isFocused]);

  useEffect(() => {
    if (!isReady) return undefined;
    const greeting = setTimeout(greetNewAccount, 1);
    if (!globalVariable.needNavigateToChangePhone) return () => clearTimeout(greeting);
    globalVariable.needNavigateToChangePhone = false;
    const opening = setTimeout(() => navigate(ScreenConstant.CHANGE_PHONE_NUMBER), 100);
    return () => [greeting, opening].forEach(clearTimeout);
  }, [isReady]);
}

/** The app-wide background work that runs while the main tabs are mounted. */
export function useMainWork(badges: Badges) {
  const dispatch = useAppDispatch();
  const { language } = useTranslation();
  const appState = useAppState();
  const isSignedIn = useAuth();
  const { isLoggedIn, isAnonymousLoggedIn } = useAuthLoggedIn();
  const hasAccount = isLoggedIn || isAnonymousLoggedIn;
  const isActive = appState === AppStateType.ACTIVE;
  const checkAddressSelected = useLocationCheck();
  const { fetchPriorityList } = useFetchPriorityList();
  const isFirstActivation = useRef(true);
  const isFirstRegistration = useRef(true);

  useAfterSignIn(isSignedIn);
  useLeaveTwice();

  // A total of 0 empties the notification tray, so wait for the first real count.
  useEffect(() => {
    if (badges !== noBadges) showAppTotal(badges.totalBadge);
  }, [badges]);

  useEmitter('ACTION_LOGOUT', payload => {
    // Emitted once per refused request, so the sign-out may already be running or finished.
    if (!payload.key || !isLoggedApp() || isLoggingOut()) return;
    showError(i18n.t('msg_token_expired_please_login_again'));
    dispatch(logout({}));
  });

  const checkAddress = useEffectEvent(checkAddressSelected);
  useEffect(() => {
    if (!isActive) return;
    if (isFirstActivation.current) dispatch(toggleHomeLoading(true));
    isFirstActivation.current = false;
    void checkAddress();
    if (isSignedIn) dispatch(fetchNotificationBadge({}));
    if (hasAccount) connectSocket();
  }, [dispatch, isActive, hasAccount, isSignedIn]);

  useEffect(() => {
    if (!isActive) return;
    void fetchMapEventList({ force: true });
    if (hasAccount) dispatch(registerNotification({}));
  }, [dispatch, isActive, language, hasAccount]);

  const fetchPriorities = useEffectEvent(fetchPriorityList);
  useEffect(() => {
    if (isSignedIn) void fetchPriorities();
  }, [isSignedIn]);

  useEffect(() => {
    dispatch(setHasMain(true));
    // The navigator takes note of a new screen, and closes the dialogs of the last one, after the new one's effects.
    const opening = setTimeout(openWaitingNotification, 0);
    return () => {
      clearTimeout(opening);
      dispatch(setHasMain(false));
    };
  }, [dispatch]);

  useEffect(() => {
    if (hasAccount) void fetchProfile(getUid());
  }, [language, hasAccount]);

  // Registering sends the language, so register again when it changes. The socket does the first registration itself.
  useEffect(() => {
    const isFirst = isFirstRegistration.current;
    isFirstRegistration.current = false;
    if (isFirst || !hasAccount) return;
    setConnectionState(ConnectionState.CONNECTED);
    void registerSocket();
  }, [language, hasAccount]);
}
