/**
 * Rearranges a browser build for a fast start. Metro writes a file for each `import()` and loads all that they share
 * (`__common`) at start. Here they become one script, which the app fetches after its first screen. Each screen that a
 * start can end on also gets a script with just the modules that it needs; defining a module twice does no harm.
 */
import { createHash } from 'node:crypto';
import { readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { join } from 'node:path';
import { spokenLanguages } from '../src/core/i18n/languageRows';
import { firstScreenFiles } from '../src/core/navigation/firstScreens';
import { mainTabs, ScreenConstant } from '../src/core/navigation/screenConstant';
import { fontRules } from '../src/core/platform/fonts/fontRules';

const SCRIPTS = '/_expo/static/js/web/';
/** Has Chromium compile a script in the background while it loads, and not each function at its first call. */
const COMPILE_AHEAD = '//# allFunctionsCalledOnLoad\n';
const FIRST_SCRIPT_PIECES = 4;
const MODULE_START = /^(?=__d\()/m;
const TABLES = new URL('../src/core/i18n/tables/', import.meta.url);

/** What the page says when the app's scripts can't be fetched, and on its button, by language. */
const reloadTexts = Object.fromEntries(
  await Promise.all(
    Object.entries(spokenLanguages).map(async ([code, language]) => {
      const texts = await ('texts' in language ? language.texts() : language.someTexts());
      const { msg_splash_network_error: message, btn_splash_retry: button } = texts;
      return [code, message && button && [message, button]];
    }),
  ),
);

/**
 * A browser keeps a whole script in two bytes a character if one of them needs two. Only the languages' tables, which
 * stay files of their own, have enough of those to be smaller as they are.
 */
const inAscii = (code: string) =>
  code.replace(/\\[\s\S]|[\u0080-\uffff]/g, found => {
    const last = found.at(-1)!;
    return last < '\x80' ? found : `\\u${last.charCodeAt(0).toString(16).padStart(4, '0')}`;
  });

/** `ko-1a2b.js` is `ko`. */
const stemOf = (file: string) => file.replace(/-[0-9a-f]+\.js$/, '');
const scriptsNamedIn = (text: string) => [
  ...new Set([...text.matchAll(/\/_expo\/static\/js\/web\/([^"/]+\.js)"/g)].map(([, file]) => file!)),
];

interface Module {
  code: string;
  /** The ids of its static imports. */
  imports: number[];
}

/** The modules that a script defines, by id. Each ends with its id and what it imports; `paths` marks an `import()`. */
function modulesOf(script: string) {
  const modules = new Map<number, Module>();
  for (const code of script.split(MODULE_START)) {
    const end = /\},(\d+),(\[[\w,]*\]|\{"0":.*\})\);\s*$/.exec(code);
    if (!end) throw new Error(`The bundler's output has a new form: ${code.slice(-200)}`);
    const { paths = {}, ...list } = JSON.parse(end[2]!) as { paths?: object };
    const ids = Object.values<number>(list);
    // A module that is imported in both ways is listed twice.
    const imports = ids.filter((id, at) => !(id in paths) || ids.indexOf(id) !== at);
    modules.set(Number(end[1]), { code: code.trimEnd(), imports });
  }
  return modules;
}

/** A module with all that it imports, as far as those are in `modules`. */
function codeFor(entry: number, modules: Map<number, Module>) {
  const ids = new Set([entry]);
  for (const id of ids) for (const next of modules.get(id)?.imports ?? []) ids.add(next);
  return [...ids].flatMap(id => modules.get(id)?.code ?? []).join('\n');
}

/** Cuts a script between modules, because a browser compiles several files side by side, but one file on one thread. */
function cut(script: string) {
  const pieces = [''];
  for (const code of script.split(MODULE_START)) {
    if (pieces.at(-1)!.length > script.length / FIRST_SCRIPT_PIECES) pieces.push('');
    pieces[pieces.length - 1] += code;
  }
  return pieces;
}

interface EarlyFiles {
  worker: string;
  /** By language. */
  tables: Record<string, string>;
  /** By their keys in `firstScreenFiles`. */
  screens: Record<string, string>;
}

/**
 * Starts the database's worker and requests the person's language and first screen while the app's script is still
 * loading. The database library creates its worker itself, so its `new Worker` is given the one that is already running.
 */
const earlyStart = ({ worker, tables, screens }: EarlyFiles) => `<script>
      try {
        const address = '${worker}';
        const [RealWorker, started] = [Worker, new Worker(address)];
        // Only what its code throws has a message, and so has a page in its place.
        const isMissing = new Promise(resolve => {
          started.onerror = ({ message }) => (!message || /'<'/.test(message)) && resolve();
        });
        Worker = function (url, options) {
          if (!String(url).endsWith(address)) return new RealWorker(url, options);
          Worker = RealWorker;
          // The app would wait for ever. A second tab asks for the worker only when the person wants to use the app there.
          isMissing.then(onMissingScript);
          return started;
        };
        const stored = key => JSON.parse(localStorage.getItem('vemochat/' + key))?.value;
        reloadTexts = ${JSON.stringify(reloadTexts)}[stored('default/DARO_LANGUAGE')];
        const preload = href =>
          href && document.head.append(Object.assign(document.createElement('link'), { rel: 'preload', as: 'script', href }));
        let screen = ${JSON.stringify(mainTabs)}[stored('default/DARO_LAST_TAB_INDEX')] ?? '${ScreenConstant.MORE_SCREEN}';
        if (!stored('Secrets/DARO_TOKEN')) {
          if (stored('default/DARO_FIRST_RUN_APP') ?? true) screen = '${ScreenConstant.ON_BOARDING}';
          else if (screen === '${ScreenConstant.MORE_SCREEN}') screen = 'guestLogin';
        }
        preload(${JSON.stringify(screens)}[screen]);
        preload(${JSON.stringify(tables)}[stored('default/DARO_LANGUAGE')]);
      } catch {
        // Site data is blocked. The app requests what it needs itself.
      }
    </script>`;

export function arrangeScripts(site: string) {
  const folder = join(site, SCRIPTS);
  const read = (file: string) => readFileSync(join(folder, file), 'utf8');
  const write = (stem: string, content: string, ending = 'js') => {
    const code = ending === 'js' ? inAscii(content) : content;
    const file = `${stem}-${createHash('md5').update(code).digest('hex')}.${ending}`;
    writeFileSync(join(folder, file), code);
    return SCRIPTS + file;
  };
  const pageFile = join(site, 'index.html');
  const page = readFileSync(pageFile, 'utf8');

  const inPage = scriptsNamedIn(page);
  const common = inPage.filter(file => stemOf(file) === '__common');
  const first = inPage.filter(file => !common.includes(file));
  let firstCode = first.map(read).join('\n');

  // What only later code imports (a heavy library, for example) isn't named here, and stays a file of its own.
  const imported = scriptsNamedIn(firstCode);
  const languages = readdirSync(TABLES).map(file => file.replace(/\.ts$/, ''));
  const tables = imported.filter(file => [...languages, 'developerTable'].includes(stemOf(file)));
  const worker = imported.find(file => stemOf(file) === 'worker')!;
  const fontSheet = imported.find(file => stemOf(file) === 'fontSheet')!;
  const later = imported.filter(file => ![...tables, worker, fontSheet].includes(file));
  const fonts = read(fontSheet).match(/\/assets\/[^"]+\.woff2/g)!;

  const laterCode = [...common, ...later].map(read).join('\n');
  const laterModules = modulesOf(laterCode);
  const dependent = tables.find(file =>
    [...modulesOf(read(file)).values()].some(({ imports }) => imports.some(id => laterModules.has(id))),
  );
  if (dependent)
    throw new Error(`${dependent} is needed at start, but imports a module that isn't in the first script.`);

  const screens: Record<string, string> = {};
  for (const [screen, stem] of Object.entries(firstScreenFiles)) {
    for (const file of later.filter(file => stemOf(file) === stem)) {
      const [, entry] = new RegExp(`"(\\d+)":"${SCRIPTS + file}"`).exec(firstCode)!;
      screens[screen] = write(`screen-${stem}`, COMPILE_AHEAD + codeFor(Number(entry), laterModules));
      firstCode = firstCode.replaceAll(SCRIPTS + file, screens[screen]);
    }
  }

  const laterScript = write('later', laterCode);
  for (const file of later) firstCode = firstCode.replaceAll(SCRIPTS + file, laterScript);
  for (const file of [...inPage, ...later, fontSheet]) rmSync(join(folder, file));
  const firstScripts = cut(firstCode).map(code => write('index', code));
  const ranges = createRequire(import.meta.url)('@fontsource/noto-sans-kr/unicode.json');
  const fontsFile = write('fonts', fontRules(fonts, ranges), 'css');

  const head = [
    ...firstScripts.map(script => `<script src="${script}" defer></script>`),
    `<meta name="later-script" content="${laterScript}" />`,
    // With `media`, the stylesheet doesn't hold back the launch picture or the script.
    `<link id="fonts" rel="stylesheet" href="${fontsFile}" media="print" onload="media='all'" />`,
    ...fonts
      .filter(font => /-latin-\d+-/.test(font))
      .map(font => `<link rel="preload" href="${font}" as="font" type="font/woff2" crossorigin />`),
    earlyStart({
      worker: SCRIPTS + worker,
      tables: Object.fromEntries(tables.map(file => [stemOf(file), SCRIPTS + file])),
      screens,
    }),
  ];
  const withoutScripts = page.replaceAll(/<script src="[^"]+" defer><\/script>/g, '');
  writeFileSync(pageFile, withoutScripts.replace('</head>', `  ${head.join('\n    ')}\n  </head>`));
}
