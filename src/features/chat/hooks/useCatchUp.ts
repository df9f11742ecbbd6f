import { useEffect, useRef } from 'react';
import { useIsLooking } from '@/core/ui/useIsInFront';
import { fetchGroupMessage } from '../data/messages/fetchMessages';

/** After a break in the connection only the chat that is looked at catches up. Any other does when the person is back. */
export function useCatchUp(groupId: string) {
  const isLooking = useIsLooking();
  const wasAway = useRef(false);
  useEffect(() => {
    if (isLooking && wasAway.current) void fetchGroupMessage(groupId);
    wasAway.current = !isLooking;
  }, [groupId, isLooking]);
}
