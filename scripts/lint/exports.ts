import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path/posix';

/*
 * Finds exports that nothing uses. It reads import and export statements as text, in a tenth of the time that a compiler
 * would take; the formatter makes them all look alike.
 */

/** What may stay unused: each file, with its exports in indented lines. */
export const KEPT_EXPORTS = 'scripts/lint/keptExports.txt';

const FOLDERS = ['src', 'server', 'scripts', 'tests', 'bench'];
const ALIASES: Record<string, string> = { '@/': 'src/', '@server/': 'server/', '@tests/': 'tests/' };
const TEST = /\.test\.tsx?$|^(server\/)?tests\//;

const STRING_OR_COMMENT = /'(?:[^'\\\n]|\\.)*'|"(?:[^"\\\n]|\\.)*"|`(?:[^`\\]|\\.)*`|\/\*[\s\S]*?\*\/|\/\/.*/g;
const IMPORT = /^(?:import|export)\b([^;'"]*) from '([^']+)';/gm;
const DYNAMIC_IMPORT = /(?:\{([^{}]*)\} = await )?\bimport\(\s*'([^']+)'\s*\)(?:\)\.(\w+))?/g;
const DECLARATION =
  /^export (?:(default)|(?:abstract |async |declare )*(?:const|let|function\*?|class|enum|interface|type) ([\w$]+))/gm;
const EXPORT_LIST = /^export (?:(?:type )?\{([^}]*)\}|const [{[]([^=]*)[}\]] =)/gm;
/** Many a type is made of a value and has its name. That doesn't count as a use of the value. */
const TYPE_OF_VALUE = /^export type (\w+) = .*\btypeof \1\b.*;/gm;
/** The name of a field or parameter, as in `{ name: 1 }`. What is declared with its type counts. */
const FIELD = /(?<!\b(?:const|let|case) |[\w$])[\w$]+\??:/g;
/** Not the fields of other things, though `...name` counts. */
const WORD = /(?<!(?<!\.\.)\.|[\w$])[\w$]+/g;

/** Means every export: the module was taken as a whole. */
const ALL = '*';

const entriesOf = (list = '') =>
  list
    .split(',')
    .map(entry => entry.trim().replace(/^type |^\.\.\.| = .*/g, ''))
    .filter(Boolean)
    .map(entry => entry.split(/ as |: /));

/** What a file takes from other modules, each as it is written there. */
function* importsOf(source: string): Generator<[module: string, name: string]> {
  for (const [, clause = '', module = ''] of source.matchAll(IMPORT)) {
    for (const [name = ''] of entriesOf(clause.match(/\{([^}]*)\}/)?.[1])) yield [module, name];
    if (/^(?: type)? \w+(?:,|$)/.test(clause)) yield [module, 'default'];
    const namespace = clause.match(/\* as (\w+)/)?.[1];
    if (!namespace) continue;
    const [, ...uses] = source.matchAll(new RegExp(String.raw`\b${namespace}\b(?:\.(\w+))?`, 'g'));
    for (const [, name = ALL] of uses) yield [module, name];
  }
  for (const [, list, module = '', member = ALL] of source.matchAll(DYNAMIC_IMPORT)) {
    for (const [name = ''] of list ? entriesOf(list) : [[member]]) yield [module, name];
  }
}

const exportsOf = (source: string) => [
  ...[...source.matchAll(DECLARATION)].map(([, byDefault, name]) => byDefault ?? name!),
  ...[...source.matchAll(EXPORT_LIST)].flatMap(([, list, pattern]) =>
    entriesOf(list ?? pattern).map(pair => pair.at(-1)!),
  ),
];

/** An export among them is used in its own file. */
function repeatedWords(source: string) {
  const written = source.replace(STRING_OR_COMMENT, part => (part.startsWith('`') ? part : ''));
  const code = written.replace(TYPE_OF_VALUE, '').replace(FIELD, '');
  const [seen, repeated] = [new Set<string>(), new Set<string>()];
  for (const [word] of code.matchAll(WORD)) (seen.has(word) ? repeated : seen).add(word);
  return repeated;
}

function readSources(root: string) {
  const paths = FOLDERS.flatMap(folder =>
    (readdirSync(join(root, folder), { recursive: true }) as string[]).map(name =>
      join(folder, name.replaceAll('\\', '/')),
    ),
  );
  const sources = new Map<string, string>();
  /** An import without an ending stands for every platform's form of the file. */
  const filesOf = new Map<string, string[]>();
  for (const path of ['index.ts', ...paths.filter(path => /\.tsx?$/.test(path))]) {
    const source = readFileSync(join(root, path), 'utf8');
    const code = source.replace(STRING_OR_COMMENT, part => (part.startsWith('/') ? '' : part));
    sources.set(path, code);
    const exact = path.replace(/\.tsx?$/, '');
    const anyForm = exact.replace(/\.(web|node|d)$/, '');
    for (const module of new Set([exact, anyForm, anyForm.replace(/\/index$/, '')])) {
      filesOf.set(module, [...(filesOf.get(module) ?? []), path]);
    }
  }
  return { sources, filesOf };
}

function readKept(root: string) {
  const kept = new Set<string>();
  let file = '';
  for (const line of readFileSync(join(root, KEPT_EXPORTS), 'utf8').split('\n')) {
    if (/^\s/.test(line)) for (const name of line.trim().split(' ')) kept.add(`${file} ${name}`);
    else if (!line.startsWith('#')) file = line;
  }
  return kept;
}

/** Sentences that say what to do. */
export function findExportFaults(root: string): string[] {
  const { sources, filesOf } = readSources(root);
  const used = new Set<string>();
  for (const [path, source] of sources) {
    if (TEST.test(path)) continue;
    for (const [module, name] of importsOf(source)) {
      const alias = Object.keys(ALIASES).find(start => module.startsWith(start));
      const target = alias ? module.replace(alias, ALIASES[alias]!) : join(dirname(path), module);
      for (const file of filesOf.get(target) ?? []) used.add(`${file} ${name}`);
    }
  }

  const kept = readKept(root);
  const faults: string[] = [];
  for (const [path, source] of sources) {
    if (!/^(src|server)\//.test(path) || TEST.test(path)) continue;
    const names = new Set(exportsOf(source));
    const ownCode = source.replace(IMPORT, '').replace(/^export \{[^}]*\};/gm, '');
    const isOnlyForm = filesOf.get(path.replace(/(\.(web|node|d))?\.tsx?$/, ''))?.length === 1;
    if (/^export /m.test(source) && isOnlyForm && !ownCode.trim()) {
      faults.push(`${path} only passes on what others export: import it from there, and delete this file.`);
    }
    const inside = repeatedWords(source);
    for (const name of names) {
      const isUsed = [name, ALL].some(taken => used.has(`${path} ${taken}`)) || inside.has(name);
      if (isUsed || kept.delete(`${path} ${name}`)) continue;
      faults.push(
        `${path}: nothing but tests uses "${name}". Use it or delete it, or list it in ${KEPT_EXPORTS} if the protocol gives it.`,
      );
    }
  }
  for (const row of kept) faults.push(`${KEPT_EXPORTS}: "${row}" is used by now, or gone. Take it off the list.`);
  return faults;
}
