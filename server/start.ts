import { mkdtempSync } from 'node:fs';
import { rm } from 'node:fs/promises';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { fileURLToPath } from 'node:url';
import { features as allFeatures } from './featureList';
import { findLinkedPage } from './features/linkedPages';
import { findPage } from './features/pages';
import { Background } from './kernel/background';
import { CallLog } from './kernel/callLog';
import type { Backend } from './kernel/calls';
import { ChangeClock, latestChange } from './kernel/changeClock';
import { Database } from './kernel/database';
import { claimFolder, databaseIn, explained, StartProblem } from './kernel/dataFolder';
import { plainFeature, plainRecordsOf, routesOf } from './kernel/feature';
import { createHttp, serveApi, serveUnknown } from './kernel/http';
import { Live } from './kernel/live';
import { Media } from './kernel/media';
import { setAsideOlderData } from './kernel/olderData';
import { OneTimeCodes } from './kernel/oneTimeCodes';
import { plainRecords, withoutZones } from './kernel/plain';
import { Repeats } from './kernel/repeats';
import { sessionTables } from './kernel/sessions';
import { serveSite } from './kernel/site';
import { serveSocket } from './kernel/socketCalls';
import { Switches } from './kernel/switches';
import { Tries } from './kernel/tries';
import { plantSeed } from './seed/plant';
import { plantSupportTeam } from './seed/supportTeam';

const PROJECT = fileURLToPath(new URL('..', import.meta.url));
const PORTS_TRIED = 20;

export interface ServerOptions {
  /** 0 takes a free one. A port that is taken makes room for the next. */
  port?: number;
  /** Only this computer, unless told otherwise. */
  host?: string;
  /** Folder for the database and the files that people send. Without one, all of it is gone when the server stops. */
  dataDir?: string;
  /** Demo people and their chats, in a database that has nobody yet. On by default. */
  seed?: boolean;
  /** Gives only what the protocol promises. */
  plain?: boolean;
  /** Prints nothing. */
  quiet?: boolean;
  /** The built browser app. */
  siteDir?: string;
  /** Runs once the data folder is this server's own, and before anybody can reach it. */
  beforeOpening?: () => void;
}

export interface RunningServer {
  /** Without a "/" at the end. */
  url: string;
  port: number;
  /** For tests in the same process that look or reach behind the protocol. */
  backend: Backend;
  close(): Promise<void>;
}

export async function startServer(options: ServerOptions = {}): Promise<RunningServer> {
  const home = options.dataDir ? path.resolve(options.dataDir) : mkdtempSync(path.join(tmpdir(), 'vemochat-'));
  let release = () => {};
  try {
    release = claimFolder(home);
    return await startIn(home, release, options);
  } catch (error) {
    release();
    throw explained(error, home);
  }
}

/** For whoever starts it by hand: what keeps it from starting is said in a sentence, and ends the program. */
export async function startOrExit(options: ServerOptions): Promise<RunningServer> {
  try {
    return await startServer(options);
  } catch (error) {
    if (!(error instanceof StartProblem)) throw error;
    console.error(error.message);
    process.exit(1);
  }
}

async function startIn(home: string, release: () => void, options: ServerOptions): Promise<RunningServer> {
  const { host = '127.0.0.1', dataDir, seed = true, plain = false, quiet = false } = options;
  const print = (line: string) => void (quiet || console.log(line));

  const records = plainRecordsOf(allFeatures);
  const features = plain ? allFeatures.map(feature => plainFeature(feature, records)) : allFeatures;
  const schema = [sessionTables, ...features.map(({ tables = '' }) => tables)].join('');

  const file = databaseIn(home);
  const older = setAsideOlderData(file, schema);
  if (older) print(`The data of an older version can't be used, so the demo starts over. It is kept in ${older}.`);
  const db = new Database(dataDir ? file : ':memory:', schema);
  const media = new Media(path.join(home, 'media'));
  const http = await createHttp(media.folder);
  const live = new Live(http.server, plain ? payload => withoutZones(plainRecords(payload, records, db)) : undefined);
  const backend: Backend = {
    db,
    clock: new ChangeClock(latestChange(db)),
    live,
    media,
    // No message leaves this computer, so this is where codes arrive.
    codes: new OneTimeCodes((target, code) => print(`One-time code for …${target.slice(-4)}: ${code}`)),
    tries: new Tries(10, 10 * 60_000),
    repeats: plain ? undefined : new Repeats(),
    switches: new Switches(),
    log: new CallLog(print),
    background: new Background(),
    url: '',
    write(work) {
      try {
        const result = db.transaction(work);
        live.flush();
        return result;
      } catch (error) {
        live.drop();
        throw error;
      }
    },
  };
  if (seed && !db.one('SELECT 1 FROM people')) backend.write(() => plantSeed(backend));
  if (seed) backend.write(() => plantSupportTeam(backend));
  live.drop();

  const routes = routesOf(features);
  const forms = Object.fromEntries(features.flatMap(feature => Object.entries(feature.forms ?? {})));
  serveApi(http, backend, routes, forms, findPage);
  for (const { serve } of features) serve?.(http, backend);
  serveSite(http, options.siteDir ?? path.join(PROJECT, 'dist'), address => findLinkedPage(backend, address));
  serveUnknown(http, backend);
  serveSocket(backend, routes.socket ?? {});
  for (const { start } of features) start?.(backend);

  options.beforeOpening?.();
  const port = await listen(http, options.port ?? 0, host, print);
  backend.url = `http://${host === '0.0.0.0' || host === '::' ? 'localhost' : host}:${port}`;
  const stopJobs = backend.background.start(
    features.flatMap(({ jobs = [] }) => jobs),
    backend,
  );

  return {
    url: backend.url,
    port,
    backend,
    async close() {
      stopJobs();
      const closing = live.close();
      // A request under way would hold up the end for as long as its line stays open.
      http.server.closeAllConnections();
      await closing;
      await http.close();
      db.close();
      release();
      // An upload that was cut off may still be writing its last file. `rmSync` would try again without looking for it.
      if (!dataDir) await rm(home, { recursive: true, force: true, maxRetries: 10 });
    },
  };
}

async function listen(
  http: Awaited<ReturnType<typeof createHttp>>,
  wanted: number,
  host: string,
  print: (line: string) => void,
): Promise<number> {
  for (let port = wanted; ; port += 1) {
    try {
      await http.listen({ port, host });
      return (http.server.address() as AddressInfo).port;
    } catch (error) {
      const isTaken = (error as NodeJS.ErrnoException).code === 'EADDRINUSE';
      if (!isTaken || port - wanted >= PORTS_TRIED) throw error;
      print(`Port ${port} is taken, trying ${port + 1}.`);
    }
  }
}

function flagValue(name: string): string | undefined {
  const at = process.argv.indexOf(`--${name}`);
  return at < 0 ? undefined : process.argv[at + 1];
}

async function runFromCommandLine(): Promise<void> {
  const { PORT, HOST, DATA_DIR } = process.env;
  const host = flagValue('host') ?? HOST ?? '127.0.0.1';
  const server = await startOrExit({
    port: Number(flagValue('port') ?? PORT ?? 8787),
    host,
    dataDir: path.resolve(flagValue('data') ?? DATA_DIR ?? '.data'),
    plain: process.argv.includes('--plain'),
  });
  console.log(`VemoChat's back-end answers on ${server.url}`);
  if (!['127.0.0.1', '::1', 'localhost'].includes(host)) {
    console.log(
      'Others can reach it too, and the demo people’s password is no secret: don’t keep anything private here.\n' +
        'The app opens in a browser on another device only over HTTPS, so it needs a proxy with a certificate there.',
    );
  }
  const stop = () => void server.close().then(() => process.exit(0));
  process.once('SIGINT', stop);
  process.once('SIGTERM', stop);
}

if (process.argv[1] && path.resolve(process.argv[1]) === fileURLToPath(import.meta.url)) await runFromCommandLine();
