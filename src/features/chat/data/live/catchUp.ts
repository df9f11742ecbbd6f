import { checkSocketConnected, onSocket } from '@/core/network/socket/connection';
import { SocketKey } from '@/core/network/socket/eventNames';
import { globalVariable } from '@/core/utils/globalVariable';
import { fetchGroupList } from '../groups/fetchGroups';
import { fetchGroupMessage } from '../messages/fetchMessages';

/** Fetches what was missed while disconnected: the chat list and the open room's messages. */
async function catchUp() {
  const { groupActive } = globalVariable;
  await Promise.all([fetchGroupList(), fetchGroupMessage(groupActive)]);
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
