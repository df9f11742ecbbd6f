import { sha256 } from './accounts';
import type { Call } from './calls';
import { asJson } from './database';
import type { Body } from './reading';
import { Refusal } from './refusal';

/** Milliseconds in which a broken request comes again. */
const KEPT = 60_000;
/** Anybody can add to them, even without a sign-in. */
const MOST = 500;

interface Known {
  answer: Promise<unknown>;
  at: number;
}

/**
 * When a connection breaks before the answer, a browser sends the request again by itself. What a request has written is
 * written once, and the second one gets the first one's answer.
 */
export class Repeats {
  private readonly known = new Map<string, Known>();

  once(call: Call, body: Body, work: () => Promise<unknown>): Promise<unknown> {
    if (!call.requestId) return work();
    for (const [name, { at }] of this.known) {
      if (at > Date.now() - KEPT && this.known.size < MOST) break;
      this.known.delete(name);
    }
    // Before a sign-in nothing but the request itself says who is calling.
    const name = sha256(asJson([call.token, call.path, call.requestId, body]));
    const known = this.known.get(name);
    if (known) return known.answer;

    const done = () => call.db.changes() + call.codes.sent;
    const before = done();
    const answer = work();
    this.known.set(name, { answer, at: Date.now() });
    const forget = () => void this.known.delete(name);
    // What has only read may well be done anew. Not so the steps to a sign-in, since a password's proof is good once. Nor
    // what is refused: it may count as a wrong try.
    if (call.me)
      answer.then(
        () => done() > before || forget(),
        (error: unknown) => error instanceof Refusal || forget(),
      );
    return answer;
  }
}
