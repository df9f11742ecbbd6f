let counter = 0;

/** A logical timestamp for ordering requests and events on this device. A counter, so clock changes can't affect it. */
export const nextMoment = () => ++counter;

/**
 * Keeps a slow response from overwriting newer data, record by record. Responses are ordered by when this device sent
 * the request. The server's timestamps can't do that: they need not change with everything that a record holds.
 *
 *     const order = new AnswerOrder();
 *     const askedAt = order.ask();
 *     const task = await fetchTask(id);
 *     if (order.accept(id, askedAt)) await saveTask(task);
 *
 * The server may handle overlapping requests in either order. So after a list of changes, move the mark only if every
 * record was accepted and `isLast(askedAt)` is true. Otherwise the next pull must bring the same changes again.
 */
export class AnswerOrder {
  private readonly newest = new Map<string, number>();
  private lastAskedAt = 0;
  private clearedAt = 0;

  /** Call it just before every request for these records. */
  ask(): number {
    return (this.lastAskedAt = nextMoment());
  }

  /** Whether no request was sent after this one. */
  isLast(askedAt: number): boolean {
    return askedAt === this.lastAskedAt;
  }

  /** False if the record was stored from a later request, or has changed here, since `askedAt`. */
  accept(id: string, askedAt: number): boolean {
    if (this.isOutdated(id, askedAt)) return false;
    this.newest.set(id, askedAt);
    return true;
  }

  /** The same question about one part of a response that holds more: it moves no mark. */
  isOutdated(id: string, askedAt: number): boolean {
    return askedAt < (this.newest.get(id) ?? this.clearedAt);
  }

  /** Call it when a socket event or the person changes the record. Responses still in flight are then not accepted. */
  noteChange(id: string) {
    this.newest.set(id, nextMoment());
  }

  /** Forgets the records. Responses still in flight are accepted for none of them. */
  clear() {
    this.newest.clear();
    this.clearedAt = nextMoment();
  }
}
