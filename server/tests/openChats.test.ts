/*
 * Checks how open chats are found and joined, on one server with the demo rooms. Searches are made
 * by a new guest each time, while Tuan does the joining. The order of the tests matters: the last
 * one leaves Tuan shut out of Home Bakers even with the right password, so a test in which Tuan
 * joins that room has to come before it.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { GroupRecord } from '@/core/network/answers/groups';
import { md5 } from '@/core/utils/digests';
import { Code } from '../kernel/refusal';
import { demoRoomPassword } from '../seed/openChats';
import { personByKey } from '../seed/people';
import { startServer, type RunningServer } from '../start';
import { Device } from './device';

let server: RunningServer;
beforeAll(async () => {
  server = await startServer({ port: 0, quiet: true });
});
afterAll(() => server.close());

const search = async (query: object): Promise<GroupRecord[]> =>
  (await new Device(server).call('chat/group/popular-open-chat', query)).groups;
/**
 * Takes the first hit, so the keyword has to lead to the wanted room first.
 */
const roomNamed = async (keyword: string) => (await search({ keyword }))[0]!;

test('a guest finds rooms by country and topic, and learns no password and no account behind a profile', async () => {
  const names = async (query: object) => (await search(query)).map(({ name }) => name);
  expect(await names({ countries: ['KR'], topic: 'BUSINESS' })).toEqual(['망원동 사장님 모임']);
  // A -1 among the countries lifts the filter, even with 'KR' beside it.
  expect(await names({ countries: [-1, 'KR'] })).toEqual(await names({}));

  const bakers = await roomNamed('Home Bakers');
  expect(bakers.settings).toMatchObject({ is_has_password: true });
  expect(bakers.settings).not.toHaveProperty('password');
  // Searches the room's whole text, so that the account's id can't slip through in a nested field.
  const lanes = JSON.stringify(await roomNamed('Bike Lanes'));
  expect(lanes).toContain('Spoke Person');
  expect(lanes).not.toContain(personByKey('jack').id);
});

test('joining needs the password, a free place and a kind of profile that the room allows', async () => {
  const tuan = await new Device(server).signInAs('tuan');
  const { profile_anonymous } = await tuan.call('social/profile-anonymous/create', { name: 'Bánh mì' });
  // Joins with Tuan's own profile unless more names another, such as the anonymous one that
  // Northside refuses.
  const join = async (name: string, more = {}) =>
    tuan.call('chat/member/join-open-chat', { group_id: (await roomNamed(name)).id, profile_id: tuan.uid, ...more });

  // A missing password and a wrong one get the same code.
  await expect(join('Home Bakers')).rejects.toMatchObject({ code: 412 });
  await expect(join('Home Bakers', { password: md5('wrong one') })).rejects.toMatchObject({ code: 412 });
  await expect(join('Table for Two')).rejects.toThrow(/full/);
  await expect(join('Northside', { profile_id: profile_anonymous.id })).rejects.toMatchObject({ code: 403 });
  const joined = await join('Home Bakers', { password: md5(demoRoomPassword) });
  // Four members with Tuan, so three are left once Tuan has gone.
  expect(joined).toMatchObject({ is_staff: true, is_hidden: false, total_members: 4 });

  await tuan.call('chat/member/leave', { group_id: joined.id });
  const seen = await tuan.call('chat/group/detail-public', { group_id: joined.id });
  expect(seen).toMatchObject({ is_hidden: true, members: { length: 3 } });
});

test('whoever guesses at a room’s password too often has to wait, also with the right one', async () => {
  const tuan = await new Device(server).signInAs('tuan');
  const { id: group_id } = await roomNamed('Home Bakers');
  // Turns a refusal into its code, so that the answers can be compared and collected.
  const join = (password?: string) =>
    tuan.call('chat/member/join-open-chat', { group_id, profile_id: tuan.uid, password }).catch(({ code }) => code);
  // Asking whether there is a password is no guess.
  for (let asked = 0; asked < 30; asked++) expect(await join()).toBe(412);
  // A set keeps the order in which values first came: the guesses are at first merely wrong, and
  // later refused as too many.
  const answers = new Set();
  for (let guess = 0; guess < 30; guess++) answers.add(await join(md5(`guess ${guess}`)));
  expect([...answers]).toEqual([412, Code.TOO_MANY]);
  expect(await join(md5(demoRoomPassword))).toBe(Code.TOO_MANY);
});
