/*
 * Checks the pure functions behind the open chat forms: the rules of a new room, and the
 * conversions from a stored room to form values and from those to requests. No server or component
 * is involved.
 */
import { expect, test } from 'vitest';
import { findErrors, type RulesByPath } from '@/core/utils/formRules';
import {
  createRequest,
  createRules,
  newRoomValues,
  roomValues,
  updateRequest,
  type OpenChatValues,
} from './openChatForm';

/**
 * The location is switched off because a new room has it on without a place, which would add an
 * `origin_location` error to the rows below.
 */
const valid: OpenChatValues = { ...newRoomValues(), name: 'Birds', avatar: 'owl.png', enable_location: false };
const MD5_OF_LYREBIRD = 'a7a385d05fca7d1460741f0101a7cdfe';

// Each row gives a name, the change laid over `valid`, and the fields that must then be wrong. The
// mismatch row uses two passwords of six characters, so the length rule stays silent and
// `rePassword` alone is reported.
test.each<[string, Partial<OpenChatValues>, string[]]>([
  ['nothing is wrong', {}, []],
  ['no room for anybody', { max_member: '' }, ['max_member']],
  ['on the map, without a place', { enable_location: true }, ['origin_location']],
  ['a short password', { is_has_password: true, password: 'abcde', rePassword: 'abcde' }, ['password']],
  ['two different passwords', { is_has_password: true, password: 'abcdef', rePassword: 'abcdeg' }, ['rePassword']],
  ['a password that is switched off', { password: 'a', rePassword: 'b' }, []],
  ['no picture', { avatar: '' }, ['avatar']],
  ['a picked picture', { avatar: '', avatarLocal: { uri: 'file:///owl.png' } }, []],
])('a new room: %s', (_, change, wrong) => {
  // The whole list of keys is compared, so an unexpected extra error fails the row just as a
  // missing one does.
  expect([...findErrors({ ...valid, ...change }, createRules as RulesByPath<OpenChatValues>).keys()]).toEqual(wrong);
});

test('a password leaves only as its digest, and its switch alone decides whether it is asked for', () => {
  // The password is typed while its switch is still off: the digest is sent all the same, and
  // `is_has_password` stays false.
  const request = createRequest({ ...valid, password: 'lyrebird', rePassword: 'lyrebird' }, 'owl');
  expect(request.settings).toMatchObject({ password: MD5_OF_LYREBIRD, is_has_password: false });
  expect(JSON.stringify(request)).not.toContain('lyrebird');
  expect(createRequest(valid, 'owl').settings.password).toBeUndefined();
});

test.each([
  [true, true],
  [false, false],
  [null, false],
  [undefined, false],
])('a room whose flag is %s allows anonymous profiles: %s', (allow_anonymous_account, isAllowed) => {
  expect(roomValues({ info: { allow_anonymous_account } }, 'owl').allow_anonymous_account).toBe(isAllowed);
});

// The two numbers differ, so swapping them in `placeOf` would fail here.
test('the settings read coordinates longitude first', () => {
  const { origin_location } = roomValues({ info: { origin_location: { coordinates: [126.97, 37.56] } } }, 'owl');
  expect(origin_location).toMatchObject({ latitude: 37.56, longitude: 126.97 });
});

// The form is filled from `before` and saved against `now`. The result must equal `now`, so
// neither the form's own password switch nor rewritten hours may reach the request.
test('saving the settings keeps a password that was set meanwhile, and hours that were not touched', () => {
  const before = { is_has_password: false, working_times: [{ start_time: '09:00', end_time: '17:00', tz: 7 }] };
  const now = { ...before, is_has_password: true, password: 'opaque' };
  expect(updateRequest('room', roomValues({ settings: before }, 'owl'), now).settings).toEqual(now);
});
