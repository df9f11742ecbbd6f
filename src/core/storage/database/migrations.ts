import { getTableColumns } from 'drizzle-orm';
import type { SQLiteTable } from 'drizzle-orm/sqlite-core';
import { DatabaseError, type DatabaseDriver } from '@/core/platform/database/types';
import { optionsOf } from './columns';
import { codecOf, quote } from './tableCodec';

/** The SQL statements that bring a database from the version before to this one. They never change once released. */
export interface Migration {
  toVersion: number;
  steps: readonly string[];
}

export interface Schema {
  version: number;
  tables: readonly SQLiteTable[];
  migrations?: readonly Migration[];
}

/**
 * Brings a database to the schema's version. A new database is created at that version. An older one is migrated one
 * version per transaction, so an interrupted step is repeated at the next start. `fill` writes the first rows of a new
 * one, and is part of its creation. Resolves to whether it is new.
 */
export async function prepareSchema(
  driver: DatabaseDriver,
  schema: Schema,
  fill: () => Promise<void>,
): Promise<boolean> {
  const stored = Number((await driver.read('pragma user_version'))[0]![0]);
  if (stored > schema.version) {
    throw new DatabaseError('newerVersion', `The database has version ${stored}, this app knows ${schema.version}`);
  }
  const indexes = schema.tables.flatMap(createIndexes);
  if (stored === 0) {
    await toVersion(driver, schema.version, [...schema.tables.map(createTable), ...indexes], fill);
    return true;
  }
  if (stored < schema.version) await migrate(driver, schema, stored);
  // Queries are only slower without a new index, so a full disk mustn't keep the app from opening.
  await driver.execute(indexes.join(';')).catch((error: unknown) => {
    console.debug(`CheckDB: an index is made at a later start. ${String(error)}`);
  });
  return false;
}

async function migrate(driver: DatabaseDriver, { version, migrations = [] }: Schema, stored: number) {
  console.debug(`CheckDB: migration from version ${stored} to ${version} starts`);
  for (let next = stored + 1; next <= version; next++) {
    const migration = migrations.find(({ toVersion }) => toVersion === next);
    if (!migration) throw new DatabaseError('failed', `No migration leads to version ${next}`);
    await toVersion(driver, next, migration.steps);
  }
  console.debug('CheckDB: migration succeeded');
}

async function toVersion(
  driver: DatabaseDriver,
  version: number,
  steps: readonly string[],
  fill?: () => Promise<void>,
) {
  await inTransaction(driver, async () => {
    await driver.execute([...steps, `pragma user_version = ${version}`].join(';\n'));
    await fill?.();
  });
}

/** Commits if `work` resolves, rolls back if it rejects. */
export async function inTransaction<T>(driver: DatabaseDriver, work: () => Promise<T>): Promise<T> {
  await driver.execute('begin immediate');
  try {
    const result = await work();
    await driver.execute('commit');
    return result;
  } catch (error) {
    // On a full disk SQLite has already rolled back, and this statement fails.
    await driver.execute('rollback').catch(() => undefined);
    throw error;
  }
}

function createTable(table: SQLiteTable): string {
  const columns = Object.values(getTableColumns(table)).map(
    column => `${quote(column.name)} ${column.getSQLType()}${column.name === 'id' ? ' primary key not null' : ''}`,
  );
  return `create table ${codecOf(table).name} (${columns.join(', ')})`;
}

function createIndexes(table: SQLiteTable): string[] {
  const columns = getTableColumns(table);
  return (optionsOf(table).indexes ?? []).map(index => {
    const names = [index].flat().map(name => columns[name]!.name);
    const name = quote([codecOf(table).name.slice(1, -1), ...names].join('_'));
    return `create index if not exists ${name} on ${codecOf(table).name} (${names.map(quote).join(', ')})`;
  });
}
