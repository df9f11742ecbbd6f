import { withCreators } from '../members/observePeople';
import { PAGE, queryMessageWindow } from '../messages/messageWindow';
import { getChatStore2 } from '../store/databaseChatStore';

/** In milliseconds. By then the room observes them itself. */
const HOLDING_TIME = 2000;

/** Observes what a room shows first, so that the room is complete from its first render on. */
export function readAhead(groupId: string) {
  // The room reports a failure.
  const untold = { error() {} };
  const reading = getChatStore2().getGroup(groupId).subscribe(untold);
  reading.add(withCreators(queryMessageWindow({ groupId }, PAGE).observe()).subscribe(untold));
  setTimeout(() => reading.unsubscribe(), HOLDING_TIME);
}
