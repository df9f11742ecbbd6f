/*
 * Runs the hook on five records against four stored rows, and compares the display names in order
 * once the live query has answered.
 */
import { expect, test } from 'vitest';
import { database } from '@/core/storage/database/database';
import { upsert } from '@/core/storage/database/operations';
import { userSchema } from '@/core/storage/tables/profiles';
import { mountHook, waitToSee } from '@tests/helpers/mount';
import { getUserDisplayName } from '../functions/userDisplayName';
import { useKnownPeople } from './useKnownPeople';

test('people have the names that this person knows them by, but never under another profile', async () => {
  // The nickname in this row must not come through: the fourth person has this very id and stays
  // "Barn Owl".
  const owl = { id: 'owl', original_id: 'jack', is_default: false, name: 'Barn Owl', nick_name: 'Captain' };
  const jack = { id: 'jack', name: 'Jack', nick_name: 'Captain' };
  // A profile under the account's own name hides nothing, so the first person, also "Jack", still
  // becomes "Captain".
  const namesake = { id: 'other', original_id: 'jack', is_default: false, name: 'Jack' };
  await database.write(upsert(userSchema, [jack, { id: 'ruth' }, owl, namesake]));
  const { current } = await mountHook(useKnownPeople, [
    { id: 'jack', name: 'Jack' },
    { id: 'ruth', name: 'Ruth', contact_name: 'Mum' },
    { id: 'jack', name: 'Barn Owl', is_default: false },
    { id: 'owl', name: 'Barn Owl' },
    { id: 'jack', name: 'Barn Owl' },
  ]);
  const names = () => current().map(person => getUserDisplayName(person));
  await waitToSee(() => expect(names()).toEqual(['Captain', 'Mum', 'Barn Owl', 'Barn Owl', 'Barn Owl']));
});
