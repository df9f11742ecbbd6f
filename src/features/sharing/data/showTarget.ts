import { getCurrentScreen, navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { fetchGroupById } from '@/features/chat/data/groups/observeGroups';
import { fetchGroupMessage } from '@/features/chat/data/messages/fetchMessages';
import { navigateToChat } from '@/features/chat/data/opening/openChat';
import { isBeneathRoom } from '@/features/chat/data/opening/openGroup';

/**
 * Where the sheet leads after sending. A room in front turns to the target, a locked one after its PIN. Any other
 * screen stays as it is, unless the share came from outside a room (`otherApp`).
 */
export async function showTarget(groupId: string, otherApp = false): Promise<void> {
  await fetchGroupMessage(groupId, true);
  if (otherApp) return navigateToChat({ groupId, keepsPages: true });

  const group = await fetchGroupById(groupId).catch(() => undefined);
  const front = getCurrentScreen();
  if (front?.name !== ScreenConstant.CHAT || front.params?.groupId === groupId) return;
  if (!group || group.is_lock || isBeneathRoom(groupId)) return navigateToChat({ groupId, group });
  // All parameters are replaced: the others, such as the message to begin at, belong to the room that was shown.
  navigate(ScreenConstant.CHAT, { groupId, key: groupId });
}
