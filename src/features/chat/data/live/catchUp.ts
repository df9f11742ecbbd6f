import { checkSocketConnected, onSocket } from '@/core/network/socket/connection';
import { SocketKey } from '@/core/network/socket/eventNames';
import { globalVariable } from '@/core/utils/globalVariable';
import { fetchGroupList, fetchGroupMessage } from '../groups/fetchGroups';

/** What was said while nobody could tell this device: it is in the list of chats, and in the room that is open. */
async function catchUp() {
  const { groupActive } = globalVariable;
  await Promise.all([fetchGroupList(), fetchGroupMessage(groupActive)]);
}

/** To be called when the device has registered: it catches up now and after each new registration. */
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
