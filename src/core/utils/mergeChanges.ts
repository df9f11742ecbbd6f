import { isDeepEqual, isPlainRecord } from './values';

/** Fields that only make sense together, such as the two ends of a time. */
export type Together<T> = readonly (readonly (keyof T)[])[];

type Entry = Record<string, unknown>;

const hasId = (entry: Entry) => entry.id !== undefined && entry.id !== null && entry.id !== '';

/** Entries are told apart by their ids, else by what they hold. Equal ones are numbered. */
export function keysOf(list: readonly unknown[]) {
  const counts = new Map<string, number>();
  return list.map(entry => {
    const name = JSON.stringify(isPlainRecord(entry) && hasId(entry) ? entry.id : entry);
    const count = counts.get(name) ?? 0;
    counts.set(name, count + 1);
    return `${name} ${count}`;
  });
}

const isAnonymous = (entry: unknown) => isPlainRecord(entry) && !hasId(entry);

/** How many keys from this place on are not among the others. */
function runLength(keys: readonly string[], start: number, others: readonly string[]) {
  const end = keys.findIndex((key, i) => i >= start && others.includes(key));
  return (end < 0 ? keys.length : end) - start;
}

/**
 * The list's entries by key. Texts without ids that have been rewritten keep the keys that they have in `before`. If more
 * or fewer stand at their place now, nobody can tell which is which: then all are new, so that none replaces another.
 */
function entriesOf<T>(list: readonly T[], before: readonly unknown[]): Map<string, T> {
  const [keys, keysBefore] = [keysOf(list), keysOf(before)];
  const named = [...keys];
  let next = 0;
  for (let i = 0; i < keys.length; i += 1) {
    const [added, gone] = [runLength(keys, i, keysBefore), runLength(keysBefore, next, keys)];
    const concerned = [...list.slice(i, i + added), ...before.slice(next, next + gone)];
    if (added === gone && concerned.every(isAnonymous)) named.splice(i, added, ...keysBefore.slice(next, next + gone));
    i += added;
    next = Math.max(next, keysBefore.indexOf(keys[i] ?? '') + 1);
  }
  return new Map(list.map((entry, i) => [named[i]!, entry]));
}

/** All keys in the order of the first list. What only the second has stands before the same entry as there. */
function arrange(order: readonly string[], others: readonly string[]) {
  const arranged = [...order];
  others.forEach((key, i) => {
    if (order.includes(key)) return;
    const next = others.slice(i + 1).find(each => order.includes(each));
    arranged.splice(next === undefined ? arranged.length : arranged.indexOf(next), 0, key);
  });
  return arranged;
}

function mergeLists(before: readonly unknown[], mine: readonly unknown[], fresh: readonly unknown[]) {
  const [was, own, now] = [before, mine, fresh].map(list => entriesOf(list, before)) as [
    Map<string, unknown>,
    Map<string, unknown>,
    Map<string, unknown>,
  ];
  const keptFrom = (list: Map<string, unknown>, other: Map<string, unknown>) =>
    [...list.keys()].filter(key => was.has(key) && other.has(key));
  const isMoved = !isDeepEqual(keptFrom(was, own), keptFrom(own, was));
  const [first, second] = isMoved ? [own, now] : [now, own];

  return arrange([...first.keys()], [...second.keys()]).flatMap(key => {
    const [old, edited, newest] = [was.get(key), own.get(key), now.get(key)];
    // Without an id, what stands at the place of a removed entry may be another one, so it stays.
    const isOther = isAnonymous(newest) && !isDeepEqual(old, newest);
    if (!own.has(key)) return was.has(key) && !isOther ? [] : [newest];
    if (now.has(key)) return [isPlainRecord(newest) ? mergeFields(old ?? {}, edited, newest) : edited];
    if (!was.has(key)) return [edited];
    // Removed elsewhere. What has been typed into it since is kept, as an entry of its own.
    if (isDeepEqual(old, edited)) return [];
    const { id: _, ...typed } = edited as Entry;
    return [typed];
  });
}

/** Switches don't depend on one another, unlike the parts of a place or an account. */
const areSwitches = (value: unknown): value is Entry =>
  isPlainRecord(value) && Object.values(value).every(each => typeof (each ?? false) === 'boolean');

function mergeValues(before: unknown, mine: unknown, fresh: unknown): unknown {
  if (isDeepEqual(mine, before)) return fresh;
  if (isDeepEqual(fresh, before)) return mine;
  const listBefore = before ?? [];
  if (Array.isArray(listBefore) && Array.isArray(mine) && Array.isArray(fresh)) {
    return mergeLists(listBefore, mine, fresh);
  }
  return [before, mine, fresh].every(areSwitches) ? mergeFields(before, mine, fresh) : mine;
}

function mergeFields(before: unknown, mine: unknown, fresh: unknown): Entry {
  const [was, own, now] = [before, mine, fresh] as [Entry, Entry, Entry];
  return Object.fromEntries(
    Object.keys({ ...now, ...own }).map(field => [field, mergeValues(was[field], own[field], now[field])]),
  );
}

/**
 * What to save after somebody has changed a record from `before` to `mine`, while it became `fresh` elsewhere. What the
 * person has changed stays as they have it, and everything else follows the newest record.
 *
 * In a list, the person's additions, removals, edits and moves are applied to the newest list. Other nested values are
 * taken whole.
 */
export function mergeChanges<T extends object>(before: T, mine: T, fresh: T, together: Together<T> = []): T {
  const merged = mergeFields(before, mine, fresh) as T;
  for (const group of together) {
    const isChanged = group.some(field => !isDeepEqual(mine[field], before[field]));
    for (const field of group) merged[field] = (isChanged ? mine : fresh)[field];
  }
  return merged;
}
