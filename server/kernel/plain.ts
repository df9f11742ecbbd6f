import type { Call, Route } from './calls';
import { withoutZone } from './changeClock';
import type { Database } from './database';
import type { FormRoute } from './http';
import { asBody, isRecord, type Body } from './reading';

/*
 * In the plain mode this back-end gives only what the protocol promises, in the least convenient form that it allows, so
 * that tests notice when the app relies on more. Handlers know nothing of it: each feature lists what is taken away.
 */

/** How one call differs in the plain mode. */
export interface PlainCall {
  /** Removes or refuses what only this back-end understands. */
  request?: (body: Body) => Body;
  answer?: (data: Body) => unknown;
  /** True for a socket event that the call need not send to these people. */
  withholds?: (event: string, payload: Body, people: string[]) => boolean;
}

/** How one kind of record differs, wherever it stands in a response or a socket event. */
export interface PlainRecord {
  /** The fields by which it is recognised. */
  has: string[];
  becomes: (record: Body, db: Database) => Body;
}

export interface PlainRules {
  /** By path, or by the name of a socket request. */
  calls?: Record<string, PlainCall>;
  records?: PlainRecord[];
}

/** For a response whose content the protocol leaves open. It looks enough like a record to tempt an app to store it. */
export const arbitraryAnswer: PlainCall = {
  answer: ({ id = 'ok', group_id }) => ({ id, group_id }),
};

export const withoutField =
  (...fields: string[]) =>
  (body: Body) =>
    Object.fromEntries(Object.entries(body).filter(([name]) => !fields.includes(name)));

export const emptyListsAsNull = (data: Body): Body =>
  Object.fromEntries(
    Object.entries(data).map(([name, value]) => [name, Array.isArray(value) && value.length === 0 ? null : value]),
  );

/** A copy of the value with every record in its plain form. */
export function plainRecords(value: unknown, rules: readonly PlainRecord[], db: Database): unknown {
  if (Array.isArray(value)) return value.map(entry => plainRecords(entry, rules, db));
  if (!isRecord(value)) return value;
  const record = { ...value };
  for (const name of Object.keys(record)) {
    // What people have written is handed on as it is.
    if (name !== 'content') record[name] = plainRecords(record[name], rules, db);
  }
  return rules.find(({ has }) => has.every(field => field in record))?.becomes(record, db) ?? record;
}

/** Not the end of a series: that is a day, and this back-end names its last moment. */
const NAMES_AN_INSTANT = /(_at|_date|_sort)$|^(from|to|close_time)$/;
const IS_INSTANT = /^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d\.\d{3}Z$/;

/** A copy whose times say nothing of their zone. What people have written is handed on as it is. */
export function withoutZones(value: unknown, name = ''): unknown {
  if (typeof value === 'string' && NAMES_AN_INSTANT.test(name) && IS_INSTANT.test(value)) return withoutZone(value);
  if (Array.isArray(value)) return value.map(entry => withoutZones(entry));
  if (!isRecord(value) || name === 'content') return value;
  return Object.fromEntries(Object.entries(value).map(([field, inner]) => [field, withoutZones(inner, field)]));
}

export function plainRoute(route: Route, rule: PlainCall | undefined, records: readonly PlainRecord[]): Route {
  const handle = (body: Body, call: Call) => {
    const plainCall = { ...call, requestId: undefined };
    const data = plainRecords(route.handle(rule?.request?.(body) ?? body, plainCall), records, call.db);
    if (rule?.withholds) call.live.withhold(rule.withholds);
    return withoutZones(rule?.answer ? rule.answer(isRecord(data) ? data : {}) : data);
  };
  return { ...route, handle };
}

/** Of a list of records, `answer` gets each. */
export const plainForm =
  (form: FormRoute, rule: PlainCall | undefined): FormRoute =>
  async (...sent) => {
    const data = await form(...sent);
    if (!rule?.answer) return data;
    return Array.isArray(data) ? data.map(rule.answer) : rule.answer(asBody(data));
  };
