import { isPlainRecord } from '@/core/utils/values';

type Path = readonly (string | number)[];

/** Deep enough to overflow the stack of whatever recurses through it. */
const deepRecord: unknown = JSON.parse(`${'{"a":'.repeat(20_000)}1${'}'.repeat(20_000)}`);

const MISSING = Symbol('missing');
const always = { null: null, missing: MISSING, 'nested without end': deepRecord };
const forText = {
  'a number': 7,
  'a record': { a: 7 },
  'very long': 'long '.repeat(10_000),
  'a name that every object has': '__proto__',
};
const forNumber = { 'a word': 'seven', '1e308': 1e308, '9e15': 9e15 };

/** The bad values to try in place of this honest one, by name. */
function badValuesFor(honest: unknown): Record<string, unknown> {
  if (typeof honest === 'number') return { ...always, ...forNumber };
  if (typeof honest === 'boolean') return { ...always, 'a word': 'seven', 'a record': { a: 7 } };
  if (Array.isArray(honest)) return { ...always, 'a number': 7, 'a record': { a: 7 } };
  if (isPlainRecord(honest)) return { ...always, 'a number': 7, 'a list': [7] };
  if (honest === null) return { ...always, 'a word': 'seven', 'a list': [null], '1e308': 1e308 };
  const isTime = /^\d{4}-\d\d-\d\dT/.test(String(honest));
  return { ...always, ...forText, ...(isTime && { '1e308': 1e308, 'far ahead': '2150-01-01T00:00:00.000Z' }) };
}

/** Every place in the value. Of a list only the first entry: the others are the rest of the batch. */
function* placesIn(value: unknown, path: Path = []): Generator<[Path, unknown]> {
  yield [path, value];
  if (Array.isArray(value) && value.length > 0) yield* placesIn(value[0], [...path, 0]);
  if (isPlainRecord(value)) for (const [name, field] of Object.entries(value)) yield* placesIn(field, [...path, name]);
}

function replaced(value: unknown, [step, ...rest]: Path, bad: unknown): unknown {
  if (step === undefined) return bad === MISSING ? undefined : bad;
  const inner = replaced((value as Record<string, unknown>)[step], rest, bad);
  // JSON has no holes in lists.
  if (Array.isArray(value)) return [inner ?? null, ...value.slice(1)];
  const copy = { ...(value as object), [step]: inner };
  if (inner === undefined) delete copy[step];
  return copy;
}

export interface Spoiled {
  /** Where the bad value is, as in "messages.0.content.message". Empty for the payload itself. */
  place: string;
  how: string;
  payload: unknown;
}

/** The payload with one bad value at a time, at every depth. */
export function* spoil(honest: unknown): Generator<Spoiled> {
  for (const [path, value] of placesIn(honest)) {
    for (const [how, bad] of Object.entries(badValuesFor(value))) {
      yield { place: path.join('.'), how, payload: replaced(structuredClone(honest), path, bad) };
    }
  }
}
