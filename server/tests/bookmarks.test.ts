/*
 * Checks the bookmark calls of a running server as two signed-in people, one who writes the
 * messages and one who bookmarks them. The server and both devices are made once and shared, so
 * each test first has the helper build a group, a message and a bookmark of its own. The tests
 * then act on the returned address and compare the lists that the two devices get.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startServer, type RunningServer } from '../start';
import { Device } from './device';

let server: RunningServer;
let emma: Device;
let daniel: Device;
beforeAll(async () => {
  server = await startServer({ quiet: true });
  [emma, daniel] = await Promise.all([new Device(server).signInAs('emma'), new Device(server).signInAs('daniel')]);
});
afterAll(() => server.close());

/** A new group in which Daniel has written a message, and Emma has bookmarked it. */
async function bookmarked(message: string) {
  const group = await daniel.call('chat/group/create', { group_type: 'NORMAL', name: 'Picnic', members: [emma.uid] });
  const { message_id } = await daniel.call('chat/message/send', {
    group_id: group.id,
    type: 'TEXT',
    content: { message },
  });
  const address = { group_id: group.id, message_id };
  const { id } = await emma.call('chat/bookmark/create', address);
  const listOf = async (device: Device) => (await device.call('chat/bookmark/list', address)).bookmarks;
  return { id, address, listOf };
}

test('a bookmark is made once, and nobody else sees, renames or deletes it', async () => {
  const { id, address, listOf } = await bookmarked('Bring a rug');
  // A second create for the same address must answer with the first id; the list below, with
  // exactly one entry, shows that nothing was added.
  expect((await emma.call('chat/bookmark/create', address)).id).toBe(id);
  expect(await listOf(daniel)).toEqual([]);
  await expect(daniel.call('chat/bookmark/update', { bookmark_id: id, name: 'Mine' })).rejects.toThrow(/404/);
  await expect(daniel.call('chat/bookmark/delete', { id })).rejects.toThrow(/404/);
  // The bookmark was made without a name and shows the message's text, which also proves that
  // Daniel's rename left no trace.
  expect(await listOf(emma)).toMatchObject([{ id, name: 'Bring a rug' }]);
});

test('a bookmark does not keep the text of a recalled message', async () => {
  const { address, listOf } = await bookmarked('The code is 4711');
  await daniel.call('chat/message/recall', address);
  expect(JSON.stringify(await listOf(emma))).not.toContain('code is');
});

test('whoever comes back to a group finds no bookmarks of messages that they can’t read any more', async () => {
  const { address, listOf } = await bookmarked('Bring a rug');
  await emma.call('chat/member/leave', address);
  await daniel.call('chat/member/add', { ...address, members: [emma.uid] });
  expect(await listOf(emma)).toEqual([]);
});
