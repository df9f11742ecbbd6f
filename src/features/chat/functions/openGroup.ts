import { getCurrentScreen } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';

/** The chat that is on screen, or an empty text. */
export function getGroupIdFromStack(): string {
  const screen = getCurrentScreen();
  return screen?.name === ScreenConstant.CHAT ? String(screen.params?.groupId ?? '') : '';
}
