import { useLiveQuery } from '@/core/storage/database/useLiveQuery';
import { observeMembers, type GroupMember } from '@/features/chat/data/members/observePeople';

const NOBODY: readonly GroupMember[] = [];

/**
 * The room's members, from the observation that its rows share. Unlike `useMembers` it doesn't wait for idle time, and
 * doesn't hide the loading overlay whenever somebody reads a message.
 */
export const useSharedMembers = (groupId: string) =>
  useLiveQuery({ key: groupId, observe: () => observeMembers(groupId) }) ?? NOBODY;
