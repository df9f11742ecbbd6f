/*
 * Runs the search for unused exports on tiny apps, each written to a temporary folder that is
 * deleted afterwards. The first table holds ways of using an export, none of which may lead to a
 * fault. The second pairs an app with the exact sentences expected of it. Both compare the whole
 * list, so a fault too many or one worded differently fails the row as well.
 */
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { expect, test } from 'vitest';
import { findExportFaults, KEPT_EXPORTS } from './exports';

/** What is said of an app of these files. */
function faultsOf(files: Record<string, string>) {
  const folder = mkdtempSync(join(tmpdir(), 'exports-'));
  // The search lists the files of these folders and would throw where one is missing. `src` isn't
  // among them because each row brings a file in it; a row without one needs the folder made here.
  for (const name of ['server', 'scripts', 'tests', 'bench']) mkdirSync(join(folder, name));
  // The search reads both of these files in every app, so they exist, empty, unless a row has its
  // own text for them: `files` comes last and wins.
  for (const [name, text] of Object.entries({ 'index.ts': '', [KEPT_EXPORTS]: '', ...files })) {
    mkdirSync(dirname(join(folder, name)), { recursive: true });
    writeFileSync(join(folder, name), text);
  }
  const faults = findExportFaults(folder);
  rmSync(folder, { recursive: true });
  return faults;
}

/**
 * The line break at the end matters to rows that append code: declarations are only recognized at
 * the start of a line.
 */
const A = 'export const a = 1;\n';
/**
 * Has to repeat the sentence in `findExportFaults` word for word.
 */
const unused = (file: string, name = 'a') =>
  `${file}: nothing but tests uses "${name}". Use it or delete it, or list it in ${KEPT_EXPORTS} if the protocol gives it.`;

// `Object.values(all)` names no member, so the use is noted as "src/a.ts *", which counts for
// every export of that file. In the last row, `(1);` gives src/b.ts some code of its own; without
// it, the file would be reported for only passing on.
test.each<[string, Record<string, string>]>([
  ['by its alias, under another name', { 'src/a.ts': A, 'index.ts': "import { a as b } from '@/a';\nb();" }],
  ['over several lines', { 'src/a.ts': A, 'server/b.ts': "import {\n  type C,\n  a,\n} from '../src/a';" }],
  ['as a member of the whole module', { 'src/a.ts': A, 'index.ts': "import * as all from './src/a';\nall.a();" }],
  ['with the whole module', { 'src/a.ts': A, 'index.ts': "import * as all from './src/a';\nObject.values(all);" }],
  ['when it is loaded later', { 'src/a.ts': A, 'index.ts': "const b = async () => (await import('@/a')).a;" }],
  ['from a module loaded later', { 'src/a.ts': A, 'index.ts': "const { a } = await import('@/a');" }],
  ['as the default', { 'src/a.ts': 'export default 1;', 'index.ts': "import b from '@/a';" }],
  [
    'as a part of something',
    { 'src/a.ts': 'export const { a, b: c } = d;', 'index.ts': "import { a, c } from '@/a';" },
  ],
  ['in each platform’s form', { 'src/a/index.ts': A, 'src/a/index.web.ts': A, 'index.ts': "import { a } from '@/a';" }],
  ['in its own file', { 'src/a.ts': `${A}setTimeout(() => a);` }],
  ['in its own file, with a type', { 'src/a.ts': 'export const a: number = 1;\nsetTimeout(() => (b ? a : c));' }],
  [
    'in its own file, by the name of its type',
    { 'src/a.ts': 'export const Kind = {};\nexport type Kind = keyof typeof Kind;\nsetTimeout((b: Kind) => b);' },
  ],
  [
    'by the file that passes it on',
    { 'src/a.ts': A, 'src/b.ts': "export { a } from './a';\n(1);", 'index.ts': "import { a } from '@/b';" },
  ],
])('an export counts as used %s', (_, files) => {
  expect(faultsOf(files)).toEqual([]);
});

// Uses are noted by file and name: "src/b.ts a" doesn't help the `a` of src/a.ts. A listed name is
// struck off only when its export is found unused, so one that is used stays on the list and is
// reported.
test.each<[string, Record<string, string>, string[]]>([
  ['nobody imports', { 'src/a.ts': A }, [unused('src/a.ts')]],
  [
    'only comments and texts name',
    { 'src/a.ts': `${A}// See a.\nfetch('a');`, 'index.ts': "/* import { a } from '@/a'; */ const a = 1;" },
    [unused('src/a.ts')],
  ],
  [
    'has the name of a field',
    { 'src/a.ts': `${A}fetch({ a: 1 });\ninterface B {\n  a?: number;\n}` },
    [unused('src/a.ts')],
  ],
  ['only a test imports', { 'src/a.ts': A, 'src/a.test.ts': "import { a } from './a';" }, [unused('src/a.ts')]],
  [
    'another file has too, which is used',
    { 'src/a.ts': A, 'src/b.ts': A, 'index.ts': "import { a } from '@/b';" },
    [unused('src/a.ts')],
  ],
  [
    'only its own type refers to',
    { 'src/a.ts': 'export const Answer = record({});\nexport type Answer = Decoded<typeof Answer>;' },
    [unused('src/a.ts', 'Answer')],
  ],
  [
    'only the type of its values refers to',
    { 'src/a.ts': "export const Kind = { A: 'a' } as const;\nexport type Kind = (typeof Kind)[keyof typeof Kind];" },
    [unused('src/a.ts', 'Kind')],
  ],
  ['is listed', { 'src/a.ts': `${A}export const b = 1;`, [KEPT_EXPORTS]: '# Kept\n\nsrc/a.ts\n  a b\n' }, []],
  [
    'is listed though it is used',
    { 'src/a.ts': A, 'index.ts': "import { a } from '@/a';", [KEPT_EXPORTS]: 'src/a.ts\n  a\n' },
    [`${KEPT_EXPORTS}: "src/a.ts a" is used by now, or gone. Take it off the list.`],
  ],
  [
    'a file does nothing but pass on',
    { 'src/a.ts': A, 'src/b.ts': "// All of it.\nexport { a } from './a';", 'index.ts': "import { a } from '@/b';" },
    ['src/b.ts only passes on what others export: import it from there, and delete this file.'],
  ],
  [
    'a file passes on with all others',
    { 'src/a.ts': A, 'src/b.ts': "export * from './a';", 'index.ts': "import { a } from '@/a';\na();" },
    ['src/b.ts only passes on what others export: import it from there, and delete this file.'],
  ],
])('what is said of an export that %s', (_, files, faults) => {
  expect(faultsOf(files)).toEqual(faults);
});
