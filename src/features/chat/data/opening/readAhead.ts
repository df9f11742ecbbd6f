import { EMPTY } from 'rxjs/internal/observable/empty';
import { distinctUntilChanged } from 'rxjs/internal/operators/distinctUntilChanged';
import { map } from 'rxjs/internal/operators/map';
import { switchMap } from 'rxjs/internal/operators/switchMap';
import { getInt } from '@/core/utils/values';
import { withCreators } from '../members/observePeople';
import { PAGE, queryMessageWindow } from '../messages/messageWindow';
import { getChatStore2 } from '../store/databaseChatStore';

/** In milliseconds. By then the room observes them itself. */
const HOLDING_TIME = 2000;

/** The chat, and with it the message whose bar would push the others down if it came later. */
function observePinned(groupId: string) {
  const { getGroup, getMessage } = getChatStore2();
  return getGroup(groupId).pipe(
    map(([group]) => getInt(group?.pinned_message_id)),
    distinctUntilChanged(),
    switchMap(number => (number ? withCreators(getMessage(groupId, number).observe()) : EMPTY)),
  );
}

/** Observes what a room shows first, so that the room is complete from its first render on. */
export function readAhead(groupId: string) {
  // The room reports a failure.
  const untold = { error() {} };
  const reading = observePinned(groupId).subscribe(untold);
  reading.add(withCreators(queryMessageWindow({ groupId }, PAGE).observe()).subscribe(untold));
  setTimeout(() => reading.unsubscribe(), HOLDING_TIME);
}
