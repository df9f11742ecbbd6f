/*
 * Combines the chat route's params with a handle in the chat context into one visibility flag and
 * the space to reserve while it is set.
 */
import { useImperativeHandle, useState } from 'react';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { useChatStatic } from '@/features/chat/hooks/useChatContext';
import { FLOATING_SPACE, SPACE_WITH_CLOSE } from '../components/list/floatingButton';

/** Whether the button is shown that leads back to where the person was before a jump, and the space that it takes. */
export function useReturnButton() {
  const { previousReadingButtonRef } = useChatStatic();
  const { focusMessage, focusMessageFromOutside, jumpId } = useRouteParams(ScreenConstant.CHAT);
  const [isShown, setIsShown] = useState(false);
  const jump = focusMessage && focusMessageFromOutside && [focusMessage, focusMessageFromOutside, jumpId].join();
  const [lastJump, setLastJump] = useState<typeof jump>();
  // Compared during render, so a new jump shows the button without a frame lacking it. The stored
  // key keeps a hidden button hidden until the jump differs, and `jumpId` tells two jumps to the
  // same message apart.
  if (lastJump !== jump) {
    setLastJump(jump);
    if (jump) setIsShown(true);
  }
  const hide = () => setIsShown(false);
  useImperativeHandle(previousReadingButtonRef, () => ({ show: () => setIsShown(true), hide }));
  const space = focusMessageFromOutside ? SPACE_WITH_CLOSE : FLOATING_SPACE;
  return { isShown, hide, space: isShown ? space : 0 };
}
