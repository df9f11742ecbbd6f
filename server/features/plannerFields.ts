import { randomUUID } from 'node:crypto';
import type { PersonsField } from '@/core/network/services/plannerFields';
import { listOf, optionalText, recordOr, records, text, type Body } from '../kernel/reading';
import { readRule, type Rule, type Span } from './plannerRepeats';

export interface Check {
  id: string;
  title: string;
}

/**
 * Each occurrence's entries have ids of their own, so that a change of one names its day. They are made from the
 * occurrence's id and the stored one, which all occurrences share.
 */
export const checkIdOn = (occurrenceId: string, { id }: Check) => `${occurrenceId}.${id}`;

/** Devices may still name an entry by the stored id alone, as it once was on all days. */
export function splitCheckId(id: string) {
  const [storedId = '', occurrenceId] = id.split('.').reverse();
  return { storedId, occurrenceId };
}

const LONGEST_TEXT = 10_000;

const short = (value: unknown) => optionalText(value, 1000) ?? '';
const long = (value: unknown) => optionalText(value, LONGEST_TEXT) ?? '';
const files = (value: unknown) => records(value).map(file => recordOr(file, {}, LONGEST_TEXT));

/** An entry keeps its id. Any other id that a request names is not used. */
const readCheck = (check: Body, known: Check[]): Check => ({
  id: randomUUID(),
  ...known.find(({ id }) => id === splitCheckId(optionalText(check.id) ?? '').storedId),
  title: text(check.title, 1000),
});

/** The days are columns of their own, and the rule is read as a whole. */
type OwnField = Exclude<PersonsField, keyof Span | keyof Rule>;

type Reader = (value: unknown, known?: never) => unknown;

/** How each field that the person sets is read from a request. */
const readers = {
  event_type: (value: unknown) => (value === 'EVENT' ? 'EVENT' : 'TASK'),
  title: long,
  name: short,
  content: long,
  priority: short,
  priority_level_id: short,
  label: short,
  check_list: (value: unknown, known: Check[] = []) => records(value).map(check => readCheck(check, known)),
  attachment_files: files,
  images: files,
} satisfies Record<OwnField, Reader>;

type OwnFields = { [Name in OwnField]: ReturnType<(typeof readers)[Name]> };

/** What the person has set of an occurrence, save its days. */
export interface Fields extends OwnFields {
  links: string[];
  rule: Rule;
}

/** What a request leaves out stays as it is in a known item. */
export function readFields(body: Body, known?: Fields): Fields {
  const read = <Name extends keyof Fields>(name: Name, reader: Reader) =>
    (known && body[name] === undefined ? known[name] : reader(body[name], known?.[name] as never)) as Fields[Name];
  const own = Object.entries(readers).map(([name, reader]) => [name, read(name as OwnField, reader)]);
  const fields = Object.fromEntries(own) as OwnFields;
  return {
    ...fields,
    ...(fields.event_type === 'EVENT' && { priority: '', label: '' }),
    links: read('links', value => listOf(value, long).slice(0, 100)),
    rule: known && body.repeat_type === undefined ? known.rule : readRule(body),
  };
}
