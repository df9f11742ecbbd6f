import { getTableColumns, sql } from 'drizzle-orm';
import type { SQLiteTable } from 'drizzle-orm/sqlite-core';
import type { Observable } from 'rxjs';
import { distinctUntilChanged } from 'rxjs/internal/operators/distinctUntilChanged';
import type { SqlValue } from '@/core/platform/database/types';
import { sortClauses, valuesOf, type Clause } from './clauses';
import { optionsOf, type Row } from './columns';
import type { Interest } from './liveQueries';
import { codecOf } from './tableCodec';
import { toStatement } from './transaction';

/** What a query needs of its database. */
export interface QuerySource {
  fetch<T extends SQLiteTable>(query: Query<T>): Promise<Row<T>[]>;
  observe<T extends SQLiteTable>(query: Query<T>): Observable<readonly Row<T>[]>;
}

/** A query on one table, to be fetched once or observed. Constructing it doesn't access the database. */
export class Query<T extends SQLiteTable> implements Interest {
  readonly statement: string;
  readonly values: SqlValue[];
  readonly key: string;
  /** Equal for queries that differ only in their limit. */
  readonly listKey: string;
  readonly table: string;
  readonly ids?: readonly SqlValue[];
  readonly scopes?: readonly SqlValue[];

  constructor(
    private readonly source: QuerySource,
    readonly schema: T,
    clauses: readonly Clause[],
  ) {
    const { conditions, order, limit } = sortClauses(clauses);
    const codec = codecOf(schema);
    const where = conditions.length > 0 ? sql` where (${sql.join(conditions, sql`) and (`)})` : undefined;
    const orderBy = order.length > 0 ? sql` order by ${sql.join(order, sql`, `)}` : undefined;
    const { sql: rest, values } = toStatement(sql`${where}${orderBy}`);
    this.listKey = codec.select + rest + JSON.stringify(values);
    this.statement = limit === undefined ? codec.select + rest : `${codec.select}${rest} limit ?`;
    this.values = limit === undefined ? values : [...values, limit];
    this.key = this.listKey + (limit ?? '');
    this.table = codec.name;

    const columns = getTableColumns(schema);
    const named = (name: string | undefined) => {
      const column = name === undefined ? undefined : columns[name];
      return column && valuesOf(column, conditions)?.map(value => column.mapToDriverValue(value) as SqlValue);
    };
    this.ids = named('id');
    this.scopes = named(optionsOf(schema).scope);
  }

  fetch(): Promise<Row<T>[]> {
    return this.source.fetch(this);
  }

  /**
   * Emits the rows now and whenever one is added, removed, moved or changed. With `columns`, only changes to those
   * columns count. Unchanged rows keep their object identity.
   */
  observe(columns?: readonly (keyof Row<T>)[]): Observable<readonly Row<T>[]> {
    const rows$ = this.source.observe(this);
    if (!columns) return rows$;
    const same = (a: Row<T>, b: Row<T> | undefined) =>
      a === b || (b !== undefined && [...columns, 'id' as keyof Row<T>].every(name => a[name] === b[name]));
    return rows$.pipe(distinctUntilChanged((a, b) => a.length === b.length && a.every((row, i) => same(row, b[i]))));
  }
}
