import { getCurrentScreen, push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { NotificationData } from '@/core/store/mainSlice';
import { passTapGuard } from '@/core/utils/globalVariable';
import { isDiffers } from '@/core/utils/objects';
import { navigateToChat } from '@/features/chat/data/opening/openChat';
import { getDestinationScreen } from '../functions/destination';

/** Opens what a notification is about, unless the person is there already or must update the app first. */
export async function onOpenFromNotification(data: NotificationData): Promise<void> {
  if (!passTapGuard('disableNotificationClick')) return;
  const current = getCurrentScreen();
  if (current?.name === ScreenConstant.SYSTEM_REQUIRED_UPDATE) return;

  const destination = getDestinationScreen(data);
  if (!destination) return;
  const { screenName, screenData } = destination;
  if (current?.name === screenName && !isDiffers(current.params ?? {}, screenData)) return;
  if (screenName === ScreenConstant.CHAT) await navigateToChat({ groupId: String(screenData.groupId) });
  else push(screenName, screenData);
}
