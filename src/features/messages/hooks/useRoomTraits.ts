import { createContext, use } from 'react';
import type { GroupMember } from '@/features/chat/data/members/observePeople';

/**
 * What the rows of a room need to know of it. The group's record changes with every message, these hardly ever, so
 * rows that read only them aren't rendered again. `MessageRowsProvider` provides both contexts.
 */
export interface RoomTraits {
  groupType?: string | null;
  isMemo?: boolean;
  parentId?: string;
  isStaff?: boolean;
  /** The person owns the room, and so may read hidden messages. */
  isOwner?: boolean;
  /** The room's folder has expired or is deleted: rows ignore taps and long presses. */
  isClosed?: boolean;
  isFolderDeleted?: boolean;
  /** The person's own messages show their translations too. */
  translatesSent?: boolean;
}

export const RoomTraitsContext = createContext<RoomTraits>({});
export const RoomMembersContext = createContext<readonly GroupMember[]>([]);

export const useRoomTraits = () => use(RoomTraitsContext);
export const useRoomMembers = () => use(RoomMembersContext);
