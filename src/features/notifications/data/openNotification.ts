import { getCurrentScreen, push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { PushData } from '@/core/network/answers/notifications';
import { tryDecode } from '@/core/network/shapes';
import { checkSocketConnected } from '@/core/network/socket/connection';
import type { NotificationData } from '@/core/store/mainSlice';
import { showDevelopingAlert, untilAnswered } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { passTapGuard } from '@/core/utils/globalVariable';
import { isDiffers } from '@/core/utils/objects';
import { wait } from '@/core/utils/timing';
import { fetchGroupMessage } from '@/features/chat/data/messages/fetchMessages';
import { navigateToChat, type ChatParams } from '@/features/chat/data/opening/openChat';
import { findDestination, isStillToCome, type NotificationDestination } from '../functions/destination';
import { isUnreadSummary } from './badge';

/** Offline, the socket never settles. After this many milliseconds the chat opens with what is stored. */
const LONGEST_SOCKET_WAIT = 3000;
const CHAT_DELAY = 200;

/** The screen that a notification leads to. Shows an alert if the app has none for its type, so call it on a tap. */
export function getDestinationScreen(tapped: NotificationData) {
  // The system hands over a tapped push as it came.
  const data = tryDecode(PushData, tapped) ?? {};
  if (isStillToCome(data)) showDevelopingAlert();
  return findDestination(data);
}

const groupIdOf = ({ screenName, screenData }: NotificationDestination) =>
  screenName === ScreenConstant.CHAT ? (screenData as ChatParams).groupId : undefined;

/** A chat is never pushed directly: `navigateToChat` asks for the PIN of a locked one. */
export async function openDestination(destination: NotificationDestination): Promise<void> {
  if (!(await untilAnswered())) return;
  const groupId = groupIdOf(destination);
  if (groupId) await navigateToChat({ groupId });
  else push(destination.screenName, destination.screenData);
}

/** Whether the destination is a chat. Its new messages are then fetched first, if the connection allows. */
async function checkGotoChat(destination: NotificationDestination): Promise<boolean> {
  const groupId = groupIdOf(destination);
  if (groupId && (await checkSocketConnected(LONGEST_SOCKET_WAIT))) void fetchGroupMessage(groupId);
  return !!groupId;
}

/** Opens what a notification is about, unless the person is there already or must update the app first. */
export async function onOpenFromNotification(data: NotificationData): Promise<void> {
  if (!passTapGuard('disableNotificationClick')) return;
  const current = getCurrentScreen();
  // A notice without data, such as that of a finished download, only brings the app to the front.
  if (current?.name === ScreenConstant.SYSTEM_REQUIRED_UPDATE || Object.keys(data).length === 0) return;
  if (isUnreadSummary(data)) return push(ScreenConstant.NOTIFICATIONS_SCREEN);

  const destination = getDestinationScreen(data);
  if (!destination) return;
  if (current?.name === destination.screenName && !isDiffers(current.params ?? {}, { ...destination.screenData }))
    return;

  const isWanted = latest();
  await wait((await checkGotoChat(destination)) ? CHAT_DELAY : 0);
  if (isWanted()) await openDestination(destination);
}
