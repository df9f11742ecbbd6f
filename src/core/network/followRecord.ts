import { keysOf, mergeChanges, type Together } from '@/core/utils/mergeChanges';
import { isDeepEqual, isPlainRecord } from '@/core/utils/values';
import { uploadedAs } from './upload/uploadedAs';

/** A save whose answer may get lost. */
export interface Sending<T> {
  /** The record as it was known before. */
  before: T;
  sent: T;
  /** How the server returns what is sent, if it writes something in another form. */
  asStored?: (values: T) => T;
}

/** All texts in a value, but for ids: something new gets another one on the server. A file counts as its name there. */
function textsOf(value: unknown): string[] {
  if (typeof value === 'string') return [value.trim()].filter(Boolean);
  if (Array.isArray(value)) return value.flatMap(textsOf);
  if (!isPlainRecord(value)) return [];
  if ('uri' in value) return [uploadedAs(value)];
  return Object.entries(value).flatMap(([field, each]) => (field === 'id' ? [] : textsOf(each)));
}

const countIn = (texts: readonly string[], text: string) => texts.filter(each => each === text).length;

/** Whether a record's value has what was sent in place of `before`. A list may hold more, from other devices. */
function shows(value: unknown, before: unknown, sent: unknown) {
  if (isDeepEqual(value, sent)) return true;
  const [here, known, wanted] = [textsOf(value), textsOf(before), textsOf(sent)];
  const added = wanted.filter(text => countIn(wanted, text) > countIn(known, text));
  return added.length > 0 && added.every(text => countIn(here, text) >= countIn(wanted, text));
}

/** The names of the fields that the save has changed, and that have come back with this version of the record. */
function arrivedFields<T extends object>({ before, sent }: Sending<T>, stored: T, known: T, fresh: T) {
  const hasArrived = (field: keyof T) =>
    !isDeepEqual(before[field], sent[field]) &&
    shows(fresh[field], before[field], stored[field]) &&
    !shows(known[field], before[field], stored[field]);
  return (Object.keys(sent) as (keyof T)[]).filter(hasArrived);
}

/** A list's new entry, and the same one in the server's record: with an id of its own, or a file with its address there. */
type Returned = readonly [sent: unknown, fresh: unknown];

function returnedIn(before: unknown, sent: unknown, fresh: unknown): Returned[] {
  if (isPlainRecord(sent) && isPlainRecord(fresh)) {
    const known = isPlainRecord(before) ? before : {};
    return Object.keys(sent).flatMap(field => returnedIn(known[field], sent[field], fresh[field]));
  }
  if (!Array.isArray(sent) || !Array.isArray(fresh)) return [];
  const known = Array.isArray(before) ? before : [];
  const [knownKeys, keys, freshKeys] = [keysOf(known), keysOf(sent), keysOf(fresh)];
  const added = fresh.filter((_, i) => !keys.includes(freshKeys[i]!));
  return sent.flatMap((entry, i): Returned[] => {
    const [knownPlace, freshPlace] = [knownKeys.indexOf(keys[i]!), freshKeys.indexOf(keys[i]!)];
    if (freshPlace >= 0) return returnedIn(known[knownPlace], entry, fresh[freshPlace]);
    const found = added.findIndex(each => shows(each, undefined, entry));
    // One that was there before the save has been removed elsewhere.
    if (knownPlace >= 0 || found < 0) return [];
    const [same] = added.splice(found, 1);
    return [[entry, same], ...returnedIn(undefined, entry, same)];
  });
}

/** The value with its new entries as they are in the server's record, so that a merge finds them there. */
function withReturned(value: unknown, returned: readonly Returned[]) {
  const left = [...returned];
  const replace = (part: unknown): unknown => {
    const place = left.findIndex(([sent]) => isDeepEqual(sent, part));
    if (place >= 0) return left.splice(place, 1)[0]![1];
    if (Array.isArray(part)) return part.map(replace);
    if (!isPlainRecord(part)) return part;
    const fields = Object.fromEntries(Object.entries(part).map(([field, each]) => [field, replace(each)]));
    // One that this device has given an id is still the same when it is reworded.
    const fresh = part.id && returned.find(([sent]) => isPlainRecord(sent) && sent.id === part.id)?.[1];
    return isPlainRecord(fresh) ? { ...fresh, ...fields, id: fresh.id } : fields;
  };
  return replace(value);
}

/**
 * What a form shows after its record has changed from `known` to `fresh`: the newest version, with what the person has
 * changed (`mergeChanges`). What has arrived of the last save, although its answer was lost, is no change any more. So it
 * isn't added twice, and can be taken back.
 */
export function followRecord<T extends object>(
  known: T,
  mine: T,
  fresh: T,
  sending?: Sending<T>,
  together?: Together<T>,
): T {
  if (!sending) return mergeChanges(known, mine, fresh, together);
  const { sent, asStored = values => values } = sending;
  const stored = asStored(sent);
  const arrived = arrivedFields(sending, stored, known, fresh);
  const arrivedOf = (values: T) => {
    const written = asStored(values);
    const fields = arrived.map(field => [
      field,
      withReturned(written[field], returnedIn(sending.before[field], stored[field], fresh[field])),
    ]);
    return Object.fromEntries(fields) as Partial<T>;
  };
  return mergeChanges({ ...known, ...arrivedOf(sent) }, { ...mine, ...arrivedOf(mine) }, fresh, together);
}
