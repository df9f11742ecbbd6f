import { existsSync, renameSync } from 'node:fs';
import { Database } from './database';

interface Column {
  owner: string;
  name: string;
  /** 1 if every new row must name it. */
  is_required: number;
}

const columnsOf = (db: Database, schema: 'main' | 'attached') =>
  db.all<Column>(
    `SELECT t.name AS owner, c.name, c."notnull" AND c.dflt_value IS NULL AS is_required
       FROM ${schema}.sqlite_master t, pragma_table_info(t.name, '${schema}') c WHERE t.type = 'table'`,
  );

/**
 * The local back-end has no migrations. A database is renamed, so that a new one is made, if its tables lack a column
 * that this version needs, or require one that it doesn't know. Returns the new path, or nothing if it can be used.
 */
export function setAsideOlderData(file: string, schema: string): string | undefined {
  if (!existsSync(file)) return undefined;
  const wanted = new Database(':memory:', schema);
  const needed = columnsOf(wanted, 'main');
  const found = wanted.readAttached(file, () => columnsOf(wanted, 'attached'));
  wanted.close();
  /** Whether the table is there without this column. A missing table is simply made. */
  const isLacking = (columns: Column[], { owner, name }: Column) => {
    const ofTable = columns.filter(column => column.owner === owner);
    return ofTable.length > 0 && !ofTable.some(column => column.name === name);
  };
  const isUsable =
    !needed.some(column => isLacking(found, column)) &&
    !found.some(column => column.is_required && isLacking(needed, column));
  if (isUsable) return undefined;
  const older = `${file}.before-${Date.now()}`;
  for (const ending of ['', '-wal', '-shm']) {
    if (existsSync(file + ending)) renameSync(file + ending, older + ending);
  }
  return older;
}
