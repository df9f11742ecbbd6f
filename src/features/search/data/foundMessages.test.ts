/*
 * Checks the message search against a real store: which rows it leaves out, their order, and that
 * the limit applies to what remains.
 */
import { expect, test } from 'vitest';
import '@/core/storage/tables/schema';
import { setUid } from '@/core/storage/signInKeys';
import { getChatStore2 } from '@/features/chat/data/store/databaseChatStore';
import { queryFoundMessages } from './foundMessages';

test('finds the newest readable messages, and nothing that was taken back or hidden', async () => {
  setUid('me');
  const store = getChatStore2();
  await store.createOrUpdateGroups([
    { id: 'open', is_hidden: false },
    { id: 'hidden', is_hidden: true },
  ]);
  // The hour goes behind a fixed 0, so it must be a single digit for the times to sort properly.
  const said = (id: string, hour: number, more = {}) => ({
    id,
    message_id: hour,
    group_id: 'open',
    creator_id: 'ann',
    delivered_at: `2024-05-06 0${hour}:00:00`,
    content: { message: 'Trà sữa' },
    ...more,
  });
  // The note holds the typed text only in its title, so finding it shows that titles are searched
  // for that type.
  await store.createOrUpdateMessages([
    said('old', 1),
    said('new', 5),
    said('recalled', 2, { is_recalled: true }),
    said('hidden', 3, { is_hide: true }),
    said('hidden own', 4, { is_hide: true, creator_id: 'me' }),
    said('in a hidden chat', 6, { group_id: 'hidden' }),
    said('other text', 7, { content: { message: 'Coffee' } }),
    said('note', 0, { type: 'EXTEND_MESSAGE', content: { title: 'Trà sữa', message: '1 l' } }),
  ]);
  const found = async (limit: number) => (await queryFoundMessages('tra sua', limit).fetch()).map(({ id }) => id);
  expect(await found(50)).toEqual(['new', 'hidden own', 'old', 'note']);
  // The rows of hours 7 and 6 are newer but excluded, and must not use up the limit.
  expect(await found(1)).toEqual(['new']);
});
