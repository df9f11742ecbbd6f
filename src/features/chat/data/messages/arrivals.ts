import type { MessageRecord } from '@/core/network/answers/messages';
import { database } from '@/core/storage/database/database';
import type { Operation } from '@/core/storage/database/operations';
import { latest } from '@/core/utils/generation';
import { hasLeft } from '../groups/leftChats';
import { isDeleted } from './deletedMessages';
import { storeDelivered } from './storeDelivered';
import { storeTaken } from './storeMessages';

/*
 * Message events come in bursts, after a reconnection or in a busy chat. Everything that arrives while a write is
 * queued joins that write. A burst then costs only a few writes and renders, and a single message isn't delayed.
 */

interface Batch {
  delivered: MessageRecord[];
  changed: MessageRecord[];
  /** The delivered messages that were stored. Those of unknown chats aren't. */
  stored: Set<MessageRecord>;
  /** False after a sign-out. Later messages need a new batch, since the database is emptied after this one. */
  isWanted: () => boolean;
  isWritten: Promise<boolean>;
}

/** Limits how long one write blocks the others. */
const LARGEST_BATCH = 500;

/** The batch whose write is queued but hasn't started. */
let waiting: Batch | undefined;

function lineUp(): Batch {
  const [delivered, changed, stored]: [MessageRecord[], MessageRecord[], Set<MessageRecord>] = [[], [], new Set()];
  const store: Operation = async (transaction, newId) => {
    if (waiting === batch) waiting = undefined;
    // New messages first: a change in the same batch may refer to one of them.
    await storeDelivered(delivered, { onStored: message => stored.add(message) })(transaction, newId);
    const wanted = changed.filter(({ group_id }) => !hasLeft(group_id));
    if (wanted.length > 0) for (const operation of storeTaken(wanted)) await operation(transaction, newId);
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

/** Stores a new message with its chat's marks. Resolves to false if it wasn't stored, as when its chat is unknown. */
export async function storeArrived(message: MessageRecord): Promise<boolean> {
  if (isDeleted(message)) return false;
  const { delivered, stored, isWritten } = openBatch();
  delivered.push(message);
  return (await isWritten) && stored.has(message);
}

/** Stores a changed message or a history line. */
export function storeChanged(message: MessageRecord): Promise<boolean> {
  const { changed, isWritten } = openBatch();
  changed.push(message);
  return isWritten;
}
