import { isRefusal, RequestFailure } from '@/core/network/failure';
import { checkSocketConnected, isSocketConnected, onSocket } from '@/core/network/socket/connection';
import { SocketKey } from '@/core/network/socket/eventNames';
import { latest } from '@/core/utils/generation';
import { globalVariable } from '@/core/utils/globalVariable';
import { wait } from '@/core/utils/timing';
import { pullGroupList } from '../groups/fetchGroups';
import { pullMessages } from '../messages/fetchMessages';
import { logFailure } from '../pulls';

/** The pauses before a failed pull is repeated, in milliseconds. */
const PAUSES = [2000, 10_000, 60_000];

const mayWorkNextTime = (error: unknown) =>
  error instanceof RequestFailure && error.reason !== 'cancelled' && !isRefusal(error);

/**
 * Fetches what was missed while disconnected: the chat list and the open room's messages. On a bad line a pull can fail
 * while the socket stays connected. Nothing else would then bring what was missed, so it is repeated.
 */
async function catchUp() {
  const isNewest = latest('catching up');
  for (const pause of [...PAUSES, undefined]) {
    const { groupActive } = globalVariable;
    const pulls = await Promise.allSettled([pullGroupList(), groupActive ? pullMessages(groupActive) : undefined]);
    const failures = pulls.flatMap(pull => (pull.status === 'rejected' ? [pull.reason as unknown] : []));
    for (const failure of failures) logFailure('what was missed', failure);
    if (pause === undefined || !failures.some(mayWorkNextTime)) return;
    await wait(pause);
    if (!isNewest() || !isSocketConnected()) return;
  }
}

/** Call it once the socket has registered. Catches up now and after every reconnection. */
export function keepUp() {
  void catchUp();
  let isWaiting = false;
  onSocket(SocketKey.CONNECT, async () => {
    if (isWaiting) return;
    isWaiting = true;
    const isRegistered = await checkSocketConnected();
    isWaiting = false;
    if (isRegistered) await catchUp();
  });
}
