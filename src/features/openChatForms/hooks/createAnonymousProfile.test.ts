/*
 * Runs `createAnonymousProfile` against a test server that stores a profile but loses the
 * response, and counts the rows after each press.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { startClient } from '@tests/helpers/client';
import { beQuiet } from '@tests/helpers/picnic';
import { startTestServer } from '@tests/helpers/server';

test('after a lost response, pressing again makes no second profile', async () => {
  beQuiet();
  const server = await startTestServer({ people: ['Ann'], groups: {} });
  onTestFinished(() => server.close());
  const ann = await startClient(server, server.people.Ann);
  onTestFinished(() => ann.stop());
  const { socialApi } = await import('@/core/network/services/registry');
  const { createAnonymousProfile } = await import('./useCreateAnonymousProfile');
  const count = () => server.backend.db.all('SELECT 1 FROM anonymous_profiles').length;
  const press = () => createAnonymousProfile({ name: 'Barn Owl' });

  const create = socialApi.createProfileAnonymous;
  // The switch is turned on inside the first create call, so the requests before it are still
  // answered.
  vi.spyOn(socialApi, 'createProfileAnonymous').mockImplementationOnce(request => {
    server.turnOn({ name: 'lost_answer', uid: ann.person.uid });
    return create(request);
  });
  expect([await press(), count()]).toEqual([undefined, 1]);
  // Responses are still being lost, so this press fails too, yet the count stays at 1.
  expect([await press(), count()]).toEqual([undefined, 1]);

  // With the server answering again, the press returns the profile that already exists.
  server.backend.switches.reset();
  expect([await press(), count()]).toMatchObject([{ profile_anonymous: { name: 'Barn Owl' } }, 1]);
});
