/**
 * Rearranges a browser build for a fast start. Metro writes a file for each `import()` and loads all that they share
 * (`__common`) at start. Here they become one script, which the app fetches after its first screen.
 */
import { createHash } from 'node:crypto';
import { readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { join } from 'node:path';
import { fontRules } from '../src/core/platform/fonts/fontRules';

const SCRIPTS = '/_expo/static/js/web/';
const TABLES = new URL('../src/core/i18n/tables/', import.meta.url);

/** `ko-1a2b.js` is `ko`. */
const stemOf = (file: string) => file.replace(/-[0-9a-f]+\.js$/, '');
const scriptsNamedIn = (text: string) => [
  ...new Set([...text.matchAll(/\/_expo\/static\/js\/web\/([^"/]+\.js)"/g)].map(([, file]) => file!)),
];

/** The ids of the modules that a script defines, and of those that they import. */
function modulesOf(code: string) {
  const definitions = [...code.matchAll(/\},(\d+),\[([\d,]*)\]\);$/gm)];
  return {
    defined: definitions.map(([, id]) => id!),
    imported: definitions.flatMap(([, , ids]) => ids!.split(',')),
  };
}

/**
 * Starts the database's worker and the download of the person's language while the app's script is still loading. The
 * database library creates its worker itself, so its `new Worker` is given the one that is already running.
 */
const earlyStart = (worker: string, tables: Record<string, string>) => `<script>
      {
        const [RealWorker, started] = [Worker, new Worker('${worker}')];
        let hasFailed = false;
        started.onerror = () => (hasFailed = true);
        Worker = function (url, options) {
          if (!String(url).endsWith('${worker}')) return new RealWorker(url, options);
          Worker = RealWorker;
          return hasFailed ? new RealWorker(url, options) : started;
        };
        const language = JSON.parse(localStorage.getItem('vemochat/default/DARO_LANGUAGE'))?.value;
        const href = ${JSON.stringify(tables)}[language];
        if (href) document.head.append(Object.assign(document.createElement('link'), { rel: 'preload', as: 'script', href }));
      }
    </script>`;

export function arrangeScripts(site: string) {
  const folder = join(site, SCRIPTS);
  const read = (file: string) => readFileSync(join(folder, file), 'utf8');
  const write = (stem: string, code: string, ending = 'js') => {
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
  const laterModules = new Set(modulesOf(laterCode).defined);
  const dependent = tables.find(file => modulesOf(read(file)).imported.some(id => laterModules.has(id)));
  if (dependent)
    throw new Error(`${dependent} is needed at start, but imports a module that isn't in the first script.`);

  const laterScript = write('later', laterCode);
  for (const file of later) firstCode = firstCode.replaceAll(SCRIPTS + file, laterScript);
  for (const file of [...inPage, ...later, fontSheet]) rmSync(join(folder, file));
  const firstScript = write('index', firstCode);
  const ranges = createRequire(import.meta.url)('@fontsource/noto-sans-kr/unicode.json');
  const fontsFile = write('fonts', fontRules(fonts, ranges), 'css');

  const head = [
    `<script src="${firstScript}" defer></script>`,
    `<meta name="later-script" content="${laterScript}" />`,
    // With `media`, the stylesheet doesn't hold back the launch picture or the script.
    `<link id="fonts" rel="stylesheet" href="${fontsFile}" media="print" onload="media='all'" />`,
    ...fonts
      .filter(font => /-latin-\d+-/.test(font))
      .map(font => `<link rel="preload" href="${font}" as="font" type="font/woff2" crossorigin />`),
    earlyStart(SCRIPTS + worker, Object.fromEntries(tables.map(file => [stemOf(file), SCRIPTS + file]))),
  ];
  const withoutScripts = page.replaceAll(/<script src="[^"]+" defer><\/script>/g, '');
  writeFileSync(pageFile, withoutScripts.replace('</head>', `  ${head.join('\n    ')}\n  </head>`));
}
