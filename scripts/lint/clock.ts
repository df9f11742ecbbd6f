import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path/posix';
import type { Node, SourceFile } from 'typescript/ast';
import * as is from 'typescript/ast/is';
import { API } from 'typescript/sync';

/*
 * Finds components and hooks that read the clock while they render. Nothing renders them again when time passes, and even
 * then the React Compiler would keep what it has, so "Today" would still stand there tomorrow.
 */

/** Code that nobody sees on a screen, or only developers. Stored settings expire, but not before one's eyes. */
const LEFT_OUT = /\.test\.tsx?$|^src\/(app\/devGallery|core\/(platform|storage))\//;
/** The app doesn't use its list of years. */
const MAY_READ_AT_START = 'src/features/pickers/functions/wheelEntries.ts';
const DATES = 'src/core/utils/dates';

/** These call what they are given at once, in render. `useByClock` and `useEffect` don't. */
const CALLS_AT_ONCE =
  /^(map|flatMap|filter|find\w*|some|every|forEach|reduce|sort|toSorted|from|use(Memo|LiveQuery|AppSelector|Store))$/;

const CLOCK = 'Date';

interface Call {
  /** The module and the name of the function. */
  target: string;
  /** How many arguments it gets. */
  given: number;
  line: number;
}

interface Code {
  target: string;
  path: string;
  rendersOnce: boolean;
  calls: Call[];
  /** The number of the parameter that is now unless the caller gives it. */
  nowIsArgument: number;
}

/** All platforms' forms of a file count as one module. */
const moduleOf = (path: string) => path.replace(/(\.(web|node))?\.tsx?$/, '').replace(/\/index$/, '');

const isFunction = (node: Node) =>
  is.isArrowFunction(node) ||
  is.isFunctionExpression(node) ||
  is.isFunctionDeclaration(node) ||
  is.isMethodDeclaration(node) ||
  is.isConstructorDeclaration(node);
const isMarkup = (node: Node) => is.isJsxElement(node) || is.isJsxSelfClosingElement(node) || is.isJsxFragment(node);

/** The functions of a file, and last what runs when it is loaded. */
function readCode(path: string, source: SourceFile): Code[] {
  const module = moduleOf(path);
  const imported = new Map<string, string>();
  const found: Code[] = [];
  const lineOf = (node: Node) => source.text.slice(0, node.getStart(source)).split('\n').length;
  const targetOf = (name: string) => imported.get(name) ?? `${module} ${name}`;

  function readImport(node: Node) {
    if (!is.isImportDeclaration(node) || !is.isStringLiteral(node.moduleSpecifier)) return;
    const from = node.moduleSpecifier.text;
    const file = from.startsWith('@/') ? from.replace('@/', 'src/') : join(dirname(path), from);
    const names = node.importClause?.namedBindings;
    if (!names || !is.isNamedImports(names)) return;
    for (const { name, propertyName } of names.elements) {
      imported.set(name.text, `${moduleOf(file)} ${(propertyName ?? name).text}`);
    }
  }

  function calledBy(node: Node): string | undefined {
    if (is.isNewExpression(node)) {
      return node.expression.getText(source) === 'Date' && !node.arguments?.length ? CLOCK : undefined;
    }
    if (!is.isCallExpression(node)) return undefined;
    const name = node.expression.getText(source);
    if (name === 'Date.now' || (name === 'dayjs' && node.arguments.length === 0)) return CLOCK;
    // Methods are known by their name alone.
    if (is.isPropertyAccessExpression(node.expression)) return `. ${node.expression.name.text}`;
    return targetOf(name);
  }

  function addCode(target: string, root: Node) {
    const code: Code = { target, path, rendersOnce: /\buse[A-Z]\w*$/.test(target), calls: [], nowIsArgument: 0 };
    const add = (node: Node, called: string, given: number) =>
      code.calls.push({ target: called, given, line: lineOf(node) });
    let parameters = 0;

    function read(node: Node): void {
      if (isFunction(node)) return;
      if (is.isParameterDeclaration(node)) {
        parameters += 1;
        if (node.initializer && calledBy(node.initializer) === CLOCK) code.nowIsArgument = parameters;
        return;
      }
      if (isMarkup(node)) code.rendersOnce = true;
      const called = calledBy(node);
      if (called) add(node, called, is.isCallExpression(node) ? node.arguments.length : 0);
      if (is.isCallExpression(node) && CALLS_AT_ONCE.test(node.expression.getText(source).split('.').at(-1)!)) {
        for (const callback of node.arguments) {
          if (is.isIdentifier(callback)) add(callback, targetOf(callback.text), 1);
          if (isFunction(callback)) callback.forEachChild(read);
        }
      }
      node.forEachChild(read);
    }
    root.forEachChild(read);
    found.push(code);
  }

  function findFunctions(node: Node): void {
    const named = is.isVariableDeclaration(node) || is.isPropertyDeclaration(node) ? node.initializer : node;
    if (named && isFunction(named)) {
      const name = 'name' in node ? ((node.name as Node | undefined)?.getText(source) ?? '') : '';
      addCode(is.isPropertyDeclaration(node) ? `. ${name}` : `${module} ${name}`, named);
      if (named !== node) return named.forEachChild(findFunctions);
    }
    node.forEachChild(findFunctions);
  }

  source.forEachChild(readImport);
  findFunctions(source);
  addCode(`${module} `, source);
  found.at(-1)!.rendersOnce = path !== MAY_READ_AT_START;
  return found;
}

function readSources(root: string) {
  const paths = (readdirSync(join(root, 'src'), { recursive: true }) as string[])
    .map(name => join('src', name.replaceAll('\\', '/')))
    .filter(path => /\.tsx?$/.test(path) && !LEFT_OUT.test(path));
  return new Map(paths.map(path => [path, readFileSync(join(root, path), 'utf8')]));
}

/** Sentences that say what to do. */
export function findClockFaults(root: string): string[] {
  const api = new API({ cwd: root });
  const unread = readSources(root);
  const all: Code[] = [];
  /** What reads the clock, with the number of arguments that keeps it from that. */
  const readers = new Map([[CLOCK, Infinity]]);
  const readsClock = ({ target, given }: Call) =>
    given < (readers.get(target) ?? (target.startsWith(`${DATES} `) ? 1 : 0));

  // Most files have nothing to do with the clock, and parsing them would take seconds.
  let clue = /\bDate\.now\(\)|\bnew Date\(\)|\b(dayjs|format\w*|get\w*(Date|Day|Week|Month|Year|Time|Now)\w*)\(\)/;
  for (let known = 0; known < readers.size;) {
    known = readers.size;
    for (const [path, text] of unread) {
      if (!clue.test(text)) continue;
      unread.delete(path);
      const file = api.createSourceFile(join(root, path), text);
      all.push(...readCode(path, file.sourceFile));
      file.dispose();
    }
    for (let before = 0; before < readers.size;) {
      before = readers.size;
      for (const { target, rendersOnce, calls, nowIsArgument } of all) {
        if (rendersOnce || target.endsWith(' ')) continue;
        if (calls.some(readsClock)) readers.set(target, Infinity);
        else if (nowIsArgument) readers.set(target, nowIsArgument);
      }
    }
    const names = [...readers.keys()].map(target => target.split(' ').at(-1)).join('|');
    clue = new RegExp(String.raw`^import \{[^}]*\b(${names})\b|\.(${names})\(`, 'm');
  }
  api.close();

  return all
    .filter(({ rendersOnce }) => rendersOnce)
    .flatMap(({ path, calls }) =>
      calls.filter(readsClock).map(({ target, line }) => {
        const name = target.split(' ').at(-1);
        return `${path}:${line}: "${name}" reads the clock, and nothing asks again when time passes. Call it in useByClock, or pass on useToday().`;
      }),
    );
}
