import i18n from '@/core/i18n/i18n';
import type { GroupSettings } from '@/core/network/answers/groups';
import { unlessGone } from '@/core/network/failure';
import type { LockRequest, PinRequest } from '@/core/network/services/chat';
import { chatApi } from '@/core/network/services/registry';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { showSuccess } from '@/core/utils/feedback';
import { isEmpty } from '@/core/utils/values';
import type { MuteType } from '@/features/chat/constants/groupTypes';
import { fetchGroupById } from '@/features/chat/data/groups/observeGroups';
import type { GroupInput } from '@/features/chat/data/groups/storeGroups';
import { getChatStore2 } from '@/features/chat/data/store/databaseChatStore';

// Each action shows its own failure, also a missing connection, and resolves to whether it succeeded.

const ask = <Answer>(request: () => Promise<Answer>, done?: (answer: Answer) => unknown) => underOverlay(request, done);

const storedGroup = (groupId: string) => fetchGroupById(groupId).catch(() => undefined);

/** Skips chats that were removed while the request was in flight: writing them would create empty rows. */
async function changeStored(changes: readonly GroupInput[]) {
  const stored = await Promise.all(changes.map(({ id }) => storedGroup(id)));
  await getChatStore2().createOrUpdateGroups(changes.filter((_, index) => stored[index]));
}

export const muteGroup = (
  request: { group_id: string; mute: MuteType },
  group?: { settings?: GroupSettings | null } | null,
) =>
  ask(
    () => chatApi.muteGroupChat(request),
    async answer => {
      if (isEmpty(answer)) return;
      // A back-end may leave out the time, or send null, once notifications are on again.
      const mute_until = answer.settings?.mute_until ?? 0;
      // The stored settings may be newer than the caller's.
      const settings = ((await storedGroup(request.group_id)) ?? group)?.settings;
      await changeStored([{ id: request.group_id, settings: { ...settings, mute_until } }]);
    },
  );

export const pinGroup = (request: PinRequest) =>
  ask(
    () => chatApi.pinGroupChat(request),
    () => changeStored(request.pins.map(({ group_id, position }) => ({ id: group_id, pinned: position }))),
  );

export const leaveGroup = (groupId: string) =>
  ask(
    () => unlessGone(chatApi.leaveMember({ group_id: groupId })),
    async () => {
      await getChatStore2().deleteGroups([groupId]);
      showSuccess(i18n.t('msg_leave_group_chat_success'));
    },
  );

export const deleteGroup = (groupId: string) =>
  ask(
    () => unlessGone(chatApi.deleteGroup({ group_id: groupId })),
    async () => {
      await getChatStore2().deleteGroups([groupId]);
      showSuccess(i18n.t('msg_delete_group_chat_success'));
    },
  );

export const updateLockGroup = (request: LockRequest) =>
  ask(
    () => chatApi.updateLockGroup(request),
    () => changeStored([{ id: request.group_id, is_lock: request.is_lock }]),
  );

/** Stores nothing: the server pushes the chat with its new status. */
export const finishGroup = (groupId: string) => ask(() => chatApi.finishGroup({ group_id: groupId }));
