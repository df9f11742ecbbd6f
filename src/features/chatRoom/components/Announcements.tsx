/*
 * Two effects over the room's loaded messages feed the screen reader, and nothing is drawn. An
 * arrival needs both the event, which leaves an id in `awaitedRef`, and the row with that id, in
 * either order. A failure is found by comparing the current states with the ids that were on their
 * way at the previous run.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import { announcer } from '@/core/platform/announcer';
import { EmitEventConstant } from '@/core/utils/emitter';
import { useEmitter } from '@/core/utils/hooks/useEmitter';
import { MessageState } from '@/features/chat/constants/messageTypes';
import { getLastMessageDisplay } from '@/features/chat/functions/messageTexts';
import { useChatMessage, useChatStatic } from '@/features/chat/hooks/useChatContext';
import { isOwnMessage } from '@/features/messages/functions/withheld';
import { getUserDisplayName } from '@/features/people/functions/userDisplayName';

/** Has a screen reader say what happens in the open room: a message has arrived, or one of the person's hasn't been sent. */
export function Announcements({ isLooking }: { isLooking: boolean }) {
  const { t } = useTranslation();
  const { groupId } = useChatStatic();
  const { messages } = useChatMessage();

  /** Their rows may be there sooner than the event, or later. */
  const awaitedRef = useRef(new Set<string>());
  // Adding to the ref draws nothing again, so this state makes the effect run when the row was
  // there before its event.
  const [newestId, setNewestId] = useState<string>();
  const noteArrival = ({ id, group_id }: { id: string; group_id: string }) => {
    if (!isLooking || group_id !== groupId) return;
    awaitedRef.current.add(id);
    setNewestId(id);
  };
  useEmitter(EmitEventConstant.NEW_MESSAGE, noteArrival);
  const sayNews = useEffectEvent(() => {
    for (const message of messages) {
      // `delete` is true just once per id, so later changes of the row stay silent. Own messages
      // leave the set unspoken.
      if (!awaitedRef.current.delete(message.id) || isOwnMessage(message)) continue;
      announcer.say(`${getUserDisplayName(message.creator)}: ${getLastMessageDisplay(message, t)}`);
    }
  });
  useEffect(() => sayNews(), [messages, newestId]);

  const sendingRef = useRef<readonly string[]>([]);
  const sayFailures = useEffectEvent(() => {
    const idsIn = (state: MessageState) => messages.flatMap(message => (message.state === state ? message.id : []));
    for (const id of idsIn(MessageState.STATE_FAILED)) {
      if (isLooking && sendingRef.current.includes(id)) announcer.say(t('label_message_failed'));
    }
    // Replaced after the loop, which needs the earlier ids. Messages that had already failed when
    // the room opened are therefore not announced.
    sendingRef.current = [...idsIn(MessageState.STATE_SENDING), ...idsIn(MessageState.STATE_RESENDING)];
  });
  useEffect(() => sayFailures(), [messages]);
  return null;
}
