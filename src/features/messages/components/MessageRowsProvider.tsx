import type { ReactNode } from 'react';
import { flag, record, tryDecode } from '@/core/network/shapes';
import { useLiveQuery } from '@/core/storage/database/useLiveQuery';
import { isMe } from '@/core/storage/signInKeys';
import { GroupType } from '@/features/chat/constants/groupTypes';
import { observeMembers, type GroupMember } from '@/features/chat/data/members/observePeople';
import { isCurrentFolderDeleted, isCurrentFolderExpired } from '@/features/chat/functions/folderRules';
import { isMemberOwner } from '@/features/chat/functions/memberRoles';
import { useAfterInteractions } from '@/features/chat/hooks/useAfterInteractions';
import { useChatGroup, useChatStatic } from '@/features/chat/hooks/useChatContext';
import { RoomMembersContext, RoomTraitsContext, type RoomTraits } from '../hooks/useRoomTraits';

const Settings = record({}, { translate_setting: record({}, { apply_translate_sent_message: flag }) });

const NOBODY: readonly GroupMember[] = [];

/** A component of its own, so that the context's value is new only when one of these plain values changes. */
function TraitsProvider(props: RoomTraits & { children: ReactNode }) {
  const { groupType, isMemo, parentId, isStaff, isOwner, isClosed, isFolderDeleted, translatesSent } = props;
  const traits = { groupType, isMemo, parentId, isStaff, isOwner, isClosed, isFolderDeleted, translatesSent };
  return <RoomTraitsContext value={traits}>{props.children}</RoomTraitsContext>;
}

/** Goes around a list of messages, inside a `ChatProvider`. It observes once what all the rows need. */
export function MessageRowsProvider({ children }: { children: ReactNode }) {
  const { groupId } = useChatStatic();
  const { group, groupFolder, groupType, isStaff } = useChatGroup();
  const isReady = useAfterInteractions();
  // Not `useMembers`, which would hide the loading overlay each time somebody reads a message.
  const members = useLiveQuery(isReady ? { key: groupId, observe: () => observeMembers(groupId) } : undefined);
  const isFolderDeleted = isCurrentFolderDeleted(group);
  return (
    <TraitsProvider
      groupType={groupType}
      isMemo={groupType === GroupType.MYSELF_FOLDER}
      parentId={group?.parent_id ?? undefined}
      isStaff={!!isStaff}
      isOwner={!!members?.some(({ role, user }) => isMemberOwner(role) && isMe(user?.original_id))}
      isClosed={isFolderDeleted || isCurrentFolderExpired(groupFolder)}
      isFolderDeleted={isFolderDeleted}
      translatesSent={!!tryDecode(Settings, group?.settings)?.translate_setting?.apply_translate_sent_message}
    >
      <RoomMembersContext value={members ?? NOBODY}>{children}</RoomMembersContext>
    </TraitsProvider>
  );
}
