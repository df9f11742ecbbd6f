import { eq } from 'drizzle-orm';
import { ResponseCode } from '@/core/network/envelope';
import { brokenFailure, RequestFailure } from '@/core/network/failure';
import { database } from '@/core/storage/database/database';
import { groupSchema } from '@/core/storage/tables/groups';
import { isOpenChatGroup, isPersonGroup } from '../../functions/groupKind';
import { fetchGroupDetail } from '../groups/fetchGroups';
import { pullMessages } from '../messages/fetchMessages';
import { settleAttempts } from './attempts';

/** The code with which the server refused a request, or 0 for any other failure. */
export const codeOf = (error: unknown) =>
  (error instanceof RequestFailure && error.reason === 'refused' && error.code) || 0;

/** A chat between two people doesn't exist before its first message, and the protocol has no one code to say so. */
const NO_CHAT_YET = new Set<number>([ResponseCode.BAD_REQUEST, ResponseCode.FORBIDDEN]);

/** Fetches the chat's new messages, which settles the attempts that reached the server. Rejects if it can't. */
export async function lookForCopies(groupId: string): Promise<void> {
  const [group] = await database.query(groupSchema, eq(groupSchema.id, groupId)).fetch();
  try {
    await pullMessages(groupId);
  } catch (error) {
    if (codeOf(error) === ResponseCode.NOT_FOUND || (!group && NO_CHAT_YET.has(codeOf(error)))) return;
    throw error;
  }
  // In an open chat the copy may stand under a profile that this device doesn't know as the person's own yet.
  const mayHaveProfiles = group ? isOpenChatGroup(group) : !isPersonGroup(groupId);
  if (mayHaveProfiles && !(await fetchGroupDetail(groupId))) throw brokenFailure('unanswered');
  await database.write(settleAttempts([groupId]));
}
