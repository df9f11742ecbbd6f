import { Observable } from 'rxjs/internal/Observable';
import { share } from 'rxjs/internal/operators/share';
import { takeUntil } from 'rxjs/internal/operators/takeUntil';
import { ReplaySubject } from 'rxjs/internal/ReplaySubject';
import { Subject } from 'rxjs/internal/Subject';
import type { SqlValue } from '@/core/platform/database/types';
import type { Changes } from './changes';

/** What the result of a query depends on. */
export interface Interest {
  /** Equal queries have equal keys. */
  key: string;
  table: string;
  /** The ids and scopes of the rows that can match, if the query restricts them. */
  ids?: readonly SqlValue[];
  scopes?: readonly SqlValue[];
}

/** Reads the rows. Calls `onStart` when the read begins; a write after that point schedules another read. */
export type Read<R> = (onStart: () => void) => Promise<readonly R[]>;

let isPeeking = false;

/** What other observations have already read of the same. Nothing is read for it. */
export function peek<T>(observe: () => Observable<T>): T | undefined {
  let known: T | undefined;
  isPeeking = true;
  try {
    observe()
      .subscribe({ next: value => (known = value), error() {} })
      .unsubscribe();
  } finally {
    isPeeking = false;
  }
  return known;
}

/** Re-runs live queries when a commit affects them. Equal queries share one subscription. */
export class LiveQueries {
  private readonly commits$ = new Subject<Changes>();
  private readonly stop$ = new Subject<void>();
  private readonly shared = new Map<string, Observable<readonly unknown[]>>();

  observe<R>(interest: Interest, read: Read<R>): Observable<readonly R[]> {
    const running = this.shared.get(interest.key) as Observable<readonly R[]> | undefined;
    if (running) return running;
    const rows$ = new Observable<readonly R[]>(subscriber => {
      if (isPeeking) return;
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
            // Keep the current rows; the next change retries.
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

  /** Completes all live queries. */
  stop() {
    this.stop$.next();
  }
}

export const sameEntries = <R>(a: readonly R[], b: readonly R[]) =>
  a.length === b.length && a.every((entry, i) => entry === b[i]);
