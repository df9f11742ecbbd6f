import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import type { MessageRecord } from '@/core/network/answers/messages';
import { startClient, type Client } from '@tests/helpers/client';
import { setUpPicnic } from '@tests/helpers/picnic';
import { taskForm } from '@tests/helpers/planner';

/* Chats of which nothing but their first message tells. */

const picnic = setUpPicnic({ plain: true });
let bo: Client;
beforeAll(async () => {
  bo = await startClient(picnic.server, picnic.server.people.Bo);
});
afterAll(() => bo.stop());

const personalChat = () => [picnic.ann.person.uid, bo.person.uid].sort().join('&');
const chatOf = async ({ app }: Client, id: string) => (await app.fetchGroupsOnce()).find(group => group.id === id);
const textsOf = async ({ app }: Client, id: string) =>
  (await app.databaseChatStore.getMessage(id).fetch()).map(({ content }) => content.message);
const say = (group: string, text: string) =>
  bo.app.submitMessage(bo.app.MessageModel.generateTextMessage(group, bo.person.uid, text));

async function openItemChat(): Promise<string> {
  const watchers = [{ user: { id: picnic.ann.person.uid } }];
  await bo.app.requestCreateOrUpdateEvent(taskForm('Walk', '2090-03-01', { watchers }), [], [], false);
  const [item] = await bo.app.fetchTasks();
  await bo.app.fetchGroupVereriziDetail(item!.group_chat_id);
  return item!.group_chat_id!;
}

async function leavePersonalChat(): Promise<string> {
  await picnic.ann.app.leaveGroup(personalChat());
  expect(await chatOf(picnic.ann, personalChat())).toBeUndefined();
  return personalChat();
}

test.each([
  ['a new personal chat', async () => personalChat()],
  ['a personal chat that had been put away', leavePersonalChat],
  ['a planner item’s chat', openItemChat],
])('the first messages of %s arrive once each', async (_, open) => {
  const { ann } = picnic;
  const heard: (string | null | undefined)[] = [];
  const listen = ({ content }: MessageRecord) => void heard.push(content?.message);
  ann.app.myEmitter.addListener('NEW_MESSAGE', listen);
  const group = await open();
  await Promise.all([say(group, 'First'), say(group, 'Second')]);
  await vi.waitFor(async () => expect((await textsOf(ann, group)).slice(-2)).toEqual(['First', 'Second']));
  expect(heard.sort()).toEqual(['First', 'Second']);
  ann.app.myEmitter.off('NEW_MESSAGE', listen);
});

test('a chat that can’t be fetched with its first message comes later', async () => {
  const { ann, server } = picnic;
  const group = await leavePersonalChat();
  const fetched = vi.spyOn(ann.app.chatApi, 'fetchGroupDetail');
  server.turnOn({ name: 'refused', value: 500, path: 'group/detail', times: 1 });
  await say(group, 'On a bad line');
  await vi.waitUntil(() => fetched.mock.settledResults[0]?.type === 'rejected');
  await vi.waitFor(async () => {
    ann.app.tryAgainNow();
    expect((await chatOf(ann, group))?.latest_message.content?.message).toBe('On a bad line');
  });
});
