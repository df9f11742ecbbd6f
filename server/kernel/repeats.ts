import type { Call } from './calls';

/** Milliseconds in which a broken request comes again. */
const KEPT = 60_000;

interface Done {
  answer: unknown;
  at: number;
}

/**
 * When a connection breaks before the answer, a browser sends the request again by itself. What a request has written is
 * written once, and the second one gets the first one's answer.
 */
export class Repeats {
  private readonly done = new Map<string, Done>();

  once(call: Call, work: () => unknown): unknown {
    if (!call.me || !call.requestId) return work();
    for (const [name, { at }] of this.done) {
      if (at > Date.now() - KEPT) break;
      this.done.delete(name);
    }
    const name = [call.me, call.path, call.requestId].join(' ');
    const known = this.done.get(name);
    if (known) return known.answer;

    const before = call.db.changes();
    const answer = work();
    // A request that only reads may well be answered anew.
    if (call.db.changes() > before) this.done.set(name, { answer, at: Date.now() });
    return answer;
  }
}
