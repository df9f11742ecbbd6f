import { useState } from 'react';
import { interactions } from '@/core/platform/interactions';
import { useDidMount } from '@/core/utils/hooks/useDidMount';
import { ProfileType } from '@/features/people/constants/profileType';
import { getOwnDialCode, syncContacts } from '../data/syncContacts';
import { findContacts, knownPeople, strangersIn, type PhoneContact } from '../functions/phoneContacts';
import { useProfileList } from './useProfileList';

const NOBODY: readonly PhoneContact[] = [];

/** The contact book, without friends and without those with a request in either direction. Syncs once by itself. */
export function useSyncContact(textSearch = '') {
  const [book, setBook] = useState<readonly PhoneContact[]>();
  const friends = useProfileList({ type: ProfileType.FRIEND }).profiles;
  const sent = useProfileList({ type: ProfileType.MY_REQUESTS }).profiles;
  const received = useProfileList({ type: ProfileType.INVITATIONS }).profiles;

  const syncContact = async () => {
    const synced = await syncContacts();
    setBook(known => synced ?? known ?? NOBODY);
  };
  useDidMount(() => interactions.runAfter(() => void syncContact()));

  const known = knownPeople([...friends, ...sent, ...received], getOwnDialCode());
  const strangers = strangersIn(book ?? NOBODY, known);
  const contacts = findContacts(strangers, textSearch);

  return { contacts, isRead: book !== undefined, isEmpty: !book?.length, syncContact };
}
