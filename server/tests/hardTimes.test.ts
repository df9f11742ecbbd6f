/*
 * Runs the back-end as a separate process, because a kill, an exit code or a limit on file size
 * can't be tried on a server inside the test process. The tests share dataDir, a fresh folder for
 * each of them. On it startProgram starts the back-end and waits for its address, talkOn signs in
 * two people there who write and read in one chat, and openBeside opens the same SQLite file from
 * the test itself, to lock or fill it. A test that needs no process of its own calls startServer
 * directly.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import Libsql from 'libsql';
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { personalGroupId } from '../features/people';
import { LOCK_WAIT } from '../kernel/database';
import { startServer } from '../start';
import { Device } from './device';

const ROOT = path.resolve(import.meta.dirname, '../..');

let dataDir: string;
beforeEach(() => {
  // Held in a constant because dataDir points to another folder by the next test, while this
  // cleanup has to remove its own.
  const folder = mkdtempSync(path.join(tmpdir(), 'hard-times-'));
  dataDir = folder;
  // Runs last, when no program of the test writes there any more.
  onTestFinished(() => rmSync(folder, { recursive: true, force: true, maxRetries: 10 }));
});

/** The back-end as a program of its own. Its address is empty if it has ended instead of answering. */
async function startProgram({ largestFile = 0 } = {}) {
  // Port 0 lets the system choose a free port, which is why the address has to be read from the
  // output. With a limit, the shell sets it and exec then puts node in the shell's place, so that
  // a signal sent by end reaches the back-end itself. The second 'sh' only fills $0 and is no part
  // of "$@".
  const node = [process.execPath, '--import', 'tsx', 'server/start.ts', '--port', '0', '--data', dataDir];
  // The limit would cut off scripts that are being cached, too.
  const [[command = '', ...args], env] = largestFile
    ? [['sh', '-c', `ulimit -f ${largestFile}; exec "$@"`, 'sh', ...node], { TSX_DISABLE_CACHE: '1' }]
    : [node, {}];
  const child = spawn(command, args, { cwd: ROOT, env: { ...process.env, NODE_NO_WARNINGS: '1', ...env } });
  // 'close' comes once the process has ended and its output is read to the end, so printed() is
  // complete after it. The promise is made once, so end may be called by a test and again by the
  // cleanup.
  const ended = once(child, 'close');
  const end = async (signal: 'SIGKILL' | 'SIGTERM') => {
    child.kill(signal);
    await ended;
  };
  onTestFinished(() => end('SIGKILL'));

  let printed = '';
  // Searches all that was printed so far, since output arrives in pieces that needn't match its
  // lines.
  const url = await new Promise<string>(resolve => {
    for (const stream of [child.stdout, child.stderr]) {
      stream.setEncoding('utf8').on('data', (text: string) => {
        printed += text;
        const address = /answers on (\S+)/.exec(printed)?.[1];
        if (address) resolve(address);
      });
    }
    // A promise settles only once: after an address was found, this has no effect, and without one
    // it keeps the caller from waiting forever.
    void ended.then(() => resolve(''));
  });
  // Functions, because the exit code and the output still change after this has returned.
  return { url, end, exitCode: () => child.exitCode, printed: () => printed };
}

/** Another program that uses the database. */
function openBeside() {
  const database = new Libsql(path.join(dataDir, 'vemochat.sqlite'), { timeout: 30_000 });
  onTestFinished(() => void database.close());
  return database;
}

async function talkOn(program: { url: string }) {
  const [emma, minji] = [await new Device(program).signInAs('emma'), await new Device(program).signInAs('minji')];
  const group_id = personalGroupId(emma.uid, minji.uid);
  // Emma writes and Minji reads, so a message that read returns has got to the other person and
  // isn't just an echo for its sender.
  const say = (message: string, more: object = {}) =>
    emma.call('chat/message/send', { group_id, type: 'TEXT', content: { message }, ...more });
  const read = async (): Promise<string[]> => {
    const { messages } = await minji.call('chat/message/list', { group_id });
    return messages.map((message: any) => message.content.message);
  };
  /** The next call with the new token also writes. */
  const refresh = async () => emma.accept(await emma.call('auth/token/refresh', {}, emma.refreshToken));
  return { emma, minji, say, read, refresh };
}

test('a second start in the same folder says why it ends, and a killed back-end is followed by another at once', async () => {
  const first = await startProgram();
  const { emma, say } = await talkOn(first);
  await say('Before the end');
  const files = () => readdirSync(path.join(dataDir, 'media'));
  // Deliberately not awaited: the kill has to come while the upload is under way and its file lies
  // in the media folder.
  emma.beginUpload();
  await vi.waitUntil(() => files().length > 0);
  const second = await startProgram();
  // The empty address shows that the second program ended by itself, before the first was touched.
  expect([second.url, second.exitCode()]).toEqual(['', 1]);
  expect(second.printed()).toMatch(/^VemoChat already runs with the data in .*hard-times.* Stop it there first.*\n$/);

  await first.end('SIGKILL');
  const third = await startProgram();
  expect(await (await talkOn(third)).read()).toContain('Before the end');
  // The third start has cleared away what the interrupted upload left behind.
  expect(files()).toEqual([]);
});

test('while another program writes into the database, calls wait; what fails after all does no harm', async () => {
  const program = await startProgram();
  const { emma, say, read, refresh } = await talkOn(program);
  const other = openBeside();

  let [heldFor, outcomes]: [number, PromiseSettledResult<unknown>[]] = [0, []];
  do {
    // Makes emma.listen() need the write lock as well, not only the message.
    await refresh();
    const since = Date.now();
    // IMMEDIATE takes the write lock at once, though nothing is written. From here to COMMIT the
    // back-end can't write.
    other.exec('BEGIN IMMEDIATE');
    // Awaiting these calls here would keep the lock until they gave up. allSettled also takes in a
    // failure, so that COMMIT is still reached and the loop can decide whether the round counts.
    const calls = Promise.allSettled([emma.listen(), say('Waited')]);
    await new Promise(resolve => setTimeout(resolve, 800));
    other.exec('COMMIT');
    heldFor = Date.now() - since;
    outcomes = await calls;
    // A busy machine may wake this test so late that the calls were right to give up.
  } while (heldFor >= LOCK_WAIT);
  expect(outcomes.map(({ status }) => status)).toEqual(['fulfilled', 'fulfilled']);

  await refresh();
  // Falls due one second from now, when the lock may still be held, and has to be delivered all
  // the same.
  await say('In time', { schedule_at: Date.now() + 1000 });
  other.exec('BEGIN IMMEDIATE');
  await expect(say('Too long')).rejects.toMatchObject({ code: 500 });
  other.exec('COMMIT');
  await vi.waitUntil(async () => (await read()).includes('In time'));
  await say('Afterwards');
  expect(await read()).not.toContain('Too long');
});

test('on a full disk people can still read, and write again once there is room', async () => {
  // Creates the database without a limit first, so that the limited program finds it ready.
  await (await startServer({ dataDir, quiet: true })).close();
  // The shell counts in blocks. At the 512 bytes that POSIX names, 1000 of them are 512,000 bytes,
  // far less than the 2,000,000 written below.
  const program = await startProgram({ largestFile: 1000 });
  const { emma, say, read, refresh } = await talkOn(program);
  await say('Later', { schedule_at: Date.now() + 3_600_000 });
  await refresh();
  const disk = openBeside();
  // What this program writes has no limit, and leaves the other one no room in the same file.
  disk.exec('CREATE TABLE filling AS SELECT randomblob(2000000)');
  await expect(say('No room')).rejects.toMatchObject({ code: 500 });
  // Makes the message planned for an hour from now due at once. While it waits for its time, its
  // message_id is negative.
  disk.exec('UPDATE messages SET schedule_at = 0 WHERE message_id < 0');
  // Waits for a delivery that really failed. Otherwise the check below could pass just because
  // none was tried yet.
  await vi.waitUntil(() => program.printed().includes('Failed for now: deliverDueMessages'));
  await emma.listen();
  expect(await read()).not.toContain('Later');

  // Moves the content of the write-ahead log into the database file and cuts the log to nothing,
  // so that the back-end can append to it again within its limit.
  disk.exec('PRAGMA wal_checkpoint(TRUNCATE)');
  await vi.waitUntil(async () => (await read()).includes('Later'));
  await say('Afterwards');
  await program.end('SIGTERM');
  // A process that a signal ends has null as its exit code, so 0 shows that it handled SIGTERM and
  // closed down in order.
  expect(program.exitCode()).toBe(0);
});

test('what people are told is written is on the disk by then', async () => {
  const server = await startServer({ dataDir, quiet: true });
  onTestFinished(() => server.close());
  // A test can't cut the power. With 2, SQLite waits for the disk before a transaction counts as done.
  expect(server.backend.db.one('PRAGMA synchronous')).toEqual({ synchronous: 2 });
});

test.each([
  ['a damaged database', 'vemochat.sqlite', /^The database .*vemochat.sqlite is damaged\. Put a copy/],
  ['a folder that can’t be written', 'media', /^VemoChat can't write to .*\. Allow/],
])('%s is named with a remedy', async (_, spoiled, sentence) => {
  // One write spoils both cases: for the first it is a database file without SQLite's header, for
  // the second a plain file where a folder is needed.
  writeFileSync(path.join(dataDir, spoiled), 'x'.repeat(9000));
  await expect(startServer({ dataDir, quiet: true })).rejects.toThrow(sentence);
});
