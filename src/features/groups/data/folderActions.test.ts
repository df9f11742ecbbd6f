import { expect, onTestFinished, test } from 'vitest';
import { startClient } from '@tests/helpers/client';
import { beQuiet } from '@tests/helpers/picnic';
import { startTestServer } from '@tests/helpers/server';

test('a folder leaves the tabs only once the server has let it be left or deleted', async () => {
  beQuiet();
  const server = await startTestServer({ people: ['Ann', 'Bo'], groups: {} });
  onTestFinished(() => server.close());
  const ann = await startClient(server, server.people.Ann);
  onTestFinished(() => ann.stop());
  const { createFolder, deleteFolder, leaveGroupFolder } = await import('./folderActions');
  const { getChatStore } = await import('@/features/chat/data/store/chatStore');
  const bo = server.people.Bo.uid;
  const shop = (await createFolder({ name: 'Shop', members: [bo], suggestions: [], settings: {} }))!;
  const stall = (await createFolder({ name: 'Stall', members: [], suggestions: [], settings: {} }))!;
  const stored = () => [shop, stall].flatMap(({ id }) => getChatStore().groupFolders.byId[id]?.name ?? []);

  // An owner can't leave without naming somebody who takes over.
  expect(await leaveGroupFolder(shop.id)).toBe(false);
  expect(stored()).toEqual(['Shop', 'Stall']);
  await leaveGroupFolder(shop.id, bo);
  expect(stored()).toEqual(['Stall']);
  await deleteFolder(stall.id);
  expect(stored()).toEqual([]);
  const { groups } = await ann.app.chatApi.fetchGroupFolders();
  expect(groups.map(({ id }) => id)).toEqual(['DEFAULT', 'INDEX', 'OPEN_CHAT']);

  // The back-end's event would have the device ask for the folders by itself.
  ann.app.connection.default.disconnect();
  // A lost answer doesn't cost what is changed in the form before it is saved again.
  const save = (members: string[]) => createFolder({ name: 'Stand', members, suggestions: [], settings: {} });
  server.turnOn({ name: 'lost_answer', path: 'group-folder/create', times: 1 });
  server.turnOn({ name: 'refused', value: 500, path: 'group-folder/list', times: 1 });
  expect(await save([])).toBeUndefined();
  expect((await save([bo]))?.members?.map(({ member_id }) => member_id)).toContain(bo);
});
