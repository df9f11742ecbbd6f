import type { SqlValue } from '@/core/platform/database/types';

interface Touched {
  ids: Set<SqlValue>;
  scopes: Set<SqlValue>;
}

/** The row ids and scopes (old and new) that a committed batch changed, per table. */
export class Changes {
  private readonly tables = new Map<string, Touched>();
  private everything = false;

  touch(table: string, id: SqlValue, scope: SqlValue | undefined) {
    let touched = this.tables.get(table);
    if (!touched) this.tables.set(table, (touched = { ids: new Set(), scopes: new Set() }));
    touched.ids.add(id);
    if (scope !== undefined) touched.scopes.add(scope);
  }

  touchEverything() {
    this.everything = true;
  }

  /** Whether the batch changed the table for one of these ids and scopes. An undefined list matches any. */
  concern(table: string, ids: readonly SqlValue[] | undefined, scopes: readonly SqlValue[] | undefined): boolean {
    if (this.everything) return true;
    const touched = this.tables.get(table);
    if (!touched) return false;
    return (
      (!ids || ids.some(id => touched.ids.has(id))) && (!scopes || scopes.some(scope => touched.scopes.has(scope)))
    );
  }
}
