import { useImperativeHandle, useState } from 'react';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { useChatStatic } from '@/features/chat/hooks/useChatContext';

/** Whether the button is shown that leads back to where the person was before a jump. */
export function useReturnButton() {
  const { previousReadingButtonRef } = useChatStatic();
  const { focusMessage, focusMessageFromOutside, jumpId } = useRouteParams(ScreenConstant.CHAT);
  const [isShown, setIsShown] = useState(false);
  const jump = focusMessage && focusMessageFromOutside && [focusMessage, focusMessageFromOutside, jumpId].join();
  const [lastJump, setLastJump] = useState<typeof jump>();
  if (lastJump !== jump) {
    setLastJump(jump);
    if (jump) setIsShown(true);
  }
  const hide = () => setIsShown(false);
  useImperativeHandle(previousReadingButtonRef, () => ({ show: () => setIsShown(true), hide }));
  return { isShown, hide };
}
