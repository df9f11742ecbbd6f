/*
 * Checks that the pages of a profile don't reveal who is behind an anonymous one. The tests hold
 * back or fake the two sources that `AnonymousProfile` weighs, the server's answer and what the
 * device has stored, and then read the text of the mounted page. One test goes through
 * `ProfileScreen` to cover the whole way from a mention to a report, and the last covers the page
 * of mutual friends.
 */
import { act } from 'react';
import { Text } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Subject } from 'rxjs';
import { afterEach, expect, test, vi } from 'vitest';
import { brokenFailure } from '@/core/network/failure';
import { socialApi } from '@/core/network/services/registry';
import { database } from '@/core/storage/database/database';
import { upsert } from '@/core/storage/database/operations';
import { userSchema } from '@/core/storage/tables/profiles';
import '@/core/storage/tables/schema';
import { mount } from '@tests/helpers/mount';
import { reportPerson } from '../data/reportPerson';
import { MutualFriendListScreen } from '../screens/MutualFriendListScreen';
import { ProfileScreen } from '../screens/ProfileScreen';
import { AnonymousProfile } from './AnonymousProfile';

// The list is swapped for React Native's own `FlatList`, which takes the basic props that both
// share.
vi.mock('@shopify/flash-list', async () => ({ FlashList: (await import('react-native')).FlatList }));
vi.mock('../data/reportPerson', () => ({ reportPerson: vi.fn() }));
// Each screen mounted here gets the same route, whose `userId` is the id of the `owl` record
// below.
vi.mock('@/core/navigation/useRouteParams', () => ({ useRouteParams: () => ({ userId: 'owl' }) }));

const owl = { id: 'owl', name: 'Barn Owl', is_default: false };
/**
 * With these metrics the provider renders its children at once instead of waiting for a
 * measurement.
 */
const metrics = { insets: { top: 0, bottom: 0, left: 0, right: 0 }, frame: { x: 0, y: 0, width: 390, height: 844 } };
/**
 * Never settles, which keeps a page in the state it has before the server answers.
 */
const silent = new Promise<never>(() => {});

afterEach(() => void vi.restoreAllMocks());

// Each row holds the end of the test's title, the server's answer and the one name that may show.
// Undefined stands for no name at all. For example, an answer of null means that the profile isn't
// anonymous, so the children with 'Daniel Okafor' appear.
test.each<[string, () => Promise<object>, string | undefined]>([
  ['while the server is silent', () => silent, undefined],
  ['of an anonymous member', async () => ({ profile_anonymous: owl }), 'Barn Owl'],
  ['if the server fails', () => Promise.reject(brokenFailure('unreadable')), 'Anonymous Profile'],
  ['if the profile is unreadable', async () => ({ profile_anonymous: { name: 'Owl' } }), 'Anonymous Profile'],
  ['of somebody who is not anonymous', async () => ({ profile_anonymous: null }), 'Daniel Okafor'],
  ['of a public profile', async () => ({ profile_anonymous: { ...owl, is_default: true } }), 'Daniel Okafor'],
])('the name shown %s', async (_, answer, name) => {
  vi.spyOn(socialApi, 'fetchProfileAnonymousDetail').mockImplementation(answer as never);
  const { unmount } = await mount(
    <SafeAreaProvider initialMetrics={metrics}>
      <AnonymousProfile profileId="owl">
        <Text>Daniel Okafor</Text>
      </AnonymousProfile>
    </SafeAreaProvider>,
  );
  // Gathers all of the three names that are on the page. The comparison is with the whole list, so
  // a page that shows the right name beside a wrong one fails too.
  const shown = () =>
    ['Barn Owl', 'Anonymous Profile', 'Daniel Okafor'].filter(text => document.body.textContent.includes(text));
  await vi.waitFor(() => expect(shown()).toEqual(name ? [name] : []));
  await unmount();
});

test('the person stays hidden until their chats have been read, whatever the server says', async () => {
  // A subject emits nothing until told to, so the chats count as unread while the server has
  // already said that the profile isn't anonymous.
  const members = new Subject<object[]>();
  vi.spyOn(database, 'query').mockReturnValue({ key: 'members', observe: () => members } as never);
  vi.spyOn(socialApi, 'fetchProfileAnonymousDetail').mockResolvedValue({ profile_anonymous: null });
  // Called whenever `Person` renders, so it records even a short mounting that leaves no text
  // behind.
  const openPerson = vi.fn(() => null);
  const Person = () => openPerson();
  const { unmount } = await mount(
    <SafeAreaProvider initialMetrics={metrics}>
      <AnonymousProfile profileId="owl">
        <Person />
      </AnonymousProfile>
    </SafeAreaProvider>,
  );
  // Now the chats are read and contain the member. That outweighs the server's answer, and the
  // person's page must not have been opened in between either.
  await act(async () => members.next([owl]));
  expect(document.body.textContent).toContain('Barn Owl');
  expect(openPerson).not.toHaveBeenCalled();
  await unmount();
});

test('a mention leads to the anonymous member, and neither the page nor a report names the account', async () => {
  // With the server silent, the stored record is the only source of the name.
  await database.write(upsert(userSchema, [owl]));
  vi.spyOn(socialApi, 'fetchProfileAnonymousDetail').mockReturnValue(silent);
  const requests = [vi.spyOn(socialApi, 'fetchUserProfile'), vi.spyOn(socialApi, 'visitProfile')];
  const { unmount } = await mount(
    <SafeAreaProvider initialMetrics={metrics}>
      <ProfileScreen />
    </SafeAreaProvider>,
  );
  await vi.waitFor(() => expect(document.body.textContent).toContain('Barn Owl'));
  for (const request of requests) expect(request).not.toHaveBeenCalled();
  // The report is taken to be the last button on the page. If there is none, the click is skipped
  // and the expectation below fails.
  const report = [...document.querySelectorAll<HTMLElement>('[role=button]')].at(-1);
  await act(async () => report?.click());
  // The matcher ignores properties that are undefined, so the `group_id` that is still unknown
  // here doesn't matter.
  expect(reportPerson).toHaveBeenCalledWith({ user: { id: 'owl' } });
  await unmount();
});

test('the page of mutual friends says nothing of somebody who is yet to be read', async () => {
  vi.spyOn(database, 'query').mockReturnValue({ key: 'profile', observe: () => new Subject() } as never);
  const { unmount } = await mount(
    <SafeAreaProvider initialMetrics={metrics}>
      <MutualFriendListScreen />
    </SafeAreaProvider>,
  );
  // Compares the whole text, so anything beside the title makes this fail.
  expect(document.body.textContent).toBe('Mutual friends');
  await unmount();
});
