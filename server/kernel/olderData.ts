import { existsSync, renameSync } from 'node:fs';
import { Database } from './database';

function columnsOf(db: Database) {
  const columns = db.all<{ owner: string; name: string }>(
    `SELECT t.name AS owner, c.name FROM sqlite_master t, pragma_table_info(t.name) c WHERE t.type = 'table'`,
  );
  db.close();
  return columns;
}

/**
 * The local back-end has no migrations. A database whose tables lack a column that this version needs is renamed, so
 * that a new one is made. Returns its new path, or nothing if it can be used.
 */
export function setAsideOlderData(file: string, schema: string): string | undefined {
  if (!existsSync(file)) return undefined;
  const found = columnsOf(new Database(file, ''));
  const lacksColumn = columnsOf(new Database(':memory:', schema)).some(({ owner, name }) => {
    const ofTable = found.filter(column => column.owner === owner);
    return ofTable.length > 0 && !ofTable.some(column => column.name === name);
  });
  if (!lacksColumn) return undefined;
  const older = `${file}.before-${Date.now()}`;
  for (const ending of ['', '-wal', '-shm']) {
    if (existsSync(file + ending)) renameSync(file + ending, older + ending);
  }
  return older;
}
