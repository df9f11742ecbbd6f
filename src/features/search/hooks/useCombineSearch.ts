/*
 * Gathers what matches the typed text from several hooks into lists of ids by kind, which is what
 * the tabs and the page key work with. The people's part stands alone as a hook, and the full
 * search adds chats, messages and the planner to it. Planner answers are first completed with
 * stored friends' birthdays, and that merged answer is returned next to the ids for drawing.
 */
import { useGroups } from '@/features/chat/hooks/useGroups';
import { useFriendList } from '@/features/friends/hooks/useFriendList';
import { useProfileList } from '@/features/friends/hooks/useProfileList';
import { useSyncContact } from '@/features/friends/hooks/useSyncContact';
import { ProfileType } from '@/features/people/constants/profileType';
import { withBirthdays } from '../functions/plannerResults';
import type { Found } from '../functions/searchTabs';
import { useCombineSearchMessage } from './useCombineSearchMessage';
import { useEventList } from './useEventList';

const idsOf = (rows: readonly { id: string }[]) => rows.map(({ id }) => id);

/** The people who match the text, by how they stand to the person. */
export function usePeopleSearch(textSearch: string) {
  const listed = (type: string) => ({ type, needFetchData: false, textSearch });
  const friends = useFriendList(false, textSearch);
  const received = useProfileList(listed(ProfileType.INVITATIONS));
  const sent = useProfileList(listed(ProfileType.MY_REQUESTS));
  const blocked = useProfileList(listed(ProfileType.BLOCK));
  const { contacts } = useSyncContact(textSearch);
  // Contacts are told apart by phone number, the other kinds by id.
  const found: Found = {
    CONTACTS: contacts.map(({ phone }) => phone),
    FRIENDS: idsOf(friends.friends),
    ACCEPTED: idsOf(received.profiles),
    SENDED: idsOf(sent.profiles),
    BLOCKS: idsOf(blocked.profiles),
  };
  // The contact book may take long, and waits for the person's permission.
  return { found, isSearching: ![friends, received, sent, blocked].every(({ isRead }) => isRead) };
}

/** Everything that matches the text. All but the planner's answer is read from this device. */
export function useCombineSearch(textSearch: string) {
  const people = usePeopleSearch(textSearch);
  const { groups, isLoading: areGroupsAwaited } = useGroups({ needSortByPinned: true, textSearch });
  const { messages, isRead: areMessagesRead } = useCombineSearchMessage(textSearch);
  // The people search gives only ids, while the birthdays need the whole friend rows.
  const { friends } = useFriendList(false, textSearch);
  const { eventData, isLoading: isPlannerAwaited } = useEventList(textSearch);
  const eventDate = withBirthdays(eventData, friends, textSearch);
  const { tasks, events, birthdays, holidays } = eventDate;
  // A planner result without an id still adds an empty string, so that it counts towards the
  // length that decides whether the tab is shown.
  const found: Found = {
    ...people.found,
    GROUPS: idsOf(groups),
    MESSAGES: idsOf(messages),
    PLANNER: [...tasks, ...events, ...birthdays, ...holidays].map(({ id }) => id ?? ''),
  };
  const isSearching = people.isSearching || areGroupsAwaited || !areMessagesRead || isPlannerAwaited;
  return { found, isSearching, eventDate };
}
