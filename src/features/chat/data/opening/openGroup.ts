import { getCurrentScreen, routersRef, type OpenScreen } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';

/** The id of the chat on screen, or an empty string. */
export function getGroupIdFromStack(): string {
  const screen = getCurrentScreen();
  return screen?.name === ScreenConstant.CHAT ? String(screen.params?.groupId ?? '') : '';
}

export const groupIdOfRoom = ({ name, params }: OpenScreen) =>
  name === ScreenConstant.CHAT ? String(params?.groupId ?? '') : undefined;

/** Whether another chat's room has opened above this one, which stays while something is being written there. */
export function isBeneathRoom(groupId: string): boolean {
  const rooms = ((routersRef.current ?? []) as OpenScreen[]).map(groupIdOfRoom).filter(id => id !== undefined);
  return rooms.includes(groupId) && rooms.at(-1) !== groupId;
}
