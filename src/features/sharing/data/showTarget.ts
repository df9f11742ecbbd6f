import { getCurrentScreen } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { fetchGroupMessage } from '@/features/chat/data/messages/fetchMessages';
import { navigateToChat } from '@/features/chat/data/opening/openChat';

/**
 * Where the sheet leads after sending. A room in front turns to the target, a locked one after its PIN. Any other
 * screen stays as it is, unless the share came from outside a room (`otherApp`).
 */
export async function showTarget(groupId: string, otherApp = false): Promise<void> {
  await fetchGroupMessage(groupId, true);
  const front = getCurrentScreen();
  const turns = front?.name === ScreenConstant.CHAT && front.params?.groupId !== groupId;
  if (otherApp || turns) await navigateToChat({ groupId }, true);
}
