import { mergeChanges, type Together } from '@/core/utils/mergeChanges';
import { isDeepEqual, isPlainRecord } from '@/core/utils/values';
import { uploadedAs } from './upload/uploadedAs';

/** A save whose answer may get lost. */
export interface Sending<T> {
  /** The record as it was known before. */
  before: T;
  sent: T;
  /** `sent` as the server returns it, if it writes something differently. */
  stored?: T;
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

/** The fields that the save has changed, and that have come back with this version of the record. */
function arrivedFields<T extends object>({ before, sent, stored = sent }: Sending<T>, known: T, fresh: T) {
  const hasArrived = (field: keyof T) =>
    !isDeepEqual(before[field], sent[field]) &&
    shows(fresh[field], before[field], stored[field]) &&
    !shows(known[field], before[field], stored[field]);
  return Object.fromEntries(Object.entries(sent).filter(([field]) => hasArrived(field as keyof T))) as Partial<T>;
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
  const arrived = sending && arrivedFields(sending, known, fresh);
  return mergeChanges({ ...known, ...arrived }, mine, fresh, together);
}
