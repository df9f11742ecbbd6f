import { badRequest } from './refusal';

export type Body = Record<string, unknown>;

export const isRecord = (value: unknown): value is Body =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** The body of a call, whatever came: many calls send none. */
export const asBody = (value: unknown): Body => (isRecord(value) ? value : {});

const DEEPEST = 64;

/** Free-form parts are stored as JSON, and `JSON.stringify` overflows the stack on deep nesting. */
export function checkDepth(value: unknown, depth = 0): void {
  if (typeof value !== 'object' || value === null) return;
  if (depth > DEEPEST) throw badRequest();
  for (const inner of Object.values(value)) checkDepth(inner, depth + 1);
}

/** A table's own entry: a name from outside must not find what every object has. */
export const entryOf = <Entry>(table: Record<string, Entry> | undefined, name: string): Entry | undefined =>
  table && Object.hasOwn(table, name) ? table[name] : undefined;

const trimmed = (value: unknown): string =>
  typeof value === 'string' ? value.trim() : typeof value === 'number' ? String(value) : '';

/** A text that must be there. Ids may come as numbers. */
export function text(value: unknown, longest = 200): string {
  const found = trimmed(value);
  if (!found || found.length > longest) throw badRequest();
  return found;
}

export function optionalText(value: unknown, longest = 200): string | undefined {
  if (value === undefined || value === null) return undefined;
  const found = trimmed(value);
  if (found.length > longest) throw badRequest();
  return found;
}

/** `Number()` itself takes null and the empty text for 0, and throws on some objects. */
export const numberOrNaN = (value: unknown): number => Number(trimmed(value) || NaN);

export function number(value: unknown): number {
  const found = numberOrNaN(value);
  if (!Number.isFinite(found)) throw badRequest();
  return found;
}

export const optionalNumber = (value: unknown): number | undefined =>
  value === undefined || value === null || value === '' ? undefined : number(value);

export const flag = (value: unknown): boolean => value === true || value === 1 || value === 'true';

/** Ids, each once, in the order given. */
export function ids(value: unknown, most = 1000): string[] {
  if (!Array.isArray(value) || value.length > most) throw badRequest();
  return [...new Set(value.map(id => text(id)))];
}

/** A list that may be missing, each entry read by `read`. */
export const listOf = <Entry>(value: unknown, read: (entry: unknown) => Entry): Entry[] =>
  Array.isArray(value) ? value.map(entry => read(entry)) : [];

/** A free-form part of a request that is stored and handed on as it is. */
export function recordOr(value: unknown, otherwise: Body = {}, longest = 100_000): Body {
  if (!isRecord(value)) return otherwise;
  if (JSON.stringify(value).length > longest) throw badRequest('too_long');
  return value;
}

export function records(value: unknown, most = 200): Body[] {
  if (value === undefined || value === null) return [];
  if (!Array.isArray(value) || value.length > most) throw badRequest();
  return value.filter(isRecord);
}

export interface Page {
  limit: number;
  offset: number;
}

const LAST_PAGE = 1_000_000;

/** The app counts pages from 1 and asks for 999999 rows when it wants them all. */
export function page(body: Body): Page {
  const limit = Math.min(Math.max(Math.trunc(optionalNumber(body.page_count) ?? 20), 1), 10_000);
  const nth = Math.max(Math.trunc(optionalNumber(body.page_number) ?? 1), 1);
  if (nth > LAST_PAGE) throw badRequest();
  return { limit, offset: (nth - 1) * limit };
}

/** A place on earth, or nothing when the numbers aren't one. */
export function place(latitude: unknown, longitude: unknown): { latitude: number; longitude: number } | undefined {
  const at = { latitude: numberOrNaN(latitude), longitude: numberOrNaN(longitude) };
  return Math.abs(at.latitude) <= 90 && Math.abs(at.longitude) <= 180 ? at : undefined;
}
