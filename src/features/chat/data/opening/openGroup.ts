import { getCurrentScreen } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';

/** The id of the chat on screen, or an empty string. */
export function getGroupIdFromStack(): string {
  const screen = getCurrentScreen();
  return screen?.name === ScreenConstant.CHAT ? String(screen.params?.groupId ?? '') : '';
}
