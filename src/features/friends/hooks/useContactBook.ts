import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import { isMe } from '@/core/storage/signInKeys';
import { useAuth } from '@/core/store/useAuth';
import { useEmitter } from '@/core/utils/hooks/useEmitter';
import { useIsForeground } from '@/core/utils/hooks/useIsForeground';
import { TOGGLE_LOADING } from '../constants/searchEvents';
import { useReadContactPermission } from './useReadContactPermission';
import { useSyncContact } from './useSyncContact';

/** The contact book for a screen that shows it, with its permission, and synced as often as it may have changed. */
export function useContactBook(textSearch?: string) {
  const { contacts, isRead, isEmpty, syncContact } = useSyncContact(textSearch);
  const { isGranted, checkGranted, requestPermission } = useReadContactPermission();
  const isSignedIn = useAuth();
  const isFocused = useIsFocused();
  const isForeground = useIsForeground();
  const [isSyncing, setIsSyncing] = useState(false);
  useEmitter(TOGGLE_LOADING, setIsSyncing);

  // The permission may have been given elsewhere meanwhile, also in the system's settings.
  const checkAgain = useEffectEvent(checkGranted);
  useEffect(() => {
    if (!isGranted && isFocused && isForeground) void checkAgain();
  }, [isGranted, isFocused, isForeground, isRead]);
  const sync = useEffectEvent(syncContact);
  useEffect(() => {
    if (isGranted) void sync();
  }, [isGranted, isForeground, isSignedIn]);

  return {
    contacts: contacts.filter(({ user }) => !isMe(user?.id)),
    isGranted,
    requestPermission,
    /** A later sync replaces the list when it is done, without taking it away first. */
    isWaiting: !isRead || (isSyncing && isEmpty),
  };
}
