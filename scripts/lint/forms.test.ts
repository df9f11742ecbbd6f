import { readdirSync, readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { expect, test } from 'vitest';

const src = fileURLToPath(new URL('../../src/', import.meta.url));

const CALL = /\buseCheckedForm(?:<\w+>)?\(\s*(\{[^;]*?\}|[^,;]+?)\s*[,)]/g;
const LITERAL = /'[^']*'|\b(?:null|true|false|undefined)\b|\bas [^,}]+|\w+:/g;

/**
 * The first arguments of the source's forms that aren't constants. One that is filled from a stored record would hide from
 * the form that there is something to fetch anew before it is saved.
 */
function findFilled(source: string): string[] {
  const isTopLevel = (name: string) =>
    new RegExp(String.raw`^(?:export )?const ${name}\b|^import [^;]*\b${name}\b[^;]* from`, 'm').test(source);
  const isConstant = (fields: string) =>
    fields.startsWith('{') ? !/[a-z]/i.test(fields.replace(LITERAL, '')) : /^\w+$/.test(fields) && isTopLevel(fields);
  return [...source.matchAll(CALL)].map(([, fields = '']) => fields).filter(fields => !isConstant(fields));
}

test.each([
  ['const EMPTY = { name: "" };\nuseCheckedForm(EMPTY, rules)', []],
  ["import { EMPTY } from './form';\nuseCheckedForm(\n  EMPTY,\n  rules,\n)", []],
  ["useCheckedForm({ name: '', day: null as Date | null, list: [] }, rules)", []],
  ["useCheckedForm({ name: shop.name, city: '' }, rules)", ["{ name: shop.name, city: '' }"]],
  ['useCheckedForm({ name }, rules)', ['{ name }']],
  ['const start = 1;\nuseCheckedForm(valuesOf(start), rules)', ['valuesOf(start']],
  ['function Form({ start }) {\n  const form = useCheckedForm(start, rules);', ['start']],
])('%s', (source, filled) => {
  expect(findFilled(source)).toEqual(filled);
});

/** A card's number begins with the code of the person's country, which isn't known yet when the file is loaded. */
const MADE_LATER = 'CreateBusinessCardScreen.tsx: useCheckedForm(empty,';

test('each form names its fields by a constant, and is filled by its `start` or its `record`', () => {
  const files = (readdirSync(src, { recursive: true }) as string[]).filter(file => /(?<!\.test)\.tsx?$/.test(file));
  const faults = files.flatMap(file =>
    findFilled(readFileSync(src + file, 'utf8')).map(fields => `${file}: useCheckedForm(${fields}, ...`),
  );
  expect(faults.filter(fault => !fault.includes(MADE_LATER))).toEqual([]);
});
