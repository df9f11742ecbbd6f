import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import '@/core/storage/tables/schema';
import { database } from '@/core/storage/database/database';
import { setUid } from '@/core/storage/signInKeys';
import { getSocialStore2 } from '@/features/friends/data/databaseSocialStore';
import { mount } from '@tests/helpers/mount';
import { EventPostCreatorComponent } from './EventPostCreatorComponent';

vi.mock('@/core/platform/database', () => import('@/core/platform/database/index.node'));

let unmount = async () => {};
beforeEach(async () => {
  setUid('me');
  await database.reset();
});
afterEach(() => unmount());

const ann = { id: '71c8-ann', original_id: '71c8-ann', name: 'Anne-Marie' };

test.each([
  ['a member', [ann], [], 'Hi @Anne-Marie !'],
  ['somebody who has left the chat', [], [ann], 'Hi @Anne-Marie !'],
  ['somebody whom this device has never met', [], [], 'Hi @Unknown name !'],
])('a comment never shows an id: it mentions %s', async (_, present, stored, read) => {
  await getSocialStore2().insertOrUpdateUsers(stored);
  const comment = { id: 'c', content: { content: 'Hi @71c8-ann !' }, tag_user_ids: ['71c8-ann'] };
  const members = present.map(user => ({ member_id: user.id, user })) as never;
  ({ unmount } = await mount(
    <EventPostCreatorComponent user={{ id: 'bo', name: 'Bo' }} comment={comment} members={members} />,
  ));
  expect(document.body.textContent).not.toContain('71c8');
  await vi.waitFor(() => expect(document.body.textContent).toContain(read));
});
