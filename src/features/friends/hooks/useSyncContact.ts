import { useState } from 'react';
import { interactions } from '@/core/platform/interactions';
import { useWatchedEffect } from '@/core/utils/hooks/useWatchedEffect';
import { includeText } from '@/core/utils/text';
import { ProfileType } from '../constants/profileType';
import { getOwnDialCode, syncContacts } from '../data/syncContacts';
import { comparablePhone, type PhoneContact } from '../functions/phoneContacts';
import { useProfileList } from './useProfileList';

const NOBODY: PhoneContact[] = [];

/** The contact book, without friends and without those with a request in either direction. Syncs once by itself. */
export function useSyncContact(textSearch = '') {
  const [book, setBook] = useState<PhoneContact[]>();
  const friends = useProfileList({ type: ProfileType.FRIEND }).profiles;
  const sent = useProfileList({ type: ProfileType.MY_REQUESTS }).profiles;
  const received = useProfileList({ type: ProfileType.INVITATIONS }).profiles;

  const syncContact = async () => {
    const synced = await syncContacts();
    setBook(known => synced ?? known ?? NOBODY);
  };
  useWatchedEffect(() => interactions.runAfter(() => void syncContact()), []);

  const dialCode = getOwnDialCode();
  const linked = [...friends, ...sent, ...received];
  const linkedIds = new Set<string | undefined>(linked.map(({ user_id }) => user_id));
  const linkedPhones = new Set(linked.map(({ user, phone }) => comparablePhone(user?.phone ?? phone, dialCode)));
  const contacts = (book ?? NOBODY)
    .filter(({ user, phone }) => !linkedIds.has(user?.id) && !linkedPhones.has(comparablePhone(phone, dialCode)))
    .filter(
      ({ name, user, phone }) => !textSearch || [name, user?.name, phone].some(text => includeText(text, textSearch)),
    );

  return { contacts, isRead: book !== undefined, syncContact };
}
