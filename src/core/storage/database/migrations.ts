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
 * Brings a database to the schema's version. A new one is built at it directly; an older one is migrated
 * version by version, each in a transaction of its own, so that one that was cut off starts again.
 */
export async function prepareSchema(driver: DatabaseDriver, schema: Schema): Promise<void> {
  const stored = Number((await driver.read('pragma user_version'))[0]![0]);
  if (stored > schema.version) {
    throw new DatabaseError('newerVersion', `The database has version ${stored}, this app knows ${schema.version}`);
  }
  if (stored === 0) await toVersion(driver, schema.version, schema.tables.map(createTable));
  else if (stored < schema.version) await migrate(driver, schema, stored);
  await driver.execute(schema.tables.flatMap(createIndexes).join(';'));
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

async function toVersion(driver: DatabaseDriver, version: number, steps: readonly string[]) {
  await inTransaction(driver, () => driver.execute([...steps, `pragma user_version = ${version}`].join(';\n')));
}

/** Carries out the work whole or not at all. */
export async function inTransaction<T>(driver: DatabaseDriver, work: () => Promise<T>): Promise<T> {
  await driver.execute('begin immediate');
  try {
    const result = await work();
    await driver.execute('commit');
    return result;
  } catch (error) {
    // A full disk has ended the transaction already; then there is nothing to roll back.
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
