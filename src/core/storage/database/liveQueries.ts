import { Observable, ReplaySubject, share, Subject, takeUntil } from 'rxjs';
import type { SqlValue } from '@/core/platform/database/types';
import type { Changes } from './changes';

/** What the result of a query depends on. */
export interface Interest {
  /** Equal queries have equal keys. */
  key: string;
  table: string;
  /** The ids and groups of the rows that can match, where the query names them. */
  ids?: readonly SqlValue[];
  scopes?: readonly SqlValue[];
}

/** Reads the rows; `onStart` is called when the reading begins, so that what is written later asks for another. */
export type Read<R> = (onStart: () => void) => Promise<readonly R[]>;

/** Runs live queries again when a commit concerns them. Equal queries share one observation. */
export class LiveQueries {
  private readonly commits$ = new Subject<Changes>();
  private readonly stop$ = new Subject<void>();
  private readonly shared = new Map<string, Observable<readonly unknown[]>>();

  observe<R>(interest: Interest, read: Read<R>): Observable<readonly R[]> {
    const running = this.shared.get(interest.key) as Observable<readonly R[]> | undefined;
    if (running) return running;
    const rows$ = new Observable<readonly R[]>(subscriber => {
      let current: readonly R[] | undefined;
      let waiting = false;
      const refresh = () => {
        if (waiting) return;
        waiting = true;
        read(() => (waiting = false)).then(
          rows => {
            if (current && sameEntries(current, rows)) return;
            subscriber.next((current = rows));
          },
          (error: unknown) => {
            // Rows that are shown stay, and the next change asks again.
            if (current) console.debug(`A live query failed. ${String(error)}`);
            else subscriber.error(error);
          },
        );
      };
      this.shared.set(interest.key, rows$);
      subscriber.add(() => this.shared.delete(interest.key));
      subscriber.add(
        this.commits$.subscribe(changes => {
          if (changes.concern(interest.table, interest.ids, interest.scopes)) refresh();
        }),
      );
      refresh();
    }).pipe(takeUntil(this.stop$), share({ connector: () => new ReplaySubject(1) }));
    return rows$;
  }

  committed(changes: Changes) {
    this.commits$.next(changes);
  }

  /** Completes every observation. */
  stop() {
    this.stop$.next();
  }
}

export const sameEntries = <R>(a: readonly R[], b: readonly R[]) =>
  a.length === b.length && a.every((entry, i) => entry === b[i]);
