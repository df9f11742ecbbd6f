/*
 * Runs the phone sign-in against a back-end server started for these tests, and reads the sent
 * codes from its test route. The tests share that server, one phone number and the module's
 * current user. The one that exhausts the request limit and makes fetch fail therefore comes last.
 */
import { afterAll, expect, test, vi } from 'vitest';
import { startServer } from '@server/start';
import { setEndpoints } from '../endpoints/buildEndpoints';

/**
 * Port 0 lets the system pick a free port, so the address is known only once the server runs. The
 * sign-in is imported after that address is set.
 */
const server = await startServer({ port: 0, quiet: true, seed: false });
setEndpoints({ API_URL: server.url });
const { phoneSignIn } = await import('./index');
afterAll(() => server.close());

const phone = '+821012345678';

async function sentCode(): Promise<string> {
  const answer = await fetch(`${server.url}/test/codes?phone=${encodeURIComponent(phone)}`);
  return (await answer.json()).data.codes.at(-1);
}

test('entering the code that was sent signs the number in', async () => {
  const users: (string | undefined)[] = [];
  const end = phoneSignIn.onUserChanged(user => void users.push(user?.phoneNumber));
  const confirmation = await phoneSignIn.sendCode(phone);
  const code = await sentCode();
  // The real code could itself be 000000, so the wrong one is chosen to differ.
  const wrong = code === '000000' ? '111111' : '000000';
  await expect(confirmation.confirm(wrong)).rejects.toMatchObject({ code: 'auth/invalid-verification-code' });
  const user = await confirmation.confirm(code);
  expect(await user.getIdToken()).toMatch(/\S{16,}/);
  await phoneSignIn.signOut();
  end();
  // The wrong code adds no entry: these are the call on subscribing, the sign-in and the sign-out.
  expect(users).toEqual([undefined, phone, undefined]);
});

test('a number that was confirmed earlier is no proof any more once another code is sent', async () => {
  await (await phoneSignIn.sendCode(phone)).confirm(await sentCode());
  const sending = phoneSignIn.sendCode(phone);
  const users: (string | undefined)[] = [];
  // Subscribes and unsubscribes at once, while the request is still under way: the old user must
  // be gone already.
  phoneSignIn.onUserChanged(user => void users.push(user?.phoneNumber))();
  await sending;
  expect(users).toEqual([undefined]);
});

test('too many requests and a network failure give different errors', async () => {
  const ask = () => phoneSignIn.sendCode(phone).then(() => 'sent');
  const answers = await Promise.allSettled(Array.from({ length: 30 }, ask));
  expect(answers.at(-1)).toMatchObject({ reason: { code: 'auth/too-many-requests' } });
  vi.spyOn(globalThis, 'fetch').mockRejectedValue(new TypeError('offline'));
  await expect(ask()).rejects.toMatchObject({ code: 'auth/unknown' });
});
