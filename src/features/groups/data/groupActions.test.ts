/*
 * Runs the chat actions in a test client and checks what they leave in its database and on the
 * server. Answers are replaced, held back or lost on purpose, to reach states that a normal run
 * would hide. Both tests share one picnic, with its client and server.
 */
import { expect, test, vi } from 'vitest';
import { holdAnswer, setUpPicnic } from '@tests/helpers/picnic';

const picnic = setUpPicnic();

test('muting keeps the chat’s other settings, and a late response doesn’t bring back a removed chat', async () => {
  const { ann, group: id } = picnic;
  const { muteGroup } = await import('./groupActions');
  const { fetchGroupById } = await import('@/features/chat/data/groups/observeGroups');
  const chats = ann.app.getChatStore2();
  // Looking up a removed chat rejects; here that becomes undefined, which the last check expects.
  const stored = () => fetchGroupById(id).catch(() => undefined);
  // The server would also push the changed chat, and so hide what the action itself stores.
  ann.app.chatApi.muteGroupChat = async () => ({ settings: { mute_until: -1 } });
  await chats.createOrUpdateGroups([{ id, settings: { has_check_working_time: true, mute_until: 0 } }]);
  // The caller passes empty settings, so `has_check_working_time` can only survive if the action
  // starts from the stored ones.
  await muteGroup({ group_id: id, mute: 'FOREVER' }, { settings: {} });
  expect((await stored())?.settings).toEqual({ has_check_working_time: true, mute_until: -1 });

  for (const settings of [{}, { mute_until: null }]) {
    // Back to muted before each round, so that a 0 afterwards proves that the action wrote it.
    await chats.createOrUpdateGroups([{ id, settings: { has_check_working_time: true, mute_until: -1 } }]);
    ann.app.chatApi.muteGroupChat = async () => ({ id, settings });
    await muteGroup({ group_id: id, mute: 'NONE' });
    expect((await stored())?.settings, 'no time means that notifications are on').toMatchObject({ mute_until: 0 });
  }

  const answer = holdAnswer(ann.app.chatApi, 'muteGroupChat');
  const muting = muteGroup({ group_id: id, mute: 'FOREVER' });
  // The chat is deleted while the answer is held. Writing the late answer without checking for the
  // chat would create its row again.
  await chats.deleteGroups([id]);
  answer.release();
  await muting;
  expect(await stored()).toBeUndefined();
});

test('a new group whose response was lost, or that a full disk can’t keep yet, is not created again', async () => {
  const { ann, server } = picnic;
  const { database } = await import('@/core/storage/database/database');
  const { createGroup } = await import('./createGroup');
  const create = () => createGroup({ group_type: 'NORMAL', name: 'Choir', members: [server.people.Bo.uid] }, true);
  const choirs = async () => (await ann.app.chatApi.fetchGroups({})).groups.filter(({ name }) => name === 'Choir');
  server.turnOn({ name: 'lost_answer', path: 'group/create', times: 1 });
  expect([await create(), (await choirs()).length]).toEqual([true, 1]);
  // The first creation has been completed, so the same request now counts as a new wish and gives
  // a second chat.
  expect([await create(), (await choirs()).length], 'a second one of that name is wanted').toEqual([true, 2]);
  const fullDisk = vi.spyOn(database, 'write').mockRejectedValue(new Error('The disk is full'));
  // The server creates the third chat at the first attempt, but it can't be stored, so both
  // attempts give false. The second one creates no fourth.
  expect([await create(), await create(), (await choirs()).length]).toEqual([false, false, 3]);
  fullDisk.mockRestore();
  // With the disk writable again, the retry finishes the third chat, and the count stays at 3.
  expect([await create(), (await choirs()).length]).toEqual([true, 3]);
});
