import { afterAll, beforeAll, beforeEach, describe, expect, test } from 'vitest';
import { Purpose } from '../features/accountCodes';
import { personalGroupId } from '../features/people';
import { createPassword } from '../kernel/accounts';
import { demoPassword } from '../seed/demo';
import { personByKey } from '../seed/people';
import { startServer, type RunningServer } from '../start';
import { ask, Device } from './device';

let server: RunningServer;
beforeAll(async () => void (server = await startServer({ quiet: true })));
beforeEach(() => ask(server, 'reset', {}));
afterAll(() => server.close());

const newDevice = () => new Device(server);

/** Asks for a code, reads it where tests may, and has it confirmed. */
async function proveNumber(device: Device, target: string, action?: number): Promise<string> {
  const { otp } = await device.call('auth/send-otp', { target, name: 'x', action });
  const { codes } = await ask<{ codes: string[] }>(server, `codes?target=${encodeURIComponent(target)}`);
  const { token } = await device.call('auth/verify-otp', { target, otp: codes[0], otp_id: otp.id });
  return token;
}

/** Somebody of the test's own, signed in, with the password in the form in which devices send it. */
async function newcomer(phone: string) {
  await ask(server, 'person', { name: 'Noor', phone });
  const device = await newDevice().signIn(phone);
  const { salt } = await device.call('auth/login', { account: phone });
  return { device, salt, password: createPassword(demoPassword, salt) };
}

describe('signing in', () => {
  test('takes two steps, with and without "+", and a proof is good once', async () => {
    const device = await newDevice().signInAs('emma');
    expect((await device.call('social/account/profile', { uid: device.uid })).user.name).toBe('Emma Clarke');
    const other = newDevice();
    const named = { account: '61491570006', device_id: other.id };
    await other.call('auth/login', named);
    await expect(other.call('auth/login/validate', { ...named, password: 'f'.repeat(64) })).rejects.toThrow(/password/);
    await expect(other.call('auth/login/validate', { ...named, password: 'f'.repeat(64) })).rejects.toThrow('2900');
  });

  test('an unknown number is told so; a password can’t be tried for ever', async () => {
    await expect(newDevice().signIn('+61491570110')).rejects.toMatchObject({ code: 404 });
    const guess = () => newDevice().signIn(`+${personByKey('kenji').phone}`, 'Wrong-1234');
    for (let i = 0; i < 10; i += 1) await expect(guess()).rejects.toThrow('400');
    await expect(guess()).rejects.toThrow('429');
  });

  test('a sign-out ends one device’s sign-in, and works without one', async () => {
    const [one, other] = [await newDevice().signInAs('emma'), await newDevice().signInAs('emma')];
    await one.call('auth/logout');
    await one.call('auth/logout');
    await expect(one.call('chat/group/list', {})).rejects.toMatchObject({ code: 401, status: 401 });
    expect((await other.call('chat/group/list', {})).groups.length).toBeGreaterThan(5);
  });
});

test('a new password ends every other sign-in', async () => {
  const { device, salt, password } = await newcomer('+821055550011');
  const lost = await newDevice().signIn('+821055550011');
  await device.call('auth/password/change', { password, new_password: createPassword('New-88-Tree', salt) });
  await expect(lost.call('chat/group/list', {})).rejects.toMatchObject({ status: 401 });
  await device.call('chat/group/list', {});
});

describe('an expired sign-in', () => {
  test('is refreshed; an answer that got lost doesn’t cost the sign-in', async () => {
    const device = await newDevice().signInAs('minji');
    await ask(server, 'switch', { name: 'expired_sign_in', value: 'good', uid: device.uid });
    await expect(device.call('chat/group/list', {})).rejects.toMatchObject({ status: 401 });
    const first = device.refreshToken;
    await device.call('auth/token/refresh', {}, first);
    device.accept(await device.call('auth/token/refresh', {}, first));
    expect((await device.call('chat/group/list', {})).groups.length).toBeGreaterThan(0);
    await expect(device.call('auth/token/refresh', {}, first)).rejects.toMatchObject({ status: 401 });
  });

  test.each([
    ['bad', { status: 401 }],
    ['missing', undefined],
  ])('the refresh can be made to end %s', async (value, refusal) => {
    const device = await newDevice().signInAs('linh');
    await ask(server, 'switch', { name: 'expired_sign_in', value, phone: '84900000102' });
    const refresh = device.call('auth/token/refresh', {}, device.refreshToken);
    if (refusal) await expect(refresh).rejects.toMatchObject(refusal);
    else expect(await refresh).not.toHaveProperty('token');
  });
});

describe('registration', () => {
  const account = '+61491570110';

  test('needs the code for this very number, and signs in', async () => {
    const device = newDevice();
    const { salt, verify_code } = await device.call('auth/register-account', { account });
    const request = { name: 'Noor', account, verify_code, password: createPassword('Lemon-Tree9', salt) };
    const foreign = await proveNumber(device, '+61491570159');
    const complete = (token: string) => device.call('auth/register-account/validate', { ...request, token });
    await expect(complete(foreign)).rejects.toMatchObject({ code: 2900 });
    device.accept(await complete(await proveNumber(device, account)));
    expect((await newDevice().signIn(account, 'Lemon-Tree9')).uid).toBe(device.uid);
    await expect(newDevice().call('auth/register-account', { account })).rejects.toThrow(/already has an account/);
  });

  test.each([
    ['+61491570112', 'au'],
    ['+447400123456', 'gb'],
    ['+16502530000', 'en'],
    // The app doesn't list Singapore.
    ['+6581234567', 'en'],
  ])('somebody with the number %s lives in the country %s, whatever the language', async (number, country) => {
    const device = newDevice();
    const { salt, verify_code } = await device.call('auth/register-account', { account: number });
    const password = createPassword('Lemon-Tree9', salt);
    const token = await proveNumber(device, number);
    const request = { name: 'Noor', account: number, verify_code, password, token };
    device.accept(await device.call('auth/register-account/validate', request));
    expect((await device.call('social/account/profile', {})).user).toMatchObject({ country, target_language: 'en' });
  });

  test.each([
    ['a number that is none', '+6112', /valid phone number/],
    ['a number of the demo', '61491570006', /already has an account/],
  ])('refuses %s', async (_, number, reason) => {
    await expect(newDevice().call('auth/register-account', { account: number })).rejects.toThrow(reason);
  });

  test('a wrong code can be tried five times', async () => {
    const [device, target] = [newDevice(), '+61491570158'];
    const { otp } = await device.call('auth/send-otp', { target, name: 'x' });
    const wrong = () => device.call('auth/verify-otp', { target, otp: 'none', otp_id: otp.id });
    for (let i = 0; i < 5; i += 1) await expect(wrong()).rejects.toMatchObject({ code: 2901 });
    await expect(wrong()).rejects.toMatchObject({ code: 2900 });
  });

  test('a right code can come again after a lost answer, until what it proves is done', async () => {
    const [device, target] = [newDevice(), '+61491570114'];
    const { salt, verify_code } = await device.call('auth/register-account', { account: target });
    const { otp } = await device.call('auth/send-otp', { target, name: 'x' });
    const { codes } = await ask<{ codes: string[] }>(server, `codes?target=${encodeURIComponent(target)}`);
    const verify = () => device.call('auth/verify-otp', { target, otp: codes[0], otp_id: otp.id });
    await verify();
    const request = { name: 'Noor', account: target, verify_code, password: createPassword('Lemon-Tree9', salt) };
    await device.call('auth/register-account/validate', { ...request, ...(await verify()) });
    await expect(verify()).rejects.toMatchObject({ code: 2900 });
  });
});

test('a forgotten password: the sign-in of the reset is good for setting a new one, and for nothing before', async () => {
  const device = newDevice();
  const target = '+61491570157';
  await expect(device.call('auth/password/forgot', { target, name: 'Somebody' })).rejects.toThrow(/matches/);
  const { verify_code } = await device.call('auth/password/forgot', { target, name: 'ruth clarke' });
  const token = await proveNumber(device, target);
  const answer = await device.call('auth/password/forgot/validate', { verify_code, token, account: target });
  device.accept(answer);
  await expect(device.call('chat/group/list', {})).rejects.toMatchObject({ status: 401 });
  const setUp = () => device.call('auth/password/setup', { password: createPassword('New-Start88', answer.salt) });
  // The same request, sent again by a browser: by then the sign-in is good for everything else.
  device.requestId = 'sent again';
  expect([await setUp(), await setUp()]).toEqual([{ is_changed: true }, { is_changed: true }]);
  expect((await device.call('chat/group/list', {})).groups.length).toBeGreaterThan(0);
  await expect(newDevice().signIn(target)).rejects.toThrow(/password/);
  await newDevice().signIn(target, 'New-Start88');
});

describe('the way back into an account', () => {
  const begin = async (target: string) => {
    const { verify_code } = await newDevice().call('auth/password/forgot', { target, name: 'Noor' });
    return (token: string) =>
      newDevice().call('auth/password/forgot/validate', { verify_code, token, account: target });
  };

  test('takes a code that was asked for this, once, and not without the name', async () => {
    const phone = '+821055550001';
    await newcomer(phone);
    const finish = await begin(phone);
    const expired = { code: 2900 };
    await expect(finish(await proveNumber(newDevice(), phone, Purpose.CHANGE_PHONE))).rejects.toMatchObject(expired);

    const token = await proveNumber(newDevice(), phone, Purpose.FORGOT_PASSWORD);
    const nameless = { account: phone, token };
    await expect(newDevice().call('auth/forgot-password/validate', nameless)).rejects.toMatchObject(expired);
    await expect(newDevice().call('auth/password/forgot/validate', nameless)).rejects.toMatchObject({ code: 400 });
    await finish(token);
    await expect((await begin(phone))(token)).rejects.toMatchObject(expired);
  });

  test('is closed to a number that the account has left meanwhile', async () => {
    const [lost, phone] = ['+821055550002', '+821055550003'];
    const { device, password } = await newcomer(lost);
    const finish = await begin(lost);
    const { verify_code } = await device.call('auth/change-phone-number/request', { phone, password });
    await device.call('auth/change-phone-number/validate', { verify_code, token: await proveNumber(device, phone) });
    await expect(finish(await proveNumber(newDevice(), lost))).rejects.toMatchObject({ code: 2900 });
  });

  test('doesn’t stay open when it is given up, and ends every other sign-in when it is gone through', async () => {
    const phone = '+821055550004';
    const { device: intruder, salt } = await newcomer(phone);
    const reset = async () => newDevice().accept(await (await begin(phone))(await proveNumber(newDevice(), phone)));
    const setUp = (device: Device) => device.call('auth/password/setup', { password: createPassword('New-88', salt) });

    const givenUp = await reset();
    server.backend.db.run(`UPDATE sessions SET created_at = 0 WHERE kind = 'reset'`);
    await expect(setUp(givenUp)).rejects.toThrow(/start again/);
    await intruder.call('chat/group/list', {});

    await setUp(await reset());
    await expect(intruder.call('chat/group/list', {})).rejects.toMatchObject({ status: 401 });
  });
});

test('whoever has once offered something for sale may leave, and what they showed others goes with them', async () => {
  const { device, password } = await newcomer('+821055550010');
  await device.call('social/map/post/create-v2', {
    content: 'My bike',
    privacy_settings: [100],
    enable_type_tag: true,
  });
  expect((await device.call('chat/group-folder/list')).groups).toContainEqual(
    expect.objectContaining({ name: 'Noor' }),
  );
  const reasonsAgainst = Object.values(await device.call('auth/account/check-can-delete-account'));
  expect(reasonsAgainst).not.toContain(true);
  const { post } = await device.call('social/map/post/create-v2', { content: 'My home', privacy_settings: [100] });
  const { profile_anonymous: owl } = await device.call('social/profile-anonymous/create', { name: 'Owl' });
  await device.call('social/account/profile/update', { gender: 2 });
  const other = await newDevice().signInAs('emma');
  const group_id = personalGroupId(device.uid, other.uid);
  await device.call('chat/message/send', { group_id, type: 'TEXT', content: { message: 'Goodbye' } });
  const { verify_code } = await device.call('auth/password/validate', { password, action: Purpose.DELETE_ACCOUNT });
  await device.call('auth/account/delete', { code: verify_code });

  const { db } = server.backend;
  const { last_updated_at } = await other.call('chat/group/list', {});
  db.run('UPDATE people SET delete_at = 1 WHERE id = ?', device.uid);
  // The next sign-in of anybody finishes the deletion.
  await newDevice().signInAs('jack');
  const { groups } = await other.call('chat/group/list', { updated_at: last_updated_at });
  expect(groups).toEqual([expect.objectContaining({ id: group_id })]);
  await expect(other.call('social/map/post/detail', { post_id: post.id })).rejects.toMatchObject({ code: 404 });
  expect(await other.call('social/account/profile', { uid: device.uid })).toMatchObject({
    user: { name: '' },
    gender: 0,
  });
  expect(db.one('SELECT name FROM anonymous_profiles WHERE id = ?', owl.id)).toMatchObject({ name: '' });
});

test('two ask for one address: who comes second changes nothing of the first, nor with the first’s handle', async () => {
  const email = 'shared@example.com';
  const [first, second] = [await newcomer('+821055550005'), await newcomer('+821055550006')];
  const request = ({ device, password }: typeof first) => device.call('auth/change-email', { email, password });
  const confirm = async ({ device }: typeof first, handle: object) =>
    device.call('auth/change-email/validate', { ...handle, token: await proveNumber(device, email) });
  const [one, other] = [await request(first), await request(second)];

  await expect(confirm(second, one)).rejects.toMatchObject({ code: 403 });
  await confirm(first, one);
  await expect(confirm(second, other)).rejects.toThrow(/another account/);
  expect(await first.device.call('social/account/profile', {})).toMatchObject({ email });
});

test('a phone number is shown to people with an account, not to guests', async () => {
  const { device } = await newcomer('+821055550007');
  const phoneSeenBy = async (viewer: Device) =>
    (await viewer.call('social/account/profile', { uid: device.uid })).phone;
  expect(await phoneSeenBy(await newDevice().signInAs('emma'))).toBe('821055550007');
  expect(await phoneSeenBy(newDevice().accept(await newDevice().call('auth/login/anonymous', {})))).toBeUndefined();
});

test('a PIN can’t be tried through, and who sets a new one with the password needn’t wait', async () => {
  const { device, salt, password } = await newcomer('+821055550008');
  const [forgotten, pincode] = [createPassword('114477', salt), createPassword('000000', salt)];
  await device.call('auth/pincode/setup', { pincode: forgotten });
  const check = () => device.call('auth/pincode/validate', { pincode });
  for (let i = 0; i < 10; i += 1) await expect(check()).rejects.toMatchObject({ code: 400 });
  await expect(check()).rejects.toMatchObject({ code: 429 });
  const { verify_code } = await device.call('auth/pincode/forgot', { password });
  await device.call('auth/pincode/forgot/validate', { verify_code, pincode });
  await check();
});

test('a new number takes the account that it had with it; a deletion is taken back by signing in', async () => {
  const device = await newDevice().signInAs('tuan');
  const { salt } = await device.call('auth/login', { account: '84900000105' });
  const password = createPassword('Sunday-Soup7!', salt);
  const taken = '+84900000106';
  const { verify_code } = await device.call('auth/change-phone-number/request', { phone: taken, password });
  const token = await proveNumber(device, taken);
  await device.call('auth/change-phone-number/validate', { verify_code, token });
  expect((await newDevice().signIn(taken)).uid).toBe(device.uid);

  const check = await device.call('auth/password/validate', { password, action: 6 });
  const { delete_execute_days } = await device.call('auth/account/delete', { code: check.verify_code });
  expect(delete_execute_days).toBe(30);
  await device.call('auth/logout');
  await newDevice().call('auth/account/add-delete-reason', { uid: device.uid, reason_type: 'USE_DIFFICULT' });
  await newDevice().signIn(taken);
  expect(server.backend.db.one('SELECT delete_at FROM people WHERE id = ?', device.uid)).toMatchObject({
    delete_at: null,
  });
});

test('a PIN is set once, then changed or recovered, and opens a locked chat', async () => {
  const device = await newDevice().signInAs('sofia');
  const { salt } = await device.call('auth/login', { account: '34600000107' });
  const [pin, other] = [createPassword('114477', salt), createPassword('000000', salt)];
  const [group] = (await device.call('chat/group/list', {})).groups;
  const lock = (is_lock: boolean, pin_code?: string) =>
    device.call('chat/member/lock', { group_id: group.id, is_lock, pin_code });
  await expect(lock(true)).rejects.toMatchObject({ code: 412 });
  await device.call('auth/pincode/setup', { pincode: pin });
  await expect(device.call('auth/pincode/setup', { pincode: other })).rejects.toMatchObject({ code: 400 });
  expect((await lock(true)).is_lock).toBe(true);
  await expect(lock(false, other)).rejects.toThrow(/PIN/);
  expect((await lock(false, pin)).is_lock).toBe(false);
});
