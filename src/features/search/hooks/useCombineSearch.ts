import { useGroups } from '@/features/chat/hooks/useGroups';
import { ProfileType } from '@/features/friends/constants/profileType';
import { useFriendList } from '@/features/friends/hooks/useFriendList';
import { useProfileList } from '@/features/friends/hooks/useProfileList';
import { useSyncContact } from '@/features/friends/hooks/useSyncContact';
import type { Found } from '../functions/searchTabs';
import { useCombineSearchMessage } from './useCombineSearchMessage';
import { useEventList } from './useEventList';

const idsOf = (rows: readonly { id: string }[]) => rows.map(({ id }) => id);

/** The people who match the text, by how they stand to the person. */
export function usePeopleSearch(textSearch: string): Found {
  const listed = (type: string) => ({ type, needFetchData: false, textSearch });
  const friends = useFriendList(false, textSearch).friends;
  const received = useProfileList(listed(ProfileType.INVITATIONS)).profiles;
  const sent = useProfileList(listed(ProfileType.MY_REQUESTS)).profiles;
  const blocked = useProfileList(listed(ProfileType.BLOCK)).profiles;
  return { FRIENDS: idsOf(friends), ACCEPTED: idsOf(received), SENDED: idsOf(sent), BLOCKS: idsOf(blocked) };
}

/** Everything that matches the text. All but the planner's answer is read from this device. */
export function useCombineSearch(textSearch: string) {
  const people = usePeopleSearch(textSearch);
  const { groups } = useGroups({ needSortByPinned: true, textSearch });
  const { contacts } = useSyncContact(textSearch);
  const { messages } = useCombineSearchMessage(textSearch);
  const eventDate = useEventList(textSearch);
  const { tasks = [], events = [], birthdays = [], holidays = [] } = eventDate ?? {};
  const planner = [...tasks, ...events, ...birthdays, ...holidays].map(({ id }) => id ?? '');
  const found: Found = {
    ...people,
    GROUPS: idsOf(groups),
    CONTACTS: contacts.map(({ phone }) => phone),
    MESSAGES: idsOf(messages),
    PLANNER: planner,
  };
  return { found, eventDate };
}
