import type { SqlValue } from '@/core/platform/database/types';

interface Touched {
  ids: Set<SqlValue>;
  scopes: Set<SqlValue>;
}

/** What a committed batch has touched: by table the ids of rows and the groups that they belong or belonged to. */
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

  /** Whether rows of the table with one of these ids, in one of these groups, were touched; no list means any. */
  concern(table: string, ids: readonly SqlValue[] | undefined, scopes: readonly SqlValue[] | undefined): boolean {
    if (this.everything) return true;
    const touched = this.tables.get(table);
    if (!touched) return false;
    return (
      (!ids || ids.some(id => touched.ids.has(id))) && (!scopes || scopes.some(scope => touched.scopes.has(scope)))
    );
  }
}
