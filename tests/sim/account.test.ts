/*
 * Plays the account flows of the app against a real server in the same process: signing in and
 * out, registering, and changing PINs, passwords, numbers and addresses. A test dispatches to the
 * store or calls a flow, waits for the sign-in state to settle, and then compares the store, the
 * stored keys, the database and the server. One server, store and device storage serve all the
 * tests, so each starts signed out, and groups that alter people put the rows back. Many flows run
 * again with a disturbed last request, and must still end as done.
 */
import { afterAll, afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { setEndpoints } from '@/core/platform/endpoints/buildEndpoints';
import { VerifyCodeType } from '@/features/account/constants/accountTypes';
import type { CodeRoute } from '@/features/account/functions/codeRoute';
import { demoPassword } from '@server/seed/demo';
import { personByKey } from '@server/seed/people';
import { startServer } from '@server/start';
import { isPlainWanted } from '@tests/helpers/server';

/** The parameters with which the last screen was opened. */
const screen = vi.hoisted(() => ({ params: {} as unknown }));
// Vitest moves this call above the imports, so the factory can only use `screen` because that
// comes from `vi.hoisted`. Everything but `navigate` stays as it is in the real module.
vi.mock('@/core/navigation/navigation', async original => ({
  ...(await original<object>()),
  navigate: (_name: string, params: unknown) => void (screen.params = params),
}));

const server = await startServer({ quiet: true, plain: isPlainWanted });
// Done before the app's modules are loaded below, so that one which reads the address while
// loading finds this server.
setEndpoints({ API_URL: server.url });

/**
 * From here on modules are loaded with `await import`, because static imports would run before the
 * server has started and its address is set.
 */
const { features } = await import('@/app/features');
const { store, joinLaterWork } = (await import('@/app/joinFeatures')).joinFeatures(features);
await joinLaterWork();
const actions = await import('@/features/account/data/accountActions');
const { logout } = await import('@/core/store/personalData');
const flows = await import('@/features/account/data/codeFlows');
const pins = await import('@/features/account/data/pinCode');
const { MyVerifyOTP } = await import('@/features/account/data/codeVerifiers');
const { fetchAddressListSuccess, updateVersionCode } = await import('@/core/store/profileSlice');
const { updateTargetLanguage } = await import('@/features/account/data/targetLanguage');
const { fetchNotificationBadgeSuccess } = await import('@/features/notifications/data/notificationSlice');
const { updateBusinessCurrency } = await import('@/core/store/walletSlice');
const keys = await import('@/core/storage/signInKeys');
const { setLocalStorageItem, storage } = await import('@/core/storage/keyValue');
const { secrets } = await import('@/core/platform/secrets');
const { files } = await import('@/core/platform/files');
const { database } = await import('@/core/storage/database/database');
const { create } = await import('@/core/storage/database/operations');
const { userSchema } = await import('@/core/storage/tables/profiles');
const { globalVariable } = await import('@/core/utils/globalVariable');
const { logoutSocket } = await import('@/core/network/socket/connection');
const { isAnyModalOpen, showMyAlert, toastRef } = await import('@/core/utils/feedback');
const { authApi, socialApi } = await import('@/core/network/services/registry');
const { createPassword } = await import('@/core/utils/passwordHash');

vi.spyOn(console, 'debug').mockImplementation(() => {});

const emma = personByKey('emma');
const ruth = personByKey('ruth');
const auth = () => store.getState().auth;

/** What the person is told in a toast. */
const told: string[] = [];
// Only titles are kept. The array is emptied in place before each test, since this closure holds
// on to that one array.
toastRef.current = { show: ({ title }) => void told.push(title), hide() {} };

/**
 * To be called after a dispatch. The first check runs at once, so if the flag isn't raised by
 * then, the wait ends with the state as it stands.
 */
async function settled() {
  await vi.waitFor(() => expect(auth().loadingLogin).toBe(false), { interval: 5 });
  return auth();
}

/**
 * Without arguments this is Emma with the right password, and `undefined` for the phone keeps her
 * number. A refusal doesn't throw; it is read from the returned state.
 */
async function signIn(phone = `+${emma.phone}`, password = demoPassword) {
  store.dispatch(actions.login({ phone, password }));
  return settled();
}

/**
 * Waits for the sign-in state alone. Work that goes on after that change, such as deleting files,
 * has to be waited for separately.
 */
async function signOut() {
  store.dispatch(logout({}));
  await vi.waitFor(() => expect(auth().loginState).toBe('not_login'), { interval: 5 });
}

/** Asks for a code as the code screen does, and types it. */
async function prove(target: string, wrong = false): Promise<string> {
  const heard = { token: '', error: undefined as unknown };
  const verifier = new MyVerifyOTP(
    { target, name: 'x' },
    {
      onToggleLoading: () => {},
      onVerificationSuccess: token => (heard.token = token),
      onVerificationFailed: error => (heard.error = error),
    },
  );
  await verifier.getOTP(target);
  // The first entry listed for the target is taken as the code just asked for.
  const [code] = server.backend.codes.sentTo(target);
  await verifier.verifyOTP(wrong ? 'none' : code!);
  // The callbacks only note how it ended. Throwing here turns a failure into a rejection, which a
  // test can match by its code.
  if (heard.error) throw heard.error;
  return heard.token;
}

/**
 * With `times` the switch wears off by itself. The longer disturbances below set it without a
 * count or a path, and must reset it before the next try.
 */
const lose = (path: string, times: number) =>
  server.backend.switches.set({ name: 'lost_answer', value: true, path, times });

/**
 * `call` names the client's method and `path` the server's route of one and the same request. They
 * must belong together, as one way of losing an answer uses the path and the other the method.
 */
interface Road {
  call:
    | 'pinCodeSetup'
    | 'pinCodeChange'
    | 'pinCodeForgotValidate'
    | 'changePassword'
    | 'setupPassword'
    | 'registerValidateV2'
    | 'changePhoneValidate'
    | 'changeEmailValidate';
  path: string;
}
/** Lets `act` send the next such request. */
const whenSent = ({ call }: Pick<Road, 'call'>, act: (send: () => Promise<unknown>) => Promise<unknown>) => {
  // The one-time mock is used up when `act` runs, so `send` reaches the real method, and may be
  // called more than once, even if the spy of an earlier test is still in place.
  const send = authApi[call] as (request: object) => Promise<never>;
  vi.spyOn(authApi, call).mockImplementationOnce((request: object) => act(() => send(request)) as Promise<never>);
};
/**
 * In both ways the caller never sees the answer to the first request. The second way sends again
 * once the first has succeeded and passes on only what the repetition brings, so a flow can't take
 * that refusal at its word.
 */
const losses: [string, (road: Road) => void][] = [
  ['its answer was lost', ({ path }) => lose(path, 1)],
  ['the browser sent it again by itself, and only the refusal came', road => whenSent(road, send => send().then(send))],
];

beforeEach(async () => {
  // A test that fails while the network is off would otherwise leave it off for the next one.
  globalVariable.isInternetReachable = true;
  told.length = 0;
  // Guests are signed out as well, since anything but `not_login` counts.
  if (auth().loginState !== 'not_login') await signOut();
});
afterAll(async () => {
  logoutSocket();
  await database.close();
  await server.close();
});

describe('signing in', () => {
  test('a wrong password says so and stores nothing; the right one signs in', async () => {
    const refused = await signIn(undefined, 'Wrong-Soup7!');
    expect(refused).toMatchObject({ loginState: 'not_login', errorMessage: expect.stringMatching(/password/i) });
    expect(keys.getToken()).toBeFalsy();

    expect(await signIn()).toMatchObject({ loginState: 'normal', uid: emma.id, errorMessage: '' });
    expect(keys.getToken()).toBeTruthy();
    expect(keys.getSalt()).toBeTruthy();
  });

  test('without a network there is a sentence about it', async () => {
    globalVariable.isInternetReachable = false;
    expect((await signIn()).errorMessage).toMatch(/network|internet|connect/i);
  });

  test('an impatient second press doesn’t spoil the first', async () => {
    // Not awaited, so the dispatch inside `signIn` follows while this one has had no time to be
    // answered.
    store.dispatch(actions.login({ phone: `+${emma.phone}`, password: demoPassword }));
    expect(await signIn()).toMatchObject({ loginState: 'normal', errorMessage: '' });
  });
});

describe('signing out', () => {
  test('leaves nothing personal on the device, with and without a network', async () => {
    for (const isReachable of [true, false]) {
      await signIn();
      // From here one thing is put into each place where something personal can stay: the
      // database, the store, the stored keys, the files and an open alert. The version code and
      // the font size are there for the opposite reason, as they must survive.
      await database.write(create(userSchema, { id: emma.id, name: emma.name }));
      store.dispatch(fetchAddressListSuccess([{ id: '1', is_default: true }]));
      store.dispatch(updateVersionCode('321'));
      keys.saveReferralCode('FRIEND');
      setLocalStorageItem('FONT_SIZE', 2);
      const picked = await files.keep(new Blob(['a private picture']), 'beach.jpg');
      showMyAlert({ message: 'Emma owes Minji a coffee' });

      globalVariable.isInternetReachable = isReachable;
      await signOut();
      // Only the signing out happens without a network. The next round has to sign in again.
      globalVariable.isInternetReachable = true;

      expect(auth().uid).toBe('');
      expect(isAnyModalOpen()).toBe(false);
      // The version code was given as the text '321' and stands in the store as a number.
      expect(store.getState().profile).toMatchObject({ addressList: [], versionCode: 321 });
      // Both stores of keys are searched by pattern, so a key that is added later under such a
      // name is covered, too.
      const left = [...storage.keys(), ...secrets.keys()].filter(key => /TOKEN|SALT|UID|REFER/.test(key));
      expect(left).toEqual([]);
      expect(storage.keys()).toContain('FONT_SIZE');
      expect(await database.query(userSchema).fetch()).toEqual([]);
      // `signOut` doesn't wait for the file to be deleted, so this asks until it is gone.
      await vi.waitFor(async () => expect(await files.exists(picked.uri)).toBe(false));
    }
  });

  // Both ways end the sign-in in the stored keys alone, without `logout`. What becomes of the note
  // is therefore decided by the next sign-in: Emma finds it again, and for Ruth it must be gone.
  test.each([
    ['was lost', () => keys.setToken('')],
    ['gave way to a guest’s', () => keys.saveAuthValidateResponse({ token: 'guest', uid: 'guest' }, true)],
  ])('after a sign-in that %s, what is stored waits for the same person only', async (_, endSignIn) => {
    // Looks for the one row instead of counting, as a sign-in may store rows of its own.
    const holdsNote = async () => (await database.query(userSchema).fetch()).some(({ id }) => id === 'note');
    await signIn();
    await database.write(create(userSchema, { id: 'note', name: 'Emma’s' }));
    endSignIn();
    await signIn();
    expect(await holdsNote()).toBe(true);
    endSignIn();
    expect(await signIn(`+${ruth.phone}`)).toMatchObject({ uid: ruth.id });
    expect(await holdsNote()).toBe(false);
  });

  test('told several times and late, it happens once and leaves the next sign-in alone', async () => {
    await signIn();
    // The spy has no implementation, so the server is really told; it only counts. Two of the
    // three dispatches fall into the same signing out and the third comes after its end, yet one
    // request is expected.
    const farewell = vi.spyOn(authApi, 'logout');
    store.dispatch(logout({}));
    await signOut();
    store.dispatch(logout({}));
    expect(await signIn()).toMatchObject({ loginState: 'normal', uid: emma.id });
    expect(farewell).toHaveBeenCalledOnce();
    expect(keys.getToken()).toBeTruthy();
    // Nothing in these tests restores spies in general, so the count would run on.
    farewell.mockRestore();
  });

  test('what arrives while the server is being told goes, too', async () => {
    await signIn();
    // The dispatch inside happens at once and only the waiting is left over. The address list
    // below thus arrives after the signing out has begun and before it has ended.
    const signingOut = signOut();
    store.dispatch(fetchAddressListSuccess([{ id: '1' }]));
    await signingOut;
    expect(store.getState().profile.addressList).toEqual([]);
  });

  test('the answer to a change of language that comes afterwards is not stored', async () => {
    await signIn();
    const profile = await socialApi.updateTargetLanguage({ target_language: 'en' });
    let answer!: (late: typeof profile) => void;
    // A real answer was fetched above, to be handed over by hand. The change hangs on this promise
    // until the signing out is over, and only then gets a profile that it could store.
    vi.spyOn(socialApi, 'updateTargetLanguage').mockReturnValueOnce(new Promise(resolve => (answer = resolve)));
    const change = updateTargetLanguage({ target_language: 'en' });
    await signOut();
    answer(profile);
    await change;
    expect(await database.query(userSchema).fetch()).toEqual([]);
  });
});

test('registration: a wrong code is told, a right one signs in, and the number is taken afterwards', async () => {
  const account = '+61491570159';
  const request = { name: 'Noor', account, refer_code: 'ABC' };
  await flows.register({ ...request, password: 'Lemon-Tree9' });
  const { payload } = screen.params as CodeRoute;
  // The wrong code fails while it is being checked, before anything is registered, so the same
  // request can still be completed below with a new code.
  await expect(prove(account, true)).rejects.toMatchObject({ code: 2901, message: expect.stringMatching(/code/) });

  // The salt came with the first answer, and need not come again.
  const send = authApi.registerValidateV2;
  vi.spyOn(authApi, 'registerValidateV2').mockImplementationOnce(async last => ({
    ...(await send(last)),
    salt: undefined,
  }));
  await flows.registerValidate({ ...payload.request, token: await prove(account) });
  const password = createPassword('Lemon-Tree9', keys.getSalt());
  // The call rejects unless the digest matches the server's. It passes only if the salt of the
  // first answer was kept although the last one brought none.
  await authApi.validatePassword({ password, action: VerifyCodeType.CHANGE_PASSWORD });
  expect(auth()).toMatchObject({ loginState: 'normal', loadingLogin: false });
  expect(keys.getReferralCode()).toBe('ABC');
  expect(globalVariable.needShowPointPopup).toBe(true);

  await signOut();
  await flows.register({ ...request, password: 'Lemon-Tree9' });
  expect(told.at(-1)).toMatch(/already has an account/);
  expect(await signIn(account, 'Lemon-Tree9')).toMatchObject({ loginState: 'normal' });
});

test('a code that is typed before the server has said that it was sent counts all the same', async () => {
  const target = '+61491570158';
  // This request makes the server send a code, so there is one to type while the verifier's own
  // request is still unanswered.
  const sent = await authApi.sendOtp({ target });
  let answer!: (late: typeof sent) => void;
  vi.spyOn(authApi, 'sendOtp').mockReturnValueOnce(new Promise(resolve => (answer = resolve)));
  const callback = { onToggleLoading() {}, onVerificationSuccess: vi.fn(), onVerificationFailed: vi.fn() };
  const verifier = new MyVerifyOTP({ target }, callback);
  // Can't be awaited, because its answer is given only after the check has begun. The check has to
  // wait for it instead of failing.
  void verifier.getOTP(target);
  const check = verifier.verifyOTP(server.backend.codes.sentTo(target)[0]!);
  answer(sent);
  await check;
  expect(callback.onVerificationSuccess).toHaveBeenCalledOnce();
});

describe('a forgotten password', () => {
  const target = `+${ruth.phone}`;

  // The `verify_code` of the first step and the token of the typed code both go into the last one,
  // which returns the temporary sign-in that `setupPassword` works with.
  async function reset() {
    const { verify_code } = await authApi.forgotPasswordV2({ target, name: ruth.name });
    const token = await prove(target);
    return authApi.forgotPasswordValidateV2({ verify_code, token, account: target, device_name: 'Test' });
  }

  test('the new one signs in, and the way in is closed behind it', async () => {
    const data = await reset();
    // Has to be stored before the dispatch, and must be gone once the password is set.
    keys.setTokenTemp(data.token);
    const setup = store.dispatch(actions.setupPassword({ password: 'New-Start88', data }));
    expect(await settled()).toMatchObject({ loginState: 'normal', uid: ruth.id });
    // The last action of a kind stays in memory.
    expect(setup.payload.password).toBe('');
    expect(keys.getTokenTemp()).toBeFalsy();
    await signOut();
    expect(await signIn(target, 'New-Start88')).toMatchObject({ uid: ruth.id });
  });

  test('set while somebody else is signed in, it leaves that person’s data to nobody', async () => {
    await signIn();
    await database.write(create(userSchema, { id: emma.id, name: emma.name }));
    store.dispatch(fetchAddressListSuccess([{ id: '1' }]));
    store.dispatch(updateBusinessCurrency({ businessId: 'bakery', currency: 'KRW' }));
    store.dispatch(fetchNotificationBadgeSuccess(3));
    // Emma is still signed in during these steps, so no signing out clears her data; the change of
    // person has to do it.
    const data = await reset();
    keys.setTokenTemp(data.token);
    store.dispatch(actions.setupPassword({ password: 'New-Start99', data }));
    expect(await settled()).toMatchObject({ uid: ruth.id });
    const { profile, wallet, notification } = store.getState();
    expect([profile.addressList, wallet.currency, notification.notifications.total_unseen]).toEqual([[], {}, 0]);
    // Ruth's own rows may be here by now, so only Emma's are looked for.
    expect((await database.query(userSchema).fetch()).filter(({ id }) => id === emma.id)).toEqual([]);
  });
});

describe('a new PIN or password', () => {
  // The salt is read at each call, so a digest can only be made while somebody is signed in.
  const digest = (secret: string) => createPassword(secret, keys.getSalt());
  const isRightPin = (pincode: string) => authApi.pinCodeValidate({ pincode });
  // Read while the tests are being collected, before any of them has run, so this is the password
  // from the seed.
  const before = server.backend.db.one<{ password: string }>('SELECT password FROM people WHERE id = ?', emma.id)!;

  beforeEach(async () => {
    // Written straight into the server's table before the sign-in, so each test begins without a
    // PIN and with the demo password.
    server.backend.db.update('people', { ...before, pin: null }, 'id = ?', emma.id);
    await signIn();
  });
  afterEach(() => {
    server.backend.switches.reset();
    server.backend.db.update('people', before, 'id = ?', emma.id);
  });

  // Each road brings the server to the point where one request is left, and `set` sends it. All
  // three end with the PIN 135790, and `set` can be called again with the same request, as a
  // second press would do.
  const roads: Record<'first' | 'changed' | 'forgotten', () => Promise<Road & { set(): Promise<void> }>> = {
    async first() {
      return { call: 'pinCodeSetup', path: 'pincode/setup', set: () => pins.setFirstPin(digest('135790')) };
    },
    async changed() {
      const request = { old_pincode: digest('246810'), new_pincode: digest('135790') };
      // Goes past `pins`, so only the change itself is under test.
      await authApi.pinCodeSetup({ pincode: request.old_pincode });
      return { call: 'pinCodeChange', path: 'pincode/change', set: () => pins.changePin(request) };
    },
    async forgotten() {
      await authApi.pinCodeSetup({ pincode: digest('246810') });
      const { verify_code } = await authApi.pinCodeForgot({ password: digest(demoPassword) });
      const request = { verify_code, pincode: digest('135790') };
      return { call: 'pinCodeForgotValidate', path: 'pincode/forgot/validate', set: () => pins.resetPin(request) };
    },
  };

  describe.each(['first', 'changed', 'forgotten'] as const)('PIN: %s', road => {
    test.each(losses)('it is in force although %s', async (_, disturb) => {
      const { set, ...way } = await roads[road]();
      // Disturbed only after the preparation, whose own requests have to get through.
      disturb(way);
      await set();
      expect(await isRightPin(digest('135790'))).toBeTruthy();
    });

    test('typed again after a longer disturbance, it is known to be in force', async () => {
      const { set, ...way } = await roads[road]();
      // The switch is turned on as the request leaves, and without a count. Whatever is asked
      // afterwards stays unanswered as well, so the flow can't find out and has to say so.
      whenSent(way, send => {
        server.backend.switches.set({ name: 'lost_answer', value: true });
        return send();
      });
      await expect(set()).rejects.toMatchObject({ reason: 'unanswered' });
      server.backend.switches.reset();
      // The second press must get by even if one answer about the validity of a PIN is lost.
      lose('pincode/validate', 1);
      await set();
    });

    test('a server that fails again and again doesn’t use up the tries', async () => {
      const { path, set } = await roads[road]();
      server.backend.switches.set({ name: 'refused', value: 500, path });
      // Twelve failures are more than the ten tries that the server allows. If each used up a try,
      // the thirteenth press below would be refused.
      for (let press = 0; press < 12; press++) await expect(set()).rejects.toMatchObject({ code: 500 });
      server.backend.switches.reset();
      await set();
    });
  });

  test.each(losses)('a password is in force although %s', async (_, disturb) => {
    const request = { password: digest(demoPassword), newPassword: digest('Lemon-Tree9') };
    disturb({ call: 'changePassword', path: 'password/change' });
    // The promise's own resolve and reject serve as callbacks, so a reported failure fails the
    // test.
    await new Promise<unknown>((onSuccess, onFailure) => {
      store.dispatch(actions.changePassword({ ...request, callback: { onSuccess, onFailure } }));
    });
    await signOut();
    expect(await signIn(undefined, 'Lemon-Tree9')).toMatchObject({ loginState: 'normal' });
  });

  test('a device on which another PIN can’t be the first learns that there is one, and a wrong old one stays wrong', async () => {
    // Set past the app, as if from another device, so the store doesn't know of it yet. The
    // refusal below is what corrects the flag.
    await authApi.pinCodeSetup({ pincode: digest('246810') });
    expect(store.getState().profile.profile?.has_set_pincode).toBeFalsy();
    await expect(pins.setFirstPin(digest('135790'))).rejects.toThrow(/already/);
    expect(store.getState().profile.profile?.has_set_pincode).toBe(true);
    const request = { old_pincode: digest('111111'), new_pincode: digest('135790') };
    // The server allows ten tries, so none of these may count twice.
    for (let press = 0; press < 8; press++) await expect(pins.changePin(request)).rejects.toThrow(/right/);
    // Eight wrong presses that count once leave room for this right one. Counted twice they would
    // make sixteen, and it would be refused.
    await pins.changePin({ ...request, old_pincode: digest('246810') });
  });
});

describe('what a one-time code completes', () => {
  // Taken during collection as well, so it also undoes the passwords that earlier tests gave to
  // Ruth.
  const before = server.backend.db.all<{ id: string }>('SELECT id, phone, email, password FROM people');
  afterEach(() => {
    server.backend.switches.reset();
    // A person registered by a test isn't in `before`, and the loop below would leave them the
    // number. It would then be taken when the next test asks for it.
    server.backend.db.run('UPDATE people SET phone = NULL WHERE phone = ?', '61491570110');
    for (const { id, ...fields } of before) server.backend.db.update('people', fields, 'id = ?', id);
  });

  // Works in three stages: the outer call only fills the table, the middle one signs in and proves
  // the target, and the innermost sends the last request. A disturbance can be set up between the
  // last two.
  const change =
    (
      ask: (target: string, password: string) => Promise<{ verify_code: string }>,
      target: string,
      confirm: typeof flows.changePhoneValidate,
    ) =>
    async () => {
      await signIn();
      const { verify_code } = await ask(target, createPassword(demoPassword, keys.getSalt()));
      const token = await prove(target);
      return () => confirm(verify_code, token, target);
    };

  /** Each takes a flow to its last request, and resolves to the press that sends that one. */
  const lastSteps: [string, Road, () => Promise<() => Promise<boolean>>][] = [
    [
      'a new phone number',
      { call: 'changePhoneValidate', path: 'change-phone-number/validate' },
      change((phone, password) => authApi.changePhone({ phone, password }), '61491570110', flows.changePhoneValidate),
    ],
    [
      'a new e-mail address',
      { call: 'changeEmailValidate', path: 'change-email/validate' },
      change(
        (email, password) => authApi.changeEmail({ email, password }),
        'Emma@new.example',
        flows.changeEmailValidate,
      ),
    ],
    [
      'a new account',
      { call: 'registerValidateV2', path: 'register-account/validate' },
      async () => {
        const account = '+61491570110';
        const { salt, verify_code } = await authApi.registerV2({ account });
        const password = createPassword('Lemon-Tree9', salt);
        // Built once, outside the returned press, so pressing again sends the same proof and not a
        // new code.
        const request = { name: 'Noor', account, verify_code, password, token: await prove(account) };
        return async () => {
          await flows.registerValidate(request);
          return auth().loginState === 'normal';
        };
      },
    ],
    [
      'a password in place of a forgotten one',
      { call: 'setupPassword', path: 'password/setup' },
      async () => {
        // Somebody else's sign-in must not take the place of the temporary one.
        await signIn();
        const account = `+${ruth.phone}`;
        const { verify_code } = await authApi.forgotPasswordV2({ target: account, name: ruth.name });
        const proof = { verify_code, token: await prove(account), account, device_name: 'Test' };
        const data = await authApi.forgotPasswordValidateV2(proof);
        keys.setTokenTemp(data.token);
        return async () => {
          store.dispatch(actions.setupPassword({ password: 'New-Start88', data, account }));
          // Emma was signed in before, so a sign-in alone proves nothing; it has to be Ruth's.
          return (await settled()).uid === ruth.id;
        };
      },
    ],
  ];

  describe.each(lastSteps)('%s', (_, road, begin) => {
    test.each(losses)('is in force although %s', async (_how, disturb) => {
      const press = await begin();
      disturb(road);
      // `told` is read after the press has ended. Success isn't enough: the person mustn't have
      // been shown a message about the disturbance either.
      expect([await press(), told]).toEqual([true, []]);
    });

    test('is known to be in force when the person presses again after a longer disturbance', async () => {
      const press = await begin();
      whenSent(road, send => {
        server.backend.switches.set({ name: 'lost_answer', value: true });
        return send();
      });
      // A press that stays unanswered resolves to false and doesn't reject, so the same press can
      // be tried again.
      expect(await press()).toBe(false);
      server.backend.switches.reset();
      expect(await press()).toBe(true);
    });
  });
});

test('a guest is nobody’s follower: what was here before goes, and a sign-in makes a member of them', async () => {
  const onSuccess = vi.fn();
  const request = { device_id: 'd1', device_name: 'Test' };
  store.dispatch(actions.loginAnonymous({ request, callback: { onSuccess } }));
  await vi.waitFor(() => expect(onSuccess).toHaveBeenCalled(), { interval: 5 });
  expect(auth()).toMatchObject({ loginState: 'anonymous' });
  // A guest's token is kept apart from a member's. The guest has none here, and after the sign-in
  // the guest's own must be gone.
  expect(keys.getToken()).toBeFalsy();
  expect(await signIn()).toMatchObject({ loginState: 'normal', uid: emma.id });
  expect(keys.getTokenAnonymous()).toBeFalsy();
});
