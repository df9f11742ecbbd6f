import { useEffect, useState } from 'react';
import { keyboard } from '@/core/platform/keyboard';
import { myEmitter } from '@/core/utils/emitter';
import { useEmitter } from '@/core/utils/hooks/useEmitter';
import type { ChatMessage } from '@/features/chat/data/members/observePeople';

/** Milliseconds for the input to come back. */
const REPEAT_DELAY = 200;

/** Whether the room is searching. The input is gone then, so an edit or a reply ends the search and is repeated. */
export function useSearchMode(groupId: string) {
  const [isSearching, setIsSearching] = useState(false);
  const [kept, setKept] = useState<{ repeat: () => void }>();
  // Counted from the render that brings the input back, which may come late on a busy device.
  useEffect(() => {
    if (!kept) return undefined;
    const timer = setTimeout(kept.repeat, REPEAT_DELAY);
    return () => clearTimeout(timer);
  }, [kept]);

  const stopAndRepeat = (message: ChatMessage, repeat: () => void) => {
    if (!isSearching || message.group_id !== groupId) return;
    setIsSearching(false);
    setKept({ repeat });
  };
  useEmitter('EDIT_MESSAGE', edit => stopAndRepeat(edit.message, () => myEmitter.emit('EDIT_MESSAGE', edit)));
  useEmitter('REPLY_MESSAGE', reply => stopAndRepeat(reply.message, () => myEmitter.emit('REPLY_MESSAGE', reply)));

  return {
    isSearching,
    onPressSearch: () => setIsSearching(true),
    handleStopSearch() {
      setIsSearching(false);
      keyboard.dismiss();
    },
  };
}
