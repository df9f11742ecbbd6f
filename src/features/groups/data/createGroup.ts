import { goBack } from '@/core/navigation/navigation';
import type { GroupRecord } from '@/core/network/answers/groups';
import { createOnce } from '@/core/network/createOnce';
import type { NewGroup } from '@/core/network/services/chat';
import { chatApi } from '@/core/network/services/registry';
import type { UploadFile } from '@/core/network/upload/vocabulary';
import { isMe } from '@/core/storage/signInKeys';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { requestGroup } from '@/features/chat/data/groups/groupAnswers';
import { fetchGroupsOnce } from '@/features/chat/data/groups/observeGroups';
import { navigateToChat } from '@/features/chat/data/opening/openChat';
import { isMemberOwner } from '@/features/chat/functions/memberRoles';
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
  const found = groups.find(group => isNew(group, whatOf(group)));
  const created = found && (await store(() => chatApi.fetchGroupDetail({ group_id: found.id })));
  const me = created?.members?.find(({ member_id }) => isMe(member_id));
  // Somebody else may have created one with the same name, and added this person.
  return me && !isMemberOwner(me.role) ? undefined : created;
}

/** An update of the chat leaves its members as they are. */
async function setMembers({ id: group_id, members }: GroupRecord, chosen: readonly string[]) {
  const there = (members ?? []).flatMap(({ is_active, member_id }) => (is_active ? member_id : []));
  const missingIn = (ids: readonly string[], others: readonly string[]) =>
    others.filter(id => !isMe(id) && !ids.includes(id));
  const [dropped, added] = [missingIn(chosen, there), missingIn(there, chosen)];
  if (dropped.length > 0) await chatApi.removeMember({ group_id, members: dropped });
  if (added.length > 0) await chatApi.addMember({ group_id, members: added });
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
    members: request.members,
    readKnown: async () => (await fetchGroupsOnce()).map(({ id }) => id),
    // A chat that a full disk can't keep isn't done yet, but it mustn't be created again.
    create: () => store(() => chatApi.createGroup({ ...fields, parent_id })),
    find: findCreated,
    async update(created) {
      if (request.members) await setMembers(created, request.members);
      return store(() => chatApi.updateGroup({ ...fields, group_id: created.id }));
    },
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
