import type { GroupRecord, MemberRecord } from '@/core/network/answers/groups';
import type { Draft } from '@/core/storage/database/columns';
import { upsert, type Operation } from '@/core/storage/database/operations';
import { codecOf } from '@/core/storage/database/tableCodec';
import { groupMemberSchema, type GroupMemberModel } from '@/core/storage/tables/groupMembers';
import { groupSchema, GroupStatus, type GroupModel } from '@/core/storage/tables/groups';
import { userSchema } from '@/core/storage/tables/profiles';
import { sanitizeText } from '@/core/utils/text';
import { storeUsers } from '@/features/people/data/storeProfiles';
import { getPictureMembers } from '../../functions/groupAvatar';
import { isOpenChatGroup, isSupportFolderGroup } from '../../functions/groupKind';
import { getGroupNameDisplay } from '../../functions/names';
import { isRoomMember } from '../../functions/roomMembers';

/** A group or member record, or part of one. Fields that it lacks stay as stored. */
export type GroupInput = { id: string } & { [Field in Exclude<keyof GroupRecord, 'id' | 'members'>]?: unknown } & {
  members?: readonly MemberInput[] | null;
};
export type MemberInput = { id: string } & { [Field in Exclude<keyof MemberRecord, 'id' | 'user'>]?: unknown } & {
  user?: { id?: string | null; is_default?: boolean | null } | null;
};

/** Each function deletes the fields of a record that are older than the stored row. */
export interface DropOutdated {
  /** When the response with the records was requested. */
  askedAt: number;
  group(record: GroupInput, stored: GroupModel): void;
  member(record: MemberInput, stored: GroupMemberModel): void;
}

/** The id used in chats: the anonymous profile's if the member has one, else the account's. */
const shownId = ({ profile_id, member_id }: MemberInput) => (profile_id || member_id || '') as string;

function userOf(member: MemberInput) {
  if (!member.user) return [];
  const { friend_ship } = member as { friend_ship?: { nickname?: string | null } | null };
  const id = shownId(member);
  return {
    ...member.user,
    id,
    profile_id: id,
    original_id: member.member_id || undefined,
    // A null friendship clears the nickname; a missing one leaves it alone.
    nick_name: friend_ship === null ? null : friend_ship?.nickname,
  };
}

/** The database operations that store members and their users. */
export const storeMembers = (members: readonly MemberInput[], dropOutdated?: DropOutdated): Operation[] => [
  storeUsers(members.flatMap(userOf), dropOutdated?.askedAt),
  upsert(groupMemberSchema, members, {
    skip: ['member_id', 'profile_id'],
    derive(draft, member, stored) {
      if (stored) dropOutdated?.member(member, stored);
      // Keep the stored ids for a record without `user`: it is a stored row written back, and they are derived already.
      if (stored && !member.user) return;
      draft.member_id = shownId(member) || draft.member_id;
      draft.profile_id = (member.user?.is_default && member.user.id) || draft.member_id;
    },
  }),
];

/** Records may say nothing of a friendship. Chats are then titled with the nicknames that this device knows. */
const addNicknames =
  (members: readonly MemberInput[]): Operation =>
  async transaction => {
    const unsaid = members.filter(({ friend_ship }) => friend_ship === undefined);
    if (unsaid.length === 0) return;
    const users = await transaction.read(codecOf(userSchema), unsaid.map(shownId));
    const nicknames = new Map(users.map(({ row }) => [row.id, row.nick_name]));
    for (const member of unsaid) member.friend_ship = { nickname: nicknames.get(shownId(member)) };
  };

const inGroup =
  (groupId: string) =>
  (member: MemberInput): MemberInput => ({ ...member, group_id: groupId });

/** The lists of chats ask for false. A whole record may leave out what isn't so, or have null there. */
function takeUnsaidForFalse(draft: Draft<typeof groupSchema>, group: GroupRecord) {
  for (const name of ['is_staff', 'is_hidden'] as const) {
    draft[name] ??= false;
    if (group[name] === null) group[name] = false;
  }
  // This device itself hides an open chat at which the person only looks, and a customer's chat that is finished.
  const isBack = isOpenChatGroup(group)
    ? isRoomMember(group)
    : isSupportFolderGroup(group) && group.status === GroupStatus.ACTIVE;
  if (isBack) draft.is_hidden = false;
}

/** The database operations that store groups and their members. */
export function storeGroups(groups: readonly GroupInput[], dropOutdated?: DropOutdated): Operation[] {
  const members = groups.flatMap(({ id, members }) => [...(members ?? [])].map(inGroup(id)));
  const records = groups.map(group => ({ ...group, members: group.members?.map(member => ({ ...member })) }));
  return [
    ...storeMembers(members, dropOutdated),
    addNicknames(records.flatMap(record => record.members ?? [])),
    upsert(groupSchema, records, {
      skip: ['display_name', 'search_origin_group'],
      derive(draft, group, stored) {
        const known = group.members?.length ? group.members : undefined;
        const title = (group.display_name || (known && getGroupNameDisplay(group as object))) as string | undefined;
        if (title) {
          draft.display_name = title;
          draft.search_origin_group = sanitizeText(title);
        }
        const faces = getPictureMembers((known ?? []) as MemberRecord[]);
        if (faces.length > 0) draft.avatar_members = faces;
        draft.updated_at = new Date();
        if (group.group_type) takeUnsaidForFalse(draft, group as GroupRecord);
        if (!stored) return;
        // The `members` column is written only when the row is created. Current members are in their own table.
        delete group.members;
        dropOutdated?.group(group, stored);
      },
    }),
  ];
}
