import { goBack } from '@/core/navigation/navigation';
import type { GroupRecord } from '@/core/network/answers/groups';
import { createOnce } from '@/core/network/createOnce';
import type { NewGroup } from '@/core/network/services/chat';
import { chatApi } from '@/core/network/services/registry';
import type { UploadFile } from '@/core/network/upload/vocabulary';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { requestGroup } from '@/features/chat/data/groups/groupAnswers';
import { fetchGroupsOnce } from '@/features/chat/data/groups/observeGroups';
import { navigateToChat } from '@/features/chat/data/opening/openChat';
import { uploadPicture } from './uploadPicture';

export interface CreateGroupRequest extends NewGroup {
  avatarLocal?: readonly UploadFile[] | null;
  coverLocal?: readonly UploadFile[] | null;
}

/** A new chat stands at the top of its list until the server says otherwise. */
const ON_TOP = { pinned: 0, can_chat: true };

const store = (ask: () => Promise<GroupRecord>) => requestGroup(async () => ({ ...(await ask()), ...ON_TOP }));

/** Asks for all chats, not for those since the last pull: that pull may have brought the new one already. */
async function findCreated({ name = '', group_type }: CreateGroupRequest, isNew: (group: { id: string }) => boolean) {
  const { groups } = await chatApi.fetchGroups({});
  const isMeant = (group: GroupRecord) => group.group_type === group_type && group.name?.trim() === name.trim();
  const created = groups.find(group => isNew(group) && isMeant(group));
  return created && store(() => chatApi.fetchGroupDetail({ group_id: created.id }));
}

async function send({ avatarLocal, coverLocal, ...request }: CreateGroupRequest, isWanted: () => boolean) {
  const avatar = (await uploadPicture(avatarLocal)) ?? request.avatar;
  const cover = (await uploadPicture(coverLocal)) ?? request.cover;
  if (!isWanted()) return undefined;
  return createOnce({
    what: `chat: ${JSON.stringify(request)}`,
    readKnown: async () => (await fetchGroupsOnce()).map(({ id }) => id),
    // A chat that a full disk can't keep isn't done yet, but it mustn't be created again.
    create: () => store(() => chatApi.createGroup({ ...request, avatar, cover })),
    find: isNew => findCreated(request, isNew),
  });
}

/** Creates a chat, then goes back, calls `onCreated` or opens the chat. Resolves to whether it was created. */
export const createGroup = (
  request: CreateGroupRequest,
  goesBack = false,
  showsLoading = false,
  onCreated?: (group: GroupRecord) => unknown,
) =>
  underOverlay(
    isWanted => send(request, isWanted),
    group => {
      if (!group) return undefined;
      if (goesBack) return goBack();
      return onCreated ? onCreated(group) : navigateToChat({ groupId: group.id, group }, true, showsLoading);
    },
  );
