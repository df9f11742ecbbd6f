import { ReplaySubject } from 'rxjs/internal/ReplaySubject';
import { Subject } from 'rxjs/internal/Subject';

/** Emit to complete all current live queries. Queries started afterwards are not affected. */
export const unsubscribe$ = new Subject<void>();

/**
 * `clearRequested$` emits before local data is cleared, `clearCompleted$` after, when observers can resubscribe.
 * `replaced$` emits when the database's files were lost and everything has to be fetched again, `damaged$` when they were
 * damaged. That can be before anything is shown, so it emits again for the first who listens.
 */
export const databaseEvents = {
  clearRequested$: new Subject<void>(),
  clearCompleted$: new Subject<void>(),
  replaced$: new Subject<void>(),
  damaged$: new ReplaySubject<void>(1),
};

export function stopAllObservables(): void {
  console.debug('Every observation of the database ends');
  unsubscribe$.next();
  databaseEvents.clearRequested$.next();
}
