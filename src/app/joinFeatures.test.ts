import { takeEvery } from 'redux-saga/effects';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { Work } from '@/core/feature';
import { startSession } from '@server/kernel/sessions';
import { startTestServer } from '@tests/helpers/server';

/** An app with one feature, which does the same at start and in its later work, and notes what each of the two gets. */
async function startApp() {
  const server = await startTestServer({ people: ['Ann'] });
  vi.resetModules();
  (await import('@/core/platform/endpoints/buildEndpoints')).setEndpoints({ API_URL: server.url });
  const connection = await import('@/core/network/socket/connection');
  const { saveAuthValidateResponse } = await import('@/core/storage/signInKeys');
  const { personalDataCleared } = await import('@/core/store/personalData');
  const { joinFeatures } = await import('./joinFeatures');
  onTestFinished(async () => {
    connection.logoutSocket();
    await server.close();
  });

  const noting = (got: string[]): Work => ({
    watchers: [
      function* () {
        yield takeEvery(['first', 'second', 'third', 'LOGIN'], ({ type }) => void got.push(type));
      },
    ],
    socketListeners: () => connection.onSocket('Ping', () => got.push('Ping')),
  });
  const [early, late]: [string[], string[]] = [[], []];
  const resend = vi.fn(async () => {});
  const later = vi.fn(async () => ({ ...noting(late), resends: { HANDLE_SEND_FAILED_TASK_EVENT: resend } }));
  const { store, joinLaterWork } = joinFeatures([{ atStart: noting(early), later }]);

  async function signIn() {
    const device = { id: 'phone', name: 'Test' };
    saveAuthValidateResponse(startSession(server.backend.db, server.people.Ann.uid, 'normal', device));
    connection.connectSocket();
    await vi.waitUntil(() => connection.getConnectionState() === 'REGISTERED');
  }
  /** As the socket's client handles an event from the server. */
  const ping = () => (connection.default as unknown as { emitEvent(event: unknown[]): void }).emitEvent(['Ping']);
  const signOut = () => {
    connection.logoutSocket();
    store.dispatch(personalDataCleared());
  };
  await signIn();
  return { store, joinLaterWork, later, early, late, resend, signIn, signOut, ping };
}

test('work that loads late, even at a second try, gets what came before it: once, and in order', async () => {
  const { store, joinLaterWork, later, early, late, resend, ping } = await startApp();
  store.dispatch({ type: 'first' });
  ping();
  later.mockRejectedValueOnce(new Error('offline'));
  await expect(joinLaterWork()).rejects.toThrow('offline');
  store.dispatch({ type: 'second' });
  expect(late).toEqual([]);

  await Promise.all([joinLaterWork(), joinLaterWork()]);
  await vi.waitUntil(() => resend.mock.calls.length > 0);
  store.dispatch({ type: 'third' });
  ping();

  for (const got of [early, late]) {
    expect(got.filter(name => name !== 'Ping')).toEqual(['first', 'second', 'third']);
    expect(got.filter(name => name === 'Ping')).toHaveLength(2);
  }
  expect(resend).toHaveBeenCalledOnce();
});

test('events for one user are not replayed to the next', async () => {
  const { store, joinLaterWork, late, signIn, signOut, ping } = await startApp();
  store.dispatch({ type: 'first' });
  ping();
  signOut();
  await signIn();
  store.dispatch({ type: 'second' });

  await joinLaterWork();
  await vi.waitUntil(() => late.includes('second'));
  expect(late).toEqual(['second']);
});

test('a password is not kept for later work, and a long wait keeps only the newest actions and events', async () => {
  const { store, joinLaterWork, early, late, ping } = await startApp();
  const { login } = await import('@/features/account/data/accountActions');
  store.dispatch({ type: 'first' });
  for (let count = 0; count < 1200; count++) {
    store.dispatch({ type: 'other' });
    ping();
  }
  store.dispatch(login({ phone: '+61491570006', password: 'secret' }));
  store.dispatch({ type: 'second' });

  await joinLaterWork();
  await vi.waitUntil(() => late.includes('second'));
  expect(early.filter(name => name !== 'Ping')).toEqual(['first', 'LOGIN', 'second']);
  expect(late.filter(name => name !== 'Ping')).toEqual(['second']);
  expect(late.filter(name => name === 'Ping')).toHaveLength(1000);
});
