import { expectTypeOf, test } from 'vitest';
import type { GroupRecord } from '../answers/groups';
import type { onSocket } from '../socket/connection';
import type { ChatApiImpl } from './chat';
import type { ChatSocketImpl } from './chatSocket';

/** Never called. It is checked by `tsc`, which fails if an expected error is missing. */
function mistakes(chatApi: ChatApiImpl, chatSocket: ChatSocketImpl, listen: typeof onSocket) {
  const withExtra = { group_id: 'picnic', groupId: 'picnic' };
  // @ts-expect-error A field of the wrong type.
  void chatApi.fetchGroupDetail({ group_id: 7 });
  // @ts-expect-error A missing field.
  void chatApi.fetchGroupDetail({});
  // @ts-expect-error An unknown field.
  void chatApi.fetchGroups({ updatedAt: '' });
  // @ts-expect-error An unknown field in a variable.
  void chatApi.fetchGroupDetail(withExtra);
  // @ts-expect-error An unknown field further down.
  void chatApi.updateTranslateSetting({ group_id: '', translate_setting: { apply_translate_message: true, on: true } });
  // @ts-expect-error A request to a call without a body.
  void chatApi.fetchGroupFolders({});
  // @ts-expect-error A socket request with an unknown field.
  void chatSocket.createGroupSupport({ business_id: 'shop', name: '' });
  // @ts-expect-error A call that isn't typed.
  void chatApi.downloadAlbum({});
  // @ts-expect-error A field that the event's shape doesn't have.
  listen('MyselfSeenMessage', ({ gid }) => gid);
  // @ts-expect-error The payload of an event without a shape.
  listen('NotListed', (payload: { id: string }) => payload);

  return [
    chatApi.fetchGroupDetail({ group_id: 'picnic' }),
    chatApi.unpinMessage({ group_id: 'picnic', message_id: 1 }),
  ] as const;
}

test('requests and answers are typed', () => {
  expectTypeOf(mistakes).returns.toEqualTypeOf<readonly [Promise<GroupRecord>, Promise<void>]>();
});
