import { isEmpty, isPlainRecord } from './values';

type AnyRecord = Record<string, unknown>;

/** Keys that would allow prototype pollution if outside data could set them. */
const UNSAFE_FIELDS = new Set(['__proto__', 'constructor', 'prototype']);
const isSafeField = (field: string) => !UNSAFE_FIELDS.has(field);

// --- What has changed ---

function getListDif(before: unknown, after: readonly unknown[]) {
  const sameLength = Array.isArray(before) && before.length === after.length;
  if (!sameLength) return after.filter(item => !isEmpty(item));
  return after.some((item, index) => !isEmpty(getDif(before[index], item))) ? after : [];
}

function getRecordDif(before: AnyRecord, after: AnyRecord) {
  const dif: AnyRecord = {};
  for (const field of Object.keys(after).filter(isSafeField)) {
    const value = Object.hasOwn(before, field) ? getDif(before[field], after[field]) : after[field];
    // In a partial update, an empty list would clear the list on the server.
    const hasOnlyLostFields = Array.isArray(value) && value.length === 0;
    if (value !== undefined) dif[field] = hasOnlyLostFields ? after[field] : value;
  }
  return JSON.stringify(dif) === '{}' ? undefined : dif;
}

/**
 * The parts of `after` that differ from `before`, or undefined. For a record, the changed fields; for a list, the whole
 * list. A removed field doesn't count as a change, an emptied one does. A list whose items only lost or reordered
 * fields gives an empty list.
 */
export function getDif(before: unknown, after: unknown): unknown {
  if (!before) return after || undefined;
  if (!after) return after;
  if (typeof after !== 'object') return before === after ? undefined : after;
  if (JSON.stringify(before) === JSON.stringify(after)) return undefined;
  if (Array.isArray(after)) return getListDif(before, after);
  // A date has no fields to compare.
  return isPlainRecord(after) ? getRecordDif(Object(before), after) : after;
}

/** Whether the two hold different fields or values, one level deep. */
export const isDiffers = (a: AnyRecord, b: AnyRecord) =>
  Object.keys(a).some(field => !Object.hasOwn(b, field)) || Object.keys(b).some(field => a[field] !== b[field]);

export const hasEmptyField = (record: AnyRecord, skipped: readonly string[] = []) =>
  Object.keys(record).some(field => !skipped.includes(field) && !record[field]);

// --- Merging and copying ---

/** Merges the sources into the target. Records merge field by field; anything else, including lists, is replaced. */
export function assignDeep<T>(target: T, ...sources: readonly unknown[]): T {
  if (!isPlainRecord(target)) return target;
  for (const source of sources.filter(isPlainRecord)) {
    for (const [field, value] of Object.entries(source).filter(([field]) => isSafeField(field))) {
      if (isPlainRecord(value)) {
        const current = Object.hasOwn(target, field) && target[field];
        (target as AnyRecord)[field] = assignDeep(current || {}, value);
      } else {
        (target as AnyRecord)[field] = value;
      }
    }
  }
  return target;
}

/**
 * A stored record, completed with the defaults of today: the app that saved it may have been an older one. Changes
 * neither. What has another form than its default isn't taken.
 */
export function withDefaults<T>(stored: unknown, defaults: T): T {
  if (Array.isArray(defaults)) return Array.isArray(stored) ? (stored as T) : defaults;
  if (!isPlainRecord(defaults)) return stored === undefined ? defaults : (stored as T);
  if (!isPlainRecord(stored)) return defaults;
  const fields = Object.keys({ ...defaults, ...stored }).filter(isSafeField);
  return Object.fromEntries(fields.map(field => [field, withDefaults(stored[field], defaults[field])])) as T;
}

export const updateObject = <A extends object, B extends object>(a: A, b: B) =>
  Object.fromEntries([...Object.entries(a), ...Object.entries(b)].filter(([field]) => isSafeField(field))) as A & B;

/** A JSON round trip: dates become strings and undefined fields are dropped. */
export function cloneObject<T>(value: T): T {
  try {
    return JSON.parse(JSON.stringify(value)) as T;
  } catch {
    return value;
  }
}

// --- Trimming a record in place ---

export function removeKey<T extends object | null | undefined>(record: T, fields: readonly string[]): T {
  for (const field of record ? fields : []) {
    if (!Reflect.deleteProperty(record as object, field)) console.warn(`The field ${field} can't be removed`);
  }
  return record;
}

export const removeNullValue = <T extends object | null | undefined>(record: T): T =>
  removeKey(
    record,
    Object.entries(record ?? {}).flatMap(([field, value]) => (value === null || value === undefined ? field : [])),
  );

export function removeAllUnDefineFields(record: object | null | undefined) {
  removeKey(
    record,
    Object.entries(record ?? {}).flatMap(([field, value]) => (value === undefined ? field : [])),
  );
}

// --- Lists ---

export const updateItemInArray = <T extends { id?: unknown }>(
  list: readonly T[],
  id: unknown,
  update: (item: T) => T,
): T[] => list.map(item => (item.id === id ? update(item) : item));

export const reorderList = <T>(list: readonly T[], from: number, to: number): T[] => {
  const result = [...list];
  result.splice(to, 0, ...result.splice(from, 1));
  return result;
};

/** Removes duplicates by `field`. The last duplicate wins, at the position of the first. */
export const uniqueArrayByKey = <T>(list: readonly T[], field: keyof T): T[] => [
  ...new Map(list.map(item => [item[field], item])).values(),
];

/** A negative index counts from the end. */
export const insertAtPosition = <T>(list: readonly T[], index: number, item: T): T[] => [
  ...list.slice(0, index),
  item,
  ...list.slice(index),
];

/** A negative index inserts at the start. */
export const insertAt = <T>(list: readonly T[], index: number, item: T): T[] =>
  insertAtPosition(list, Math.max(index, 0), item);

export function groupByKey<T>(list: readonly T[], field: keyof T): Record<string, T[]>;
export function groupByKey<T>(list: readonly T[] | null | undefined, field: keyof T): Record<string, T[]> | undefined;
export function groupByKey<T>(list: readonly T[] | null | undefined, field: keyof T) {
  if (!list) return undefined;
  const groups = Object.create(null) as Record<string, T[]>;
  for (const item of list) {
    const group = String(item[field]);
    if (isSafeField(group)) (groups[group] ??= []).push(item);
  }
  return groups;
}

// --- Files ---

export interface ServerFile {
  file_type?: string | null;
  url?: string | null;
  origin_name?: string | null;
  latitude?: number | null;
  longitude?: number | null;
}

interface FileSelection {
  type?: string;
  uri: string;
  name?: string;
  latitude?: undefined;
  longitude?: undefined;
  location?: { latitude: number; longitude?: number | null };
}

const toSelection = <T extends ServerFile>(file: T): Omit<T, keyof FileSelection> & FileSelection => ({
  ...file,
  latitude: undefined,
  longitude: undefined,
  type: file.file_type ?? undefined,
  uri: file.url ?? '',
  name: file.origin_name ?? undefined,
  location: file.latitude ? { latitude: file.latitude, longitude: file.longitude } : undefined,
});

/** Converts files that are already uploaded to the shape that pickers return. */
export const convertFileModelToFileSelected = <T extends ServerFile>(files: readonly T[] | null | undefined) =>
  (files ?? []).map(toSelection);
