import { asc, Column, desc, is, Param, SQL, sql, StringChunk, type AnyColumn } from 'drizzle-orm';

/**
 * Part of a query: a Drizzle condition (`eq`, `inArray`, `and` ...), an order or a limit. Conditions are ANDed. Nested
 * lists are flattened and falsy entries ignored, so filters can be composed.
 */
export type Clause = SQL | Order | Limit | readonly Clause[] | false | null | undefined;

class Order {
  constructor(readonly by: SQL) {}
}

class Limit {
  constructor(readonly rows: number) {}
}

export const sortBy = (column: AnyColumn | SQL, direction: 'asc' | 'desc' = 'asc') =>
  new Order(direction === 'asc' ? asc(column) : desc(column));

export const take = (rows: number) => new Limit(rows);

/** Escapes "%" and "_" in user input, for use in LIKE with `escape '\'`. */
export const escapeLike = (typed: string) => typed.replace(/[\\%_]/g, '\\$&');

/** Substring match. Case-insensitive for ASCII letters only. */
export const contains = (column: AnyColumn, typed: string): SQL =>
  sql`${column} like ${`%${escapeLike(typed)}%`} escape '\\'`;

export interface Clauses {
  conditions: SQL[];
  order: SQL[];
  limit?: number;
}

export function sortClauses(clauses: readonly Clause[], into: Clauses = { conditions: [], order: [] }): Clauses {
  for (const clause of clauses) {
    if (Array.isArray(clause)) sortClauses(clause, into);
    else if (clause instanceof Order) into.order.push(clause.by);
    else if (clause instanceof Limit) into.limit = clause.rows;
    else if (clause) into.conditions.push(clause as SQL);
  }
  return into;
}

/**
 * The values that the conditions restrict a column to, or undefined if any value may match. Recognises `column = value`
 * and `column in (values)`, alone or joined by "and"; other conditions can only narrow the result.
 */
export function valuesOf(column: AnyColumn, conditions: readonly unknown[]): unknown[] | undefined {
  for (const condition of conditions) {
    if (!is(condition, SQL)) continue;
    const parts = condition.queryChunks.filter(part => !is(part, StringChunk) || part.value.join('') !== '');
    const [left, sign, right] = parts;
    const operator = is(sign, StringChunk) ? sign.value.join('') : '';
    if (is(left, Column) && parts.length === 3 && (operator === ' = ' || operator === ' in ')) {
      const values = Array.isArray(right) ? right : [right];
      if (left === column && values.every(value => is(value, Param))) return values.map(value => value.value);
    } else if (parts.every((part, i) => is(part, SQL) || isJoint(part, i, parts.length))) {
      const values = valuesOf(column, parts);
      if (values) return values;
    }
  }
  return undefined;
}

const isJoint = (part: unknown, place: number, count: number) =>
  is(part, StringChunk) &&
  [' and ', place === 0 ? '(' : '', place === count - 1 ? ')' : ''].includes(part.value.join(''));
