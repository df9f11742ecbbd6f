import { Subject } from 'rxjs';

/** Completes every observation of the database. One that begins later lives until the next time. */
export const unsubscribe$ = new Subject<void>();

/** Local data is about to be cleared; local data has been cleared, and who observed it can begin again. */
export const databaseEvents = {
  clearRequested$: new Subject<void>(),
  clearCompleted$: new Subject<void>(),
};

export function stopAllObservables(): void {
  console.debug('Every observation of the database ends');
  unsubscribe$.next();
  databaseEvents.clearRequested$.next();
}
