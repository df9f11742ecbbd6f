/**
 * The vocabulary for decoding what the back-end sends. A shape checks a value at run time, and its type is derived
 * from it:
 *
 *     export const Bookmark = record({ id }, { name: label, created_at: time });
 *     export type Bookmark = Decoded<typeof Bookmark>;
 *
 * Decoding is tolerant. A bad optional field becomes absent. A record without a required field is dropped from its
 * list, or fails the call if it is the whole answer. Unknown fields pass through, because records are sent on whole.
 */
import * as v from 'valibot';
import { markedAsUtc, utcToTimestamp } from '@/core/storage/database/rows';
import { isPlainRecord } from '@/core/utils/values';
import { brokenFailure } from './failure';

export type Shape<T = unknown> = v.GenericSchema<unknown, T>;
export type Decoded<S extends Shape> = v.InferOutput<S>;

/** The decoded value, or undefined if it doesn't fit. */
export function tryDecode<T>(shape: Shape<T>, value: unknown): T | undefined {
  const result = v.safeParse(shape, value);
  return result.success ? result.output : undefined;
}

/** The decoded value. Throws an "unreadable" failure if it doesn't fit. */
export function decode<T>(shape: Shape<T>, value: unknown): T {
  const result = v.safeParse(shape, value);
  if (result.success) return result.output;
  // Only the place is logged: the value may be personal.
  console.warn('CheckRequest: the back-end sent something unreadable at', v.getDotPath(result.issues[0]) ?? 'the top');
  throw brokenFailure('unreadable');
}

// --- Single values ---

/** `convert` normalises the formats that a back-end may send; `isGood` validates the result. */
export const converted = <T>(convert: (value: unknown) => unknown, isGood: (value: unknown) => boolean): Shape<T> =>
  v.pipe(v.unknown(), v.transform(convert), v.custom<T>(isGood));

const toText = (value: unknown) => (Number.isSafeInteger(value) ? String(value) : value);
const toNumber = (value: unknown) => (typeof value === 'string' && value.trim() ? Number(value) : value);
const isBetween = (value: unknown, min: number, max: number) =>
  typeof value === 'number' && value >= min && value <= max;

/** A string of any length: user content is never truncated. */
export const text: Shape<string> = v.string();

const LONGEST_LABEL = 1000;
const cut = (whole: string) =>
  whole.length > LONGEST_LABEL ? whole.slice(0, LONGEST_LABEL).replace(/[\uD800-\uDBFF]$/, '') : whole;

/** A name or a title. Lists sort and render many of them, so an absurdly long one is truncated. */
export const label: Shape<string> = v.pipe(v.string(), v.transform(cut));

const isCode = (value: unknown) => typeof value === 'string' && value.length <= LONGEST_LABEL;

/** A short text that may come as a number, and may be empty: a phone number, a kind, the id of another record. */
export const code = converted<string>(toText, isCode);

/** Stores keep records by id in plain objects, which already have something under names like "__proto__". */
const isInherited = (name: unknown) => String(name) in Object.prototype;

/** A `code` that isn't empty, and that records can be kept by. */
export const id = converted<string>(toText, value => isCode(value) && value !== '' && !isInherited(value));

/** For an id that the app sends back inside its record, where it must keep its type. */
export const idAsSent = v.custom<string | number>(value => isCode(toText(value)));

/** A value of any length that only the server understands, and that the app sends back or hashes with. */
export const handle = converted<string>(toText, value => typeof value === 'string');

/** Sent in a request header, which allows only printable ASCII. */
export const token: Shape<string> = v.pipe(v.string(), v.regex(/^[ -~]{1,16384}$/));

export const oneOf = <const Word extends string>(...words: Word[]): Shape<Word> => v.picklist(words);

/** Also accepts a numeric string. */
export const number = converted<number>(toNumber, value =>
  isBetween(value, Number.MIN_SAFE_INTEGER, Number.MAX_SAFE_INTEGER),
);

/** A message's number in its chat. Bounded, because read marks only rise and would keep an absurd value forever. */
export const serial = converted<number>(toNumber, value => Number.isSafeInteger(value) && (value as number) < 2 ** 31);

const FLAGS = new Map<unknown, boolean>([
  ...[true, 1, '1', 'true', 'True'].map(form => [form, true] as const),
  ...[false, 0, '0', 'false', 'False'].map(form => [form, false] as const),
]);

export const flag = converted<boolean>(
  value => FLAGS.get(value),
  value => value !== undefined,
);

// --- Times ---

const [EARLIEST, LATEST] = [Date.UTC(1900, 0), Date.UTC(10_000, 0)];
/** The limits for times that only move forward. They are fixed, because the device's clock may be years off. */
const [EARLIEST_MARK, LATEST_MARK] = [Date.UTC(2000, 0), Date.UTC(2100, 0)];

/** A timestamp below 1e11 is in seconds: as milliseconds it would be before 1974. */
const inMilliseconds = (count: number) => (count < 1e11 ? count * 1000 : count);
const isTimeText = (value: unknown, latest: number) =>
  typeof value === 'string' && value.length < 100 && isBetween(utcToTimestamp(value), EARLIEST, latest);
const isTimestamp = (value: unknown, latest: number, earliest = 0): value is number =>
  typeof value === 'number' && isBetween(inMilliseconds(value), earliest, latest);

function toTimeText(value: unknown) {
  if (value === 0 || value === '') return null;
  return isTimestamp(value, LATEST) ? new Date(inMilliseconds(value)).toISOString() : value;
}

function toInstant(value: unknown) {
  const text = toTimeText(value);
  return typeof text === 'string' ? markedAsUtc(text.trim()) : text;
}

const isTimeOrNone = (value: unknown) => value === null || isTimeText(value, LATEST);

/**
 * An instant as text. Without a time zone it is UTC, and gets the "Z" that everybody behind needs. Seconds or
 * milliseconds since 1970 are turned into a text. 0 and "" mean no date, and become null.
 */
export const time = converted<string | null>(toInstant, isTimeOrNone);

/** A day, or the time on the clocks of some place. Without a time zone it is the same wherever it is read. */
export const localTime = converted<string | null>(toTimeText, isTimeOrNone);

/** A time that is stored as a fetch mark and sent back as it came. An absurd one would hide all later changes. */
export const mark: Shape<string | number> = v.custom<string | number>(
  value => isTimeText(value, LATEST_MARK) || isTimestamp(value, LATEST_MARK, EARLIEST_MARK),
);

/** A `time` that is shown and also becomes a fetch mark. */
export const timeAndMark = converted<string>(toInstant, value => isTimeText(value, LATEST_MARK));

/** When a record last changed, in the server's own unit. The highest one wins, so an absurd one would stay forever. */
export const version = converted<number>(
  value => (typeof value === 'string' ? Number(value) || utcToTimestamp(value) : value),
  value => isTimestamp(value, LATEST_MARK),
);

// --- Opaque values ---

/** Storing and copying a value recurse through it, and would overflow the stack on a very deep one. */
const DEEPEST = 32;
const isShallow = (value: unknown, depth = DEEPEST): boolean =>
  typeof value !== 'object' ||
  value === null ||
  (depth > 0 && Object.values(value).every(inner => isShallow(inner, depth - 1)));

/** For a value that is only stored or passed on. Give it a real shape before you read from it. */
export const anything: Shape = v.custom(isShallow);

/** Passes unchecked, and may be missing: for a value that is decoded in a second step. */
export const undecoded: Shape = v.optional(v.unknown());

/** For a response or event whose payload is ignored. */
export const unread: Shape<void> = v.pipe(
  v.unknown(),
  v.transform(() => {}),
);

/** For an answer that means yes unless it is empty. */
export const notEmpty: Shape<boolean> = v.pipe(v.unknown(), v.transform(Boolean));

// --- Combining shapes ---

/** Replaces a missing, null or bad value. */
export const orElse = <T>(shape: Shape<T>, standIn: NoInfer<T>): Shape<T> => v.fallback(shape, () => standIn);

/** Null for an answer that is empty or can't be read. */
export const orNull = <T>(shape: Shape<T>) => orElse<T | null>(shape, null);

/** The client gives the server's message in place of missing data. */
export const orMessage = <T>(shape: Shape<T>): Shape<T | string> => v.union([shape, v.string()]);

/**
 * For what a change answers. The server has made it, and whoever is told of a failure would make it again. So an
 * unreadable answer counts as one without data.
 */
export const ofChange = <T>(shape: Shape<T>): Shape<T | string> =>
  v.fallback(orMessage(shape), () => reportDropped('the answer to a change') ?? '');

/** For a record of lists: without data, all of them are empty. */
export const orNoData = <T>(shape: Shape<T>): Shape<T> =>
  v.pipe(
    v.unknown(),
    v.transform(sent => (sent && typeof sent !== 'string' ? sent : {})),
    shape,
  );

/** Narrows a shape: a value that fails the check is a bad one. */
export const where = <T>(shape: Shape<T>, isGood: (value: T) => boolean): Shape<T> => v.pipe(shape, v.check(isGood));

const reported = new Set<string>();

/** Logs each kind of dropped value once, so that a shape that is too strict doesn't go unnoticed. */
function reportDropped(what: string): undefined {
  if (!reported.has(what)) console.warn('CheckRequest: the back-end sent something unreadable, dropped', what);
  reported.add(what);
}

/** Valibot also calls the fallback for a missing field, with no result. Nothing was dropped then. */
const orAbsent = <T>(shape: Shape<T>, what: string) =>
  v.fallback(v.nullish(shape), result => result && reportDropped(what));

const listsWithGaps = new WeakSet<readonly unknown[]>();

/** Whether decoding dropped an entry of this list. If so, an item missing from it may still exist on the server. */
export const hasGaps = (entries: readonly unknown[]) => listsWithGaps.has(entries);

function closeGaps<T>(entries: (T | null | undefined)[]): T[] {
  const good = entries.filter(entry => entry !== undefined && entry !== null);
  if (good.length < entries.length) listsWithGaps.add(good);
  return good;
}

/** A bad entry is dropped alone. */
export const list = <T>(entry: Shape<T>): Shape<T[]> =>
  v.pipe(v.array(orAbsent(entry, 'a list entry')), v.transform(closeGaps<T>));

/** For a required list that a back-end may send as null, or leave out, when it is empty. */
export const listOrNone = <T>(entry: Shape<T>): Shape<T[]> => v.nullish(list(entry), () => []);

/** For a list that is the whole answer: without entries, the server's message may come in its place. */
export const listOrMessage = <T>(entry: Shape<T>): Shape<T[]> =>
  v.pipe(
    orMessage(listOrNone(entry)),
    v.transform(found => (typeof found === 'string' ? [] : found)),
  );

/** For a list that is useless with an entry missing: one bad entry makes all of it bad. */
export const wholeList = <T>(entry: Shape<T>): Shape<T[]> => v.array(entry);

/** The same of a list that is null, or left out, when it is empty. */
export const wholeListOrNone = <T>(entry: Shape<T>): Shape<T[]> => v.nullish(wholeList(entry), () => []);

/** Makes a copy, which is much faster than deleting fields: this runs for every record of every response. */
function withoutAbsent<T>(fields: Record<string, unknown>): T {
  const present: Record<string, unknown> = {};
  for (const name in fields) if (fields[name] !== undefined) present[name] = fields[name];
  return present as T;
}

/** Valibot alone would take an array for a record. */
const plain = <T>(fields: v.GenericSchema<Record<string, unknown>>): Shape<T> =>
  v.pipe(v.custom<Record<string, unknown>>(isPlainRecord), fields, v.transform(withoutAbsent<T>));

/** A record with free keys, such as user ids. A bad value is dropped alone. */
export const dictionary = <T>(value: Shape<T>): Shape<Record<string, T>> =>
  plain(v.record(v.string(), v.fallback(v.optional(value), undefined)));

export type SentRecord = Record<string, unknown>;
type Fields = Record<string, Shape>;
type Flat<T> = { [Name in keyof T]: T[Name] };
type RecordOf<Required extends Fields, Optional extends Fields> = Flat<
  { [Name in keyof Required]: Decoded<Required[Name]> } & { [Name in keyof Optional]?: Decoded<Optional[Name]> | null }
>;

/**
 * First the fields without which the record is useless, then the optional ones. Those may also be null, which clears
 * the stored value. The schema is built on first use, so that hundreds of shapes cost next to nothing at start-up.
 */
export function record<Required extends Fields, Optional extends Fields = Record<never, Shape>>(
  required: Required,
  optional?: Optional,
): Shape<RecordOf<Required, Optional>> {
  let built: Shape<RecordOf<Required, Optional>> | undefined;
  const build = () => {
    const tolerant = Object.entries(optional ?? {}).map(([name, shape]) => [name, orAbsent(shape, name)]);
    return v.objectWithRest({ ...required, ...Object.fromEntries(tolerant) }, orAbsent(anything, 'an unknown field'));
  };
  return v.lazy(() => (built ??= plain(build())));
}

/** Completes a record, as it was sent, before it is decoded: what the protocol lets out may follow from the rest. */
export const completed = <T>(complete: (sent: SentRecord) => SentRecord, shape: Shape<T>): Shape<T> =>
  v.pipe(
    v.unknown(),
    v.transform(sent => (isPlainRecord(sent) ? complete(sent) : sent)),
    shape,
  );

/** A `record` whose type admits further fields, because what it holds depends on its kind. */
export const openRecord: <Required extends Fields, Optional extends Fields>(
  required: Required,
  optional: Optional,
) => Shape<RecordOf<Required, Optional> & Record<string, unknown>> = record;

/** Any record. Like `anything`, it is only stored or passed on. */
export const anyRecord = dictionary(anything);

/**
 * An answer with the changes since a mark, and the next mark in `last_updated_at`. If a change was dropped, the mark
 * becomes absent, so that the next request asks for that change again. Responses then grow until the server sends it
 * readably, which is better than losing a message.
 */
export function changes<Lists extends Record<string, Shape<unknown[]>>>(lists: Lists) {
  const answer = record(lists, { last_updated_at: mark });
  const isComplete = (decoded: Record<string, unknown>) =>
    !Object.keys(lists).some(name => hasGaps(decoded[name] as unknown[]));
  return v.pipe(
    answer,
    v.transform(decoded => (isComplete(decoded) ? decoded : { ...decoded, last_updated_at: undefined })),
  ) as typeof answer;
}
