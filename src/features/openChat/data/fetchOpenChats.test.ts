/*
 * Runs a client against a test server and compares the queries that fetching a page of popular
 * open chats hands to chatApi.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { startClient } from '@tests/helpers/client';
import { beQuiet } from '@tests/helpers/picnic';
import { startTestServer } from '@tests/helpers/server';

test('a search carries the device’s position only while the person shares it, and "All" is no topic', async () => {
  beQuiet();
  const server = await startTestServer({ people: ['Ann'], groups: {} });
  onTestFinished(() => server.close());
  const ann = await startClient(server, server.people.Ann);
  const { app } = ann;
  onTestFinished(() => ann.stop());
  const { updateLocation } = await import('@/core/store/mainSlice');
  const { accountSettingUpdate } = await import('@/features/account/data/changeProfile');
  const { fetchProfile } = await import('@/features/friends/data/fetchProfiles');
  const position = { latitude: 37.5, longitude: 127 };
  app.store.dispatch(updateLocation(position));
  await fetchProfile(app.getUid());
  const asked = vi.spyOn(app.chatApi, 'fetchPopularOpenChat');

  // The position stays in the store for both rounds, so only the switch can explain why the second
  // query lacks it.
  for (const isShared of [true, false]) {
    await accountSettingUpdate({ enable_location_tracking: isShared });
    await app.fetchPopularChat({ keyword: '', topic: 'ALL', countries: ['KR'] }, 2, 20);
  }
  const query = { keyword: '', countries: ['KR'], page_number: 2, page_count: 20 };
  // Each call has one argument, so flat() leaves the two queries in order. toEqual ignores keys
  // that are undefined, which is why `topic: undefined` matches an expected query without a topic.
  expect(asked.mock.calls.flat()).toEqual([{ ...query, ...position }, query]);
});
