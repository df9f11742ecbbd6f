import { sql } from 'drizzle-orm';
import type { SQLiteTable } from 'drizzle-orm/sqlite-core';
import type { SqlValue } from '@/core/platform/database/types';
import type { Draft, Row } from './columns';
import { assignIfExists } from './rows';
import { codecOf, type StoredRow, type TableCodec } from './tableCodec';
import type { Transaction, Which } from './transaction';

/** One step of a batch. It runs inside the transaction and sees the writes of earlier steps. */
export type Operation = (transaction: Transaction, newId: () => string) => Promise<void>;

/** Matches all rows. It must be passed explicitly, so that a forgotten condition can't affect a whole table. */
export const everyRow = sql`true`;

export interface UpsertOptions<T extends SQLiteTable, Source> {
  /** Sets derived columns before the record is copied over them. `stored` is the existing row, if any. */
  derive?: (draft: Draft<T>, record: Source, stored: Row<T> | undefined) => void;
  /** Columns that are not copied from the record. */
  skip?: readonly string[];
  /** True for a record that must leave its existing row as it is. */
  isOutdated?: (record: Source, stored: Row<T>) => boolean;
  /** Runs last, and only for a row that is new or has changed, so that a time stamp alone never causes a write. */
  stamp?: (draft: Draft<T>) => void;
}

/**
 * Inserts or updates server records by id, copying their fields with `assignIfExists`. Records without an id are
 * skipped.
 */
export function upsert<T extends SQLiteTable, Source extends object>(
  table: T,
  records: readonly Source[],
  { derive, skip, isOutdated, stamp }: UpsertOptions<T, Source> = {},
): Operation {
  return async transaction => {
    const codec = codecOf(table);
    const identified = records.flatMap(record => {
      const { id } = record as { id?: string | number | null };
      return id ? [{ id: String(id), record }] : [];
    });
    const ids = new Set(identified.map(({ id }) => id));
    const stored = new Map((await transaction.read(codec, [...ids])).map(row => [row.values[0], row]));
    const edits = new Map<string, Edit<T>>();
    for (const { id, record } of identified) {
      const earlier = edits.get(id);
      const before = stored.get(id);
      // A draft holds the server's values as they came. The callbacks compare with a row, also if a record comes twice.
      const current = earlier ? codec.read(codec.values(earlier.draft, earlier.before)).row : before?.row;
      if (current && isOutdated?.(record, current)) continue;
      const edit = earlier ?? { draft: { ...(before ?? codec.blank).row, id }, before };
      derive?.(edit.draft, record, current);
      assignIfExists(edit.draft, record, skip);
      edits.set(id, edit);
    }
    if (stamp) {
      for (const { draft, before } of edits.values()) {
        if (!before || codec.values(draft, before) !== before.values) stamp(draft);
      }
    }
    await store(transaction, codec, edits.values());
  };
}

/** Inserts a row, generating an id if it has none. A duplicate id fails the batch. */
export function create<T extends SQLiteTable>(table: T, values: Partial<Draft<T>>): Operation {
  return async (transaction, newId) => {
    const codec = codecOf(table);
    const draft = { ...codec.blank.row, ...values, id: (values as { id?: string }).id || newId() };
    await store(transaction, codec, [{ draft }]);
  };
}

/** Updates every row that matches `which`. No match is not an error. */
export function update<T extends SQLiteTable>(table: T, which: Which, change: (draft: Draft<T>) => void): Operation {
  return async transaction => {
    const codec = codecOf(table);
    const rows = await transaction.read(codec, which);
    const edits = rows.map(before => ({ before, draft: { ...before.row } }));
    for (const { draft } of edits) change(draft);
    await store(transaction, codec, edits);
  };
}

/** Permanently deletes every row that matches `which`. */
export function remove(table: SQLiteTable, which: Which): Operation {
  return transaction => transaction.remove(codecOf(table), which);
}

interface Edit<T extends SQLiteTable> {
  draft: Draft<T>;
  before?: StoredRow<T>;
}

async function store<T extends SQLiteTable>(transaction: Transaction, codec: TableCodec<T>, edits: Iterable<Edit<T>>) {
  const created: SqlValue[][] = [];
  const changed: SqlValue[][] = [];
  const replaced: SqlValue[][] = [];
  for (const { draft, before } of edits) {
    const values = codec.values(draft, before);
    if (!before) created.push(values);
    else if (values !== before.values) {
      changed.push(values);
      replaced.push(before.values);
    }
  }
  await transaction.insert(codec, created);
  await transaction.replace(codec, changed, replaced);
}
