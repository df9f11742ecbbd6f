/*
 * Mounts the search hooks, and one contact component, against a real store with the API calls
 * replaced where an answer matters. The tests deal mostly with timing: pages that grow and start
 * anew, messages held back until their chat has caught up, and answers that arrive after the text
 * has changed. To control this, some mocked calls return promises that the test settles by hand.
 * Mocks on the API are restored at the end of a test, since they would otherwise carry over into
 * the next one.
 */
import { act } from 'react';
import { expect, test, vi } from 'vitest';
import '@/core/storage/tables/schema';
import { registerOwnPhone } from '@/core/i18n/ownPhone';
import { navigate } from '@/core/navigation/navigation';
import type { PlannerSearchAnswer } from '@/core/network/answers/planner';
import { offlineFailure } from '@/core/network/failure';
import { chatApi, socialApi, vereriziApi } from '@/core/network/services/registry';
import { setToken } from '@/core/storage/signInKeys';
import { lastPulls } from '@/features/chat/data/messages/fetchMessages';
import { getChatStore2 } from '@/features/chat/data/store/databaseChatStore';
import { SearchContactComponent } from '@/features/contacts/components/SearchContactComponent';
import { SEARCH_TAB } from '@/features/friends/constants/searchTab';
import { SocialStoreImpl } from '@/features/friends/data/databaseSocialStore';
import { openPeopleSearch } from '@/features/friends/data/openPeopleSearch';
import { mount, mountHook, waitToSee } from '@tests/helpers/mount';
import { useCombineSearch } from './useCombineSearch';
import { useFoundPages } from './useCombineSearchMessage';
import { useEventList } from './useEventList';
import { useOwnerOfNumber } from './useOwnerOfNumber';

// With "spy", the real function still runs while its calls are recorded, so a test can read the
// parameters of a navigation.
vi.mock('@/core/navigation/navigation', { spy: true });

test('found messages come by the page, a new text begins anew, and a blank one doesn’t find everything', async () => {
  const store = getChatStore2();
  await store.createOrUpdateGroups([{ id: 'chat', name: 'Rovers' }]);
  // All 70 texts contain "tea" and the last 10 also "cake". The first page holds 50, and the next
  // raises the limit to 100, which shows all 70.
  const texts = Array.from({ length: 70 }, (_, i) => (i < 60 ? 'Tea' : 'Tea and cake'));
  await store.createOrUpdateMessages(
    texts.map((message, i) => ({ id: `m${i}`, message_id: i + 1, group_id: 'chat', content: { message } })),
  );
  const { current, update, unmount } = await mountHook(useFoundPages, 'tea');
  const expectFound = (count: number) => waitToSee(() => expect(current().found).toHaveLength(count));
  await expectFound(50);
  // The chats come from a second query that needs the messages' chat ids, so a name may arrive
  // after its message.
  await vi.waitFor(() => expect(current().found[0]!.group?.name).toBe('Rovers'));
  await act(async () => current().showMore());
  await expectFound(70);
  await update('cake');
  await expectFound(10);
  // The wider limit belongs to the text "tea". "te" matches all 70 as well, yet falls back to 50.
  await update('te');
  await expectFound(50);
  await update('  ');
  await expectFound(0);
  await unmount();
});

test('a message that was taken back while the device was away is never shown, and others are without a connection', async () => {
  const store = getChatStore2();
  const chats = ['online', 'offline'];
  await store.createOrUpdateGroups(chats.map(id => ({ id })));
  const said = chats.map((group_id, i) => ({
    id: group_id,
    message_id: 1,
    group_id,
    creator_id: 'bo',
    content: { message: `Secret ${i}` },
  }));
  await store.createOrUpdateMessages(said);
  // The pull for the chat "online" stays open until the test calls this, which leaves time in
  // which its stored text could wrongly be drawn.
  let answer!: (changes: Awaited<ReturnType<typeof chatApi.fetchMessages>>) => void;
  const asking = vi.spyOn(chatApi, 'fetchMessages').mockImplementation(({ group_id }) => {
    if (group_id === 'offline') return Promise.reject(offlineFailure());
    return new Promise(resolve => (answer = resolve));
  });
  // Ids are gathered on every render and never removed. A message that appeared for a single
  // render would be caught, where a look at the final list would miss it.
  const shown = new Set<string>();
  const useShown = (text: string) => {
    const { found } = useFoundPages(text);
    for (const { message } of found) shown.add(message.id);
    return found;
  };
  const { current, unmount } = await mountHook(useShown, 'secret');
  await waitToSee(() => expect(current()).toHaveLength(1));
  await act(async () =>
    answer({ messages: [{ ...said[0]!, content: {}, is_recalled: true }], last_updated_at: '2024' }),
  );
  // From here on the chat counts as caught up and its messages may show, so the recall must
  // already be stored by then.
  await waitToSee(() => expect(lastPulls.getState().online).toBe('done'));
  expect([...shown]).toEqual(['offline']);
  asking.mockRestore();
  await unmount();
});

test('the planner’s answer for a text that is no longer typed is dropped', async () => {
  const ask = vi.spyOn(vereriziApi, 'searchEventList');
  const found = (title: string) => ({ tasks: [{ id: title }] }) as PlannerSearchAnswer;
  let answerLate!: (answer: PlannerSearchAnswer) => void;
  // The first search, for "wal", stays open, while the second, for "walk", is answered at once.
  // The older answer then arrives last and must not replace the newer one.
  ask.mockReturnValueOnce(new Promise(resolve => (answerLate = resolve))).mockResolvedValueOnce(found('walk'));
  const { current, update, unmount } = await mountHook(useEventList, 'wal');
  await update('walk');
  await act(async () => answerLate(found('wallpaper')));
  expect(current()).toEqual({ eventData: found('walk'), isLoading: false });
  await unmount();
});

test('a birthday is found by each name of the friend, also offline, but not by their number', async () => {
  const birthdays = ['jack', 'mina'].map(id => ({ id, user: { id, name: id } }));
  const answer = { tasks: [], events: [], birthdays, holidays: [] };
  const ask = vi.spyOn(vereriziApi, 'searchEventList').mockResolvedValue(answer);
  const jack = { id: 'jack', name: 'Jack', contact_name: 'Jackie', phone: '821012345678' };
  // Jack has three different names and a birthday. Bora also matches "capt" but has no stored
  // birthday, so she must not be found.
  await SocialStoreImpl.insertOrUpdateProfiles([
    { id: 'jack', type: 'FRIEND', user: jack, birthday: '1990-02-10', friendship: { nickname: 'Captain' } },
    { id: 'bora', type: 'FRIEND', user: { id: 'bora', name: 'Captain Bora' } },
  ]);
  const { current, update, unmount } = await mountHook(useCombineSearch, '');
  const expectFound = async (typed: string, found: string[]) => {
    await update(typed);
    await waitToSee(() => expect([typed, current().isSearching]).toEqual([typed, false]));
    expect([typed, current().found.PLANNER]).toEqual([typed, found]);
  };
  // The mocked server returns Jack and Mina for any text. Only the nickname matches "capt" and
  // only the contact name "jacki"; for "JACK" the stored and the returned birthday must merge into
  // one.
  await expectFound('capt', ['jack']);
  await expectFound('jacki', ['jack']);
  await expectFound('JACK', ['jack']);
  await expectFound('Mina', ['mina']);
  // These digits occur in Jack's phone number, which must not count as a name.
  await expectFound('1234', []);
  ask.mockRejectedValue(offlineFailure());
  // With the server failing, the stored birthday alone has to give the result.
  await expectFound('captain', ['jack']);
  ask.mockRestore();
  await unmount();
});

test.each([
  ['an Australian number', '+61412345678', ['61412345678']],
  ['a short one from Singapore', '+6581234567', ['6581234567']],
  ['the own country’s, with its last digit', '010123456', []],
  ['the own country’s, with its last digit', '0101234567', []],
  ['the own country’s, with its last digit', '01012345678', ['821012345678']],
])('with a Korean number one finds %s: %s', async (_, typed, lookedUp) => {
  // The own number sets the country for numbers typed without a plus: 01012345678 loses its 0 and
  // gains 82. The two shorter ones are incomplete, so no lookup is made. Numbers with a plus only
  // lose the plus.
  registerOwnPhone(() => '821099990000');
  const ask = vi.spyOn(socialApi, 'searchFriends').mockResolvedValue({ id: 'bo' });
  const { unmount } = await mountHook(useOwnerOfNumber, typed);
  expect(ask.mock.calls.map(([{ phone }]) => phone)).toEqual(lookedUp);
  ask.mockRestore();
  await unmount();
});

test.each([
  ['takes the dial code that was chosen there', '+84', '(+84)'],
  ['keeps its own if there was none', undefined, '(+61)'],
])('after a search for people, the field for numbers %s', async (_, chosen, shown) => {
  // A new Response is made for each call because a body can be read only once.
  vi.spyOn(globalThis, 'fetch').mockImplementation(async () => new Response('<svg/>'));
  setToken('token');
  openPeopleSearch(SEARCH_TAB.FRIENDS);
  // The search is opened with a callback among its route parameters. The test calls it by hand, as
  // if a dial code came back from there.
  const { callback } = vi.mocked(navigate).mock.lastCall![1] as { callback: (dialCode?: string) => void };
  const tell = vi.fn();
  const { unmount } = await mount(<SearchContactComponent selectedPhoneCode="+61" callback={tell} />);
  await act(async () => callback(chosen));
  expect(document.body.textContent).toContain(shown);
  // Without a chosen code the parent must not be told anything.
  expect(tell.mock.calls).toEqual(chosen ? [[chosen]] : []);
  await unmount();
});
