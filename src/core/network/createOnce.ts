import { forgetAttempt, getAttempt, keepAttempt } from '@/core/storage/keptAttempts';
import { latest } from '@/core/utils/generation';
import { isDeepEqual } from '@/core/utils/values';
import { isRefusal, RequestFailure } from './failure';

type RecordId = string | number;

interface Creation<Answer> {
  /** What is created, and where. Equal texts mean equal things. */
  what: string;
  /** The name of the draft that it is written in. Until the app ends, it is one thing, however often it is reworded. */
  keptAs?: string;
  /** Who is in it, if that isn't part of `what`. After a restart, it is the same thing only with the same members. */
  members?: readonly string[] | null;
  /** The ids of the things of this kind that exist already, as far as this device knows. */
  readKnown: () => readonly RecordId[] | Promise<readonly RecordId[]>;
  /** If it resolves to an empty answer, it is unknown whether the server has created anything. */
  create: () => Promise<Answer>;
  /**
   * Asks the server for an equal thing of the person's that is new, and resolves to what `create` would have. What was
   * written in a draft may have been reworded since, so `isNew` has to be given the thing's own `what`.
   */
  find: (isNew: (thing: { id: RecordId }, itsWhat?: string) => boolean) => Promise<Answer | undefined>;
  /** Brings what an earlier try has created up to date: the form may have been changed since. */
  update?: (created: NonNullable<Answer>) => Promise<Answer>;
}

interface Attempt {
  /** Each `what` that the server may have. */
  sent: readonly string[];
  known: readonly RecordId[];
  members?: readonly string[] | null;
}

/**
 * For a form's "Save": after a lost response the person can press it again, and still gets only one of what they wrote.
 * Before a request is repeated, the server is asked whether the first one got through. If it can't be asked, nothing is
 * sent. Block the form meanwhile: equal things must be created one at a time.
 */
export async function createOnce<Answer>(creation: Creation<Answer>) {
  const { what, keptAs, members, readKnown, create, find, update } = creation;
  const name = keptAs ?? what;
  const isWanted = latest();
  /** The `what` of the thing that `find` resolves to. */
  let found = what;
  const findSent = (sent: readonly string[], known: readonly RecordId[]) =>
    find(({ id }, itsWhat = what) => {
      found = itsWhat;
      return !known.includes(id) && sent.includes(itsWhat);
    });
  const getEarlier = () =>
    getAttempt<Attempt>(name, before => before.sent.includes(what) && isDeepEqual(before.members, members));
  // A draft's attempt ends with the draft: it may go to several groups, and its form may fail after this.
  const forget = () => void (keptAs ?? forgetAttempt(name));

  async function send(known: readonly RecordId[]) {
    // After a sign-out, it would be created as the next user's.
    if (!isWanted()) throw new RequestFailure('cancelled');
    const others = getEarlier();
    const sent = new Set(others?.sent).add(what);
    const knownToAll = new Set([...(others?.known ?? []), ...known]);
    keepAttempt(name, { sent: [...sent], known: [...knownToAll], members } satisfies Attempt, !keptAs);
    try {
      return await create();
    } catch (error) {
      const isRefused = isRefusal(error);
      if (isRefused) forget();
      const copy = !isRefused && isWanted() && (await findSent([what], known).catch(() => undefined));
      if (copy) return copy;
      throw error;
    }
  }

  async function sendAgain({ sent, known }: Attempt) {
    const copy = await findSent([what, ...sent], known);
    if (!copy) return send(sent.includes(what) ? known : await readKnown());
    try {
      return update ? await update(copy) : copy;
    } catch (error) {
      // Others may use it by now, so that it can't be changed any more. If it says the same, it needn't be.
      if (isRefusal(error) && found === what) return copy;
      throw error;
    }
  }

  const earlier = getEarlier();
  const created = await (earlier ? sendAgain(earlier) : send(await readKnown()));
  if (created) forget();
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
