import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { goBack } from '@/core/navigation/navigation';
import { navigateToChat, type ChatParams } from '@/features/chat/data/opening/openChat';
import { useChatGroup } from '@/features/chat/hooks/useChatContext';

/**
 * A link or a push can open a room before its chat is known. If the chat then arrives locked, this closes the room and
 * asks for the PIN. Returns whether the room must stay hidden.
 */
export function useLateLock({ groupId, isLockUnknown }: ChatParams): boolean {
  const { group } = useChatGroup();
  const isFocused = useIsFocused();
  const needsPin = !!isLockUnknown && !!group?.is_lock;
  useEffect(() => {
    if (!needsPin || !isFocused) return;
    goBack();
    void navigateToChat({ groupId, group: { is_lock: true } });
  }, [needsPin, isFocused, groupId]);
  return needsPin;
}
