import { expect, test } from 'vitest';
import '@/core/storage/tables/schema';
import { setUid } from '@/core/storage/signInKeys';
import { getChatStore2 } from '../store/databaseChatStore';
import { isGroupCanDelete } from './groupRights';

test.each([
  ['in the memo folder, by its owner', 'ann_MYSELF_FOLDER', 'OWNER', true],
  ['in the memo folder, by a member', 'ann_MYSELF_FOLDER', 'MEMBER', false],
  ['outside it, by a member', null, 'MEMBER', true],
  ['in the memo folder, by somebody who owned it', 'ann_MYSELF_FOLDER', 'OWNER', false, false],
])('deleting a memo %s', async (_, parent_id, role, isAllowed, is_active = true) => {
  setUid('ann');
  await getChatStore2().createOrUpdateMember([{ id: 'memo_ann', group_id: 'memo', member_id: 'ann', role, is_active }]);
  expect(await isGroupCanDelete({ id: 'memo', group_type: 'MYSELF', parent_id })).toBe(isAllowed);
});
