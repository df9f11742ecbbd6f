/*
 * Checks the chat store through its operations: what survives a restart, how messages are ordered
 * and replaced, and how uploads, groups and read marks change. Each test begins with the initial
 * state and no saved copy. A change replaces the state object, so results are read through a new
 * `getChatStore()`, while the operations of an earlier `store` can still be called.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { openKeyValueStore } from '@/core/platform/keyValue';
import { setUid } from '@/core/storage/signInKeys';
import { getLinkCached } from '@/core/utils/linkPreview';
import { chatStore, clearChatStore, getChatStore } from './chatStore';
import type { StoredMember, StoredMessage, UploadAlbum } from './chatStoreState';

/**
 * Opened under the name the store itself uses, so the tests can read and replace the text it
 * saves.
 */
const saved = openKeyValueStore('Chat-Store');
const savedState = () => JSON.parse(saved.get('chat-storage')!) as { version: number; state: object };

beforeEach(() => {
  setUid('me');
  chatStore.setState(chatStore.getInitialState(), true);
  // Comes after `setState`, which saves the state again; in the other order a saved text would be
  // left behind.
  clearChatStore();
});

const message = (message_id: number, more: Partial<StoredMessage> = {}): StoredMessage => ({
  message_id,
  group_id: 'g',
  type: 'TEXT',
  ...more,
});
/**
 * A message that counts as a running album upload. Whether `images` is empty decides if a reset
 * keeps it.
 */
const uploading = (message_id: number, images: unknown[]) =>
  message(message_id, { type: 'ALBUM', state: 'SENDING', content: { data: { id: 'album', images } } });
const messageIds = () => getChatStore().messages.byGroupId.g?.allIds;

describe('the persisted state', () => {
  /** Loads the store again from the same storage, as after a restart. */
  async function restart() {
    // The texts are read before the modules are reset and then put into the newly loaded storage.
    // `chatStore` is imported last, because it loads its saved state while it is being created.
    const texts = saved.keys().map(key => [key, saved.get(key)!] as const);
    vi.resetModules();
    const device = (await import('@/core/platform/keyValue')).openKeyValueStore('Chat-Store');
    for (const [key, text] of texts) device.set(key, text);
    return (await import('./chatStore')).getChatStore();
  }

  test('is there again after a restart, whole and in its order', async () => {
    getChatStore().createOrUpdateFolders([{ id: 'b' }, { id: '2' }, { id: 'a' }, { id: '1' }]);
    // Memo icons are not among the empty collections, so their key is saved only once they are
    // set.
    getChatStore().setIconMemos([{ icon: 'x', name: 'x', type: 'x' }]);
    expect(savedState().version).toBe(0);
    expect(Object.keys(savedState().state).sort()).toEqual(
      'albums bookmarks events groupFolders groups members memoIcons messages uploadAlbums'.split(' '),
    );
    const again = await restart();
    // Object keys that are whole numbers come first, rising; the others follow as they were
    // inserted. So b, 2, a, 1 becomes 1, 2, b, a.
    expect(again.groupFolders.allIds).toEqual(['1', '2', 'b', 'a']);
    expect(again.getIconMemos()).toHaveLength(1);
  });

  // The last text passes the check for a collection, but albums are kept by group. Their
  // `byGroupId` must then come from the defaults.
  test.each([
    '',
    'no json',
    '5',
    '{"state":7}',
    '{"state":{"groupFolders":null,"groups":[]}}',
    '{"state":{"albums":{"byId":{},"allIds":[]}}}',
  ])('begins empty where the saved text is %j', async text => {
    saved.set('chat-storage', text);
    const nothing = { byId: {}, allIds: [] };
    expect(await restart()).toMatchObject({ groupFolders: nothing, groups: nothing, albums: { byGroupId: {} } });
  });

  test('stays in memory when the storage is full', () => {
    // Both replacements last for one call: the next write throws, and the warning about it stays
    // out of the test's output.
    vi.spyOn(console, 'warn').mockImplementationOnce(() => {});
    vi.spyOn(saved, 'set').mockImplementationOnce(() => {
      throw new Error('full');
    });
    getChatStore().createOrUpdateFolders([{ id: 'a' }]);
    expect(getChatStore().groupFolders.allIds).toEqual(['a']);
  });

  test('is emptied by a reset, except for the memo icons', () => {
    getChatStore().createOrUpdateFolders([{ id: 'a' }]);
    getChatStore().setIconMemos([]);
    getChatStore().reset();
    // The empty list is enough to tell the difference, since a removed field would be undefined.
    expect(getChatStore()).toMatchObject({ groupFolders: { allIds: [] }, memoIcons: [] });
  });

  test('is a copy, so the caller can go on changing its record', () => {
    const album = { id: 'a', images: [{ id: '1' }] as never[] };
    getChatStore().createOrUpdateAlbums('g', [album]);
    album.images.push({ id: '2' } as never);
    // If the store had kept the caller's own list, there would be two images here.
    expect(getChatStore().getAlbum('g', 'a')?.images).toHaveLength(1);
  });
});

describe('messages', () => {
  test('are ordered newest first, after the scheduled ones', () => {
    getChatStore().createOrUpdateMessage(
      'g',
      [5, -2, 7, -9, 1].map(id => message(id)),
    );
    // Negative ids belong to scheduled messages and rise from -9 to -2; the others fall from 7 to
    // 1. The greatest id is therefore not the first one.
    expect(messageIds()).toEqual([-9, -2, 7, 5, 1]);
    expect(getChatStore().getMaxMessageId('g')).toBe(7);
    expect(getChatStore().getMaxMessageId('unknown')).toBe(0);
  });

  test('a reset keeps the message of a running album upload', () => {
    getChatStore().createOrUpdateMessage('g', [message(1), uploading(2, [{}]), uploading(3, [])]);
    getChatStore().createOrUpdateMessage('g', [message(4)], true);
    // Message 1 is no upload and message 3 has no images, so both are gone. Message 2 stays and is
    // sorted in after the new 4.
    expect(messageIds()).toEqual([4, 2]);
    // The placeholder is found by the album id in its content, although no upload record was
    // stored for it.
    getChatStore().deleteUploadAlbum('g', 'album');
    expect(messageIds()).toEqual([4]);
  });

  test('raise their group’s mark when they are its newest, and bring their links along', () => {
    const webContent = { url: 'https://example.com', title: 'Example' };
    getChatStore().createOrUpdateGroups([{ id: 'g', current_message_id: 4 }]);
    const bring = (id: number) =>
      getChatStore().createOrUpdateMessage(
        'g',
        [message(id, { delivered_at: `${id}`, content: { webContent } })],
        false,
        true,
      );
    bring(3);
    // 3 is below the group's mark of 4, so nothing is raised. The 6 that follows is above it and
    // also sets `date_sort`.
    expect(getChatStore().groups.byId.g).not.toHaveProperty('date_sort');
    bring(6);
    expect(getChatStore().groups.byId.g).toMatchObject({ current_message_id: 6, date_sort: '6' });
    expect(getLinkCached(webContent.url)).toEqual(webContent);
  });

  test('that were scheduled take their new number', () => {
    getChatStore().createOrUpdateGroups([{ id: 'g' }]);
    getChatStore().createOrUpdateMessage('g', [message(-1, { schedule_at: 'later', pending_id: 3 })]);
    getChatStore().updateScheduleMessage({ group_id: 'g', message_id: -1, new_message_id: 8, delivered_at: 'now' });
    // The record under -1 is gone, and the new one has neither `schedule_at` nor `pending_id`. The
    // group had no mark, which counts as 0, so 8 becomes its newest.
    expect(getChatStore().messages.byGroupId.g).toEqual({
      allIds: [8],
      byId: { 8: { message_id: 8, group_id: 'g', type: 'TEXT', delivered_at: 'now' } },
    });
    expect(getChatStore().groups.byId.g).toMatchObject({ current_message_id: 8 });
  });
});

test('an album that comes without a name keeps its own', () => {
  getChatStore().createOrUpdateAlbums('g', [{ id: 'a', name: 'Sea', total_images: 1 }]);
  // The null doesn't replace the name, while `total_images` is overwritten as usual.
  getChatStore().createOrUpdateAlbums('g', [{ id: 'a', name: null, total_images: 2 }]);
  expect(getChatStore().getAlbum('g', 'a')).toEqual({ id: 'a', name: 'Sea', total_images: 2 });
});

test('uploads into two albums of a group don’t touch each other', () => {
  const upload = (albumId: string): UploadAlbum => ({ id: `to ${albumId}`, groupId: 'g', albumId, state: 'SENDING' });
  const store = getChatStore();
  store.createOrUpdateUploadAlbums('g', [upload('a')]);
  expect(store.hasStartUploadAlbum('g', 'b', 'to b')).toBe(true);
  // The reset reaches only album b; the upload into a must survive it.
  store.createOrUpdateUploadAlbums('g', [upload('b')], true);
  expect(store.hasStartUploadAlbum('g', 'b', 'to b')).toBe(false);
  store.updateUploadAlbumsState('g', 'b', 'to b', 'FAILED');
  // No upload has this id, so the call changes nothing and creates nothing.
  store.updateUploadAlbumsState('g', 'b', 'ended', 'FAILED');
  const uploads = () => getChatStore().uploadAlbums.byGroupId.g!;
  expect([uploads().a?.byId['to a']?.state, uploads().b?.byId['to b']?.state]).toEqual(['SENDING', 'FAILED']);
  // The upload leaves the list of b. It has no `messageId`, so the `true` removes no message.
  store.updateUploadAlbumSuccess(upload('b'), true);
  expect([uploads().a?.allIds, uploads().b?.allIds]).toEqual([['to a'], []]);
});

test('a personal chat is named after the other member stored before', () => {
  const user = { id: 'ann', name: 'Ann', avatar: 'ann.png' };
  const members = [{ member_id: 'me' }, { member_id: 'ann', user }] as StoredMember[] as never;
  const group = { id: 'g', group_type: 'PERSONAL', members } as const;
  // The name is worked out before this call's members are stored, so it appears only with the
  // second call.
  getChatStore().createOrUpdateGroups([group]);
  expect(getChatStore().groups.byId.g?.name).toBeUndefined();
  getChatStore().createOrUpdateGroups([group]);
  expect(getChatStore().groups.byId.g).toMatchObject({ name: 'Ann', avatar: 'ann.png' });
  expect(getChatStore().groups.byId.g).not.toHaveProperty('members');
  expect(getChatStore().getGroupMemberIds('g')).toEqual(['me', 'ann']);
});

test('read marks only rise, and changing a missing record does not create it', () => {
  const store = getChatStore();
  store.createOrUpdateGroups([{ id: 'g', latest_seen: 5 }]);
  // 3 is below the stored 5 and is ignored.
  store.clearGroupUnread('g', 3);
  expect(getChatStore().groups.byId.g?.latest_seen).toBe(5);
  store.clearGroupUnread('unknown', 3);
  store.recallMessage('unknown', 3);
  store.deleteAlbum('unknown', 'a');
  // Folders and groups are separate collections, so the group with the same id stays.
  store.deleteFolders(['g']);
  expect(getChatStore().groups.allIds).toEqual(['g']);
  expect(getChatStore().messages.byGroupId).toEqual({});
});
