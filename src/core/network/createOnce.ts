import { forgetAttempt, getAttempt, keepAttempt } from '@/core/storage/keptAttempts';
import { latest } from '@/core/utils/generation';
import { isRefusal, RequestFailure } from './failure';

type RecordId = string | number;

interface Creation<Answer> {
  /** What is created, and where. Equal texts mean equal things. */
  what: string;
  /** The ids of the things of this kind that exist already, as far as this device knows. */
  readKnown: () => readonly RecordId[] | Promise<readonly RecordId[]>;
  /** If it resolves to an empty answer, it is unknown whether the server has created anything. */
  create: () => Promise<Answer>;
  /** Asks the server for an equal thing of the person's that is new, and resolves to what `create` would have. */
  find: (isNew: (thing: { id: RecordId }) => boolean) => Promise<Answer | undefined>;
}

/**
 * For a form's "Save": after a lost response the person can press it again, and still gets only one of what they wrote.
 * Before a request is repeated, the server is asked whether the first one got through. If it can't be asked, nothing is
 * sent. Block the form meanwhile: equal things must be created one at a time.
 */
export async function createOnce<Answer>({ what, readKnown, create, find }: Creation<Answer>) {
  const isWanted = latest();
  const knownBefore = getAttempt<readonly RecordId[]>(what);
  const known = knownBefore ?? (await readKnown());
  const findCopy = () => find(({ id }) => !known.includes(id));

  const send = async () => {
    // After a sign-out, it would be created as the next user's.
    if (!isWanted()) throw new RequestFailure('cancelled');
    keepAttempt(what, known);
    try {
      return await create();
    } catch (error) {
      const isRefused = isRefusal(error);
      if (isRefused) forgetAttempt(what);
      const copy = !isRefused && isWanted() && (await findCopy().catch(() => undefined));
      if (copy) return copy;
      throw error;
    }
  };

  const created = (knownBefore && (await findCopy())) || (await send());
  if (created) forgetAttempt(what);
  return created;
}

interface Change<Answer> {
  /** What is changed, and into what. */
  what: string;
  send: () => Promise<Answer>;
  /** Asks the server whether the change is in force. If so, it resolves to what `send` would have. */
  find: () => Promise<Answer | undefined>;
}

/**
 * The same for a change that the server would refuse the second time, or take back. It counts as failed only if it isn't
 * in force. Let `send` resolve to something, since an empty answer leaves the outcome unknown.
 */
export async function changeOnce<Answer>({ what, send, find }: Change<Answer>) {
  const isWanted = latest();
  try {
    return await createOnce({ what, readKnown: () => [], create: send, find });
  } catch (error) {
    // A browser sends a broken request again by itself. Then the refusal is that of the second one.
    const found = isRefusal(error) && isWanted() && (await find().catch(() => undefined));
    if (found) return found;
    throw error;
  }
}
