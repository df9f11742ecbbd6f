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
  /** The name of the form's draft. */
  keptAs?: string;
  avatarLocal?: readonly UploadFile[] | null;
  coverLocal?: readonly UploadFile[] | null;
}

/** A new chat stands at the top of its list until the server says otherwise. */
const ON_TOP = { pinned: 0, can_chat: true };

const store = (ask: () => Promise<GroupRecord>) => requestGroup(async () => ({ ...(await ask()), ...ON_TOP }));

const whatOf = ({ group_type, name }: Pick<GroupRecord, 'group_type' | 'name'>) =>
  `${group_type} chat: ${name?.trim()}`;

/** Asks for all chats, not for those since the last pull: that pull may have brought the new one already. */
async function findCreated(isNew: (group: { id: string }, itsWhat: string) => boolean) {
  const { groups } = await chatApi.fetchGroups({});
  const created = groups.find(group => isNew(group, whatOf(group)));
  return created && store(() => chatApi.fetchGroupDetail({ group_id: created.id }));
}

async function send(
  { avatarLocal, coverLocal, keptAs, parent_id, ...request }: CreateGroupRequest,
  isWanted: () => boolean,
) {
  const avatar = (await uploadPicture(avatarLocal)) ?? request.avatar;
  const cover = (await uploadPicture(coverLocal)) ?? request.cover;
  if (!isWanted()) return undefined;
  const fields = { ...request, avatar, cover };
  return createOnce({
    what: whatOf(request),
    keptAs,
    readKnown: async () => (await fetchGroupsOnce()).map(({ id }) => id),
    // A chat that a full disk can't keep isn't done yet, but it mustn't be created again.
    create: () => store(() => chatApi.createGroup({ ...fields, parent_id })),
    find: findCreated,
    update: ({ id }) => store(() => chatApi.updateGroup({ ...fields, group_id: id })),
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
