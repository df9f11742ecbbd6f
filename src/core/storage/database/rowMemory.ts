import type { SQLiteTable } from 'drizzle-orm/sqlite-core';
import type { SqlValue } from '@/core/platform/database/types';
import type { StoredRow, TableCodec } from './tableCodec';

/** The cache holds between this many and twice as many rows per table. */
const ROWS = 5000;

interface Remembered {
  recent: Map<SqlValue, StoredRow>;
  older: Map<SqlValue, StoredRow>;
}

/** Caches recently read rows, so that an unchanged row keeps its object identity and its JSON isn't parsed again. */
export class RowMemory {
  private readonly tables = new Map<TableCodec, Remembered>();

  read<T extends SQLiteTable>(codec: TableCodec<T>, values: SqlValue[]): StoredRow<T> {
    const key = codec as unknown as TableCodec;
    let rows = this.tables.get(key);
    if (!rows) this.tables.set(key, (rows = { recent: new Map(), older: new Map() }));
    const id = values[0]!;
    const earlier = (rows.recent.get(id) ?? rows.older.get(id)) as StoredRow<T> | undefined;
    const stored = codec.read(values, earlier);
    if (rows.recent.size >= ROWS) {
      rows.older = rows.recent;
      rows.recent = new Map();
    }
    rows.recent.set(id, stored as unknown as StoredRow);
    return stored;
  }

  forget() {
    this.tables.clear();
  }
}
