import { getCurrentScreen, push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { PushData } from '@/core/network/answers/notifications';
import { tryDecode } from '@/core/network/shapes';
import type { NotificationData } from '@/core/store/mainSlice';
import { showDevelopingAlert } from '@/core/utils/feedback';
import { passTapGuard } from '@/core/utils/globalVariable';
import { isDiffers } from '@/core/utils/objects';
import { navigateToChat, type ChatParams } from '@/features/chat/data/opening/openChat';
import { findDestination, isStillToCome } from '../functions/destination';

/** The screen that a notification leads to. If the app has none for its type yet, the person is told so. */
export function getDestinationScreen(tapped: NotificationData) {
  // The system hands over a tapped push as it came.
  const data = tryDecode(PushData, tapped) ?? {};
  if (isStillToCome(data)) showDevelopingAlert();
  return findDestination(data);
}

/** Opens what a notification is about, unless the person is there already or must update the app first. */
export async function onOpenFromNotification(data: NotificationData): Promise<void> {
  if (!passTapGuard('disableNotificationClick')) return;
  const current = getCurrentScreen();
  if (current?.name === ScreenConstant.SYSTEM_REQUIRED_UPDATE) return;

  const destination = getDestinationScreen(data);
  if (!destination) return;
  const { screenName, screenData } = destination;
  if (current?.name === screenName && !isDiffers(current.params ?? {}, { ...screenData })) return;
  if (screenName === ScreenConstant.CHAT) await navigateToChat({ groupId: (screenData as ChatParams).groupId });
  else push(screenName, screenData);
}
