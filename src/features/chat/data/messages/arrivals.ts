import type { MessageRecord } from '@/core/network/answers/messages';
import { database } from '@/core/storage/database/database';
import type { Operation } from '@/core/storage/database/operations';
import { latest } from '@/core/utils/generation';
import { noteEarlyMessage } from '../groups/groupAnswers';
import { storeDelivered } from '../sending/storeDelivered';
import { storeTaken } from './storeMessages';

/*
 * What the server says of messages comes in bursts: after a break in the connection, or when many write at once. All that
 * arrives while a write waits for its turn goes into that write. So a burst costs a few of them, and the open room draws it
 * in a few steps, while a single message waits for nothing.
 */

interface Batch {
  delivered: MessageRecord[];
  changed: MessageRecord[];
  /** Those delivered whose chat is known here. */
  stored: Set<MessageRecord>;
  /** False once somebody has signed out: that empties the database behind this write. */
  isWanted: () => boolean;
  isWritten: Promise<boolean>;
}

/** As much as one write should hold up others. */
const LARGEST_BATCH = 500;

/** The batch that waits for its turn. */
let waiting: Batch | undefined;

function lineUp(): Batch {
  const [delivered, changed, stored]: [MessageRecord[], MessageRecord[], Set<MessageRecord>] = [[], [], new Set()];
  const store: Operation = async (transaction, newId) => {
    if (waiting === batch) waiting = undefined;
    // A change may follow its message closely, never the other way round.
    await storeDelivered(delivered, { onStored: message => stored.add(message) })(transaction, newId);
    for (const message of delivered) if (!stored.has(message)) noteEarlyMessage(message);
    if (changed.length > 0) for (const operation of storeTaken(changed)) await operation(transaction, newId);
  };
  const isWritten = database.write(store).then(
    () => true,
    (error: unknown) => {
      console.warn('CheckChat: messages that arrived were not stored', error);
      return false;
    },
  );
  const batch = { delivered, changed, stored, isWanted: latest(), isWritten };
  return batch;
}

function openBatch(): Batch {
  const hasRoom = waiting && waiting.delivered.length + waiting.changed.length < LARGEST_BATCH;
  if (!hasRoom || !waiting?.isWanted()) waiting = lineUp();
  return waiting;
}

/** Stores a message that was just delivered, with all that it changes. False when its chat isn't known here. */
export async function storeArrived(message: MessageRecord): Promise<boolean> {
  const { delivered, stored, isWritten } = openBatch();
  delivered.push(message);
  return (await isWritten) && stored.has(message);
}

/** Stores a message that has changed, or a line that tells of a change. */
export function storeChanged(message: MessageRecord): Promise<boolean> {
  const { changed, isWritten } = openBatch();
  changed.push(message);
  return isWritten;
}
