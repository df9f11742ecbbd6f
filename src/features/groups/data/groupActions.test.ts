import { expect, test } from 'vitest';
import { holdAnswer, setUpPicnic } from '@tests/helpers/picnic';

const picnic = setUpPicnic();

test('muting keeps the chat’s other settings, and a late response doesn’t bring back a removed chat', async () => {
  const { ann, group: id } = picnic;
  const { muteGroup } = await import('./groupActions');
  const { fetchGroupById } = await import('@/features/chat/data/groups/observeGroups');
  const chats = ann.app.getChatStore2();
  const stored = () => fetchGroupById(id).catch(() => undefined);
  // The server would also push the changed chat, and so hide what the action itself stores.
  ann.app.chatApi.muteGroupChat = async () => ({ settings: { mute_until: -1 } });
  await chats.createOrUpdateGroups([{ id, settings: { has_check_working_time: true, mute_until: 0 } }]);
  await muteGroup({ group_id: id, mute: 'FOREVER' }, { settings: {} });
  expect((await stored())?.settings).toEqual({ has_check_working_time: true, mute_until: -1 });

  const answer = holdAnswer(ann.app.chatApi, 'muteGroupChat');
  const muting = muteGroup({ group_id: id, mute: 'FOREVER' });
  await chats.deleteGroups([id]);
  answer.release();
  await muting;
  expect(await stored()).toBeUndefined();
});
