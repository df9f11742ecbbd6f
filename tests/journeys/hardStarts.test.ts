/*
 * Starts a browser on a kept profile, closes it, changes what it left on disk or takes its room
 * away, and starts it again to see what the app makes of that. Most journeys first leave a message
 * that the server never got, and later poll the server's texts to learn whether it survived and
 * was sent. A context has to be closed before editDatabase runs, since that rewrites the database
 * and empties its log. One journey instead damages the file under a running browser.
 */
import { closeSync, mkdtempSync, openSync, readdirSync, readFileSync, readSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Page } from '@playwright/test';
import Database from 'libsql';
import { demoPassword } from '@server/seed/demo';
import { personByKey } from '@server/seed/people';
import { button, expect, fill, mainTab, pressUntil } from './app';
import { leaveRoom, openChat, test, textsOn } from './keptProfile';

// Each journey starts a whole browser several times.
test.slow();

/**
 * Serves both as the length of the block that holds a file's name and as the size of a database
 * page, so offsets into either can be counted in it.
 */
const PAGE = 4096;

/** The browser gives files names of its own. The true one stands on a page before what the file holds. */
function findFile(profile: string, name: string) {
  // The closing zero matters: without it the name of the database would also match its log, whose
  // name starts with the same letters.
  const wanted = Buffer.from(`/${name}\0`);
  const beginning = Buffer.alloc(wanted.length);
  const files = readdirSync(join(profile, 'Default', 'File System'), { recursive: true, withFileTypes: true });
  for (const entry of files.filter(each => each.isFile())) {
    const path = join(entry.parentPath, entry.name);
    const file = openSync(path, 'r');
    readSync(file, beginning, 0, wanted.length, 0);
    closeSync(file);
    if (beginning.equals(wanted)) return path;
  }
  throw new Error(`The profile has no ${name}`);
}

/** Changes the database that a closed browser has left. `edit` returns the numbers of the pages that are to be damaged. */
function editDatabase(profile: string, edit: (database: Database.Database) => number[]) {
  // SQLite needs ordinary file names and no foreign block in front, so the work is done on a copy.
  const folder = mkdtempSync(join(tmpdir(), 'vemochat-database-'));
  const copy = join(folder, 'copy.db');
  const [main, log] = ['VemoChat.db', 'VemoChat.db-wal'].map(name => findFile(profile, name)) as [string, string];
  const [mainFile, logFile] = [readFileSync(main), readFileSync(log)];
  writeFileSync(copy, mainFile.subarray(PAGE));
  // SQLite looks for the log under the database's name with "-wal" added. Opening the copy
  // therefore also brings in what had not yet reached the main file.
  writeFileSync(`${copy}-wal`, logFile.subarray(PAGE));
  const database = new Database(copy);
  const damaged = edit(database);
  // Moves all that the log holds into the main file, which is the one read back below. Without
  // this, edits could stay behind in the copy's log and be lost.
  database.exec('pragma wal_checkpoint(truncate)');
  database.close();
  const edited = readFileSync(copy);
  // SQLite counts pages from 1, so page 3 covers the bytes from 8192 up to 12288. The damage is
  // done after closing, so SQLite has no chance to trip over it here.
  for (const page of damaged) edited.fill(7, (page - 1) * PAGE, page * PAGE);
  // The name block goes back in front unchanged, or neither the browser nor findFile would know
  // the file again.
  writeFileSync(main, Buffer.concat([mainFile.subarray(0, PAGE), edited]));
  // Cut down to its name block, so that no old log entries are laid over the edited database.
  writeFileSync(log, logFile.subarray(0, PAGE));
  rmSync(folder, { recursive: true });
}

/** Leaves a message in the chat with Daniel that the back-end doesn't get. */
async function writeUnsent(page: Page, text: string) {
  const input = await openChat(page);
  // The route belongs to this page, so a browser started later can send the message.
  await page.route('**/message/send', route => route.abort());
  await input.fill(text);
  await input.press('Enter');
  await expect(page.getByRole('button', { name: 'Resend' })).toBeVisible();
}

// With the index dropped, the next start finds a database that lacks it and no room to add it. The
// unsent message must still go out.
test('without room for a new index, the app opens as before', async ({ profile, server, startBrowser }) => {
  const before = await startBrowser();
  await writeUnsent(before.page, 'Bring lemons');
  await before.context.close();
  editDatabase(profile, database => {
    database.exec('drop index users_original_id');
    return [];
  });

  const { page } = await startBrowser(blank => leaveRoom(blank, 0));
  await openChat(page);
  await expect.poll(() => textsOn(server)).toContain('Bring lemons');
});

test('a browser that has dropped its settings keeps what was unsent', async ({ profile, server, startBrowser }) => {
  const before = await startBrowser();
  await before.page.getByRole('tab', { name: 'My Vemo' }).click();
  await before.page.getByRole('button', { name: 'Settings' }).click();
  await pressUntil(button(before.page, 'Sign Out'), before.page.getByRole('dialog'));
  await button(before.page, 'OK').click();
  await fill(before.page, { 'Phone number': `+${personByKey('emma').phone}`, Password: demoPassword });
  await button(before.page, 'Log In').click();
  await writeUnsent(before.page, 'Bring lemons');
  await before.context.close();
  // Takes away what localStorage kept, but leaves the folder with the database. The message can
  // then come from there.
  rmSync(join(profile, 'Default', 'Local Storage'), { recursive: true });

  const { page } = await startBrowser();
  // Asked before a chat is opened, so the sending may not depend on that.
  await expect.poll(() => textsOn(server)).toContain('Bring lemons');
  await openChat(page);
});

/**
 * The root page is where SQLite begins reading a table, and is counted from 1 just as editDatabase
 * expects. The table must exist, or there is no row to read from.
 */
const rootOf = (database: Database.Database, table: string) =>
  (database.prepare('select rootpage from sqlite_master where name = ?').get(table) as { rootpage: number }).rootpage;

// Each case gives a title, the page to damage and the texts that must still arrive. Page 1 holds
// the file header and the schema, so nothing is demanded there. Damage to the root of one table
// leaves the messages on other pages.
for (const [place, findPage, readable] of [
  ['on its first page', () => 1, []],
  ['in the list of chats', (database: Database.Database) => rootOf(database, 'groups'), ['Bring lemons']],
] as const) {
  test(`a database damaged ${place} is begun anew, and the person is told`, async ({
    profile,
    server,
    startBrowser,
  }) => {
    const before = await startBrowser();
    await writeUnsent(before.page, 'Bring lemons');
    await before.context.close();
    editDatabase(profile, database => [findPage(database)]);

    const { page } = await startBrowser();
    await expect(page.getByRole('dialog')).toContainText('was damaged');
    await button(page, 'OK').click();
    await openChat(page);
    await expect.poll(() => textsOn(server)).toEqual(expect.arrayContaining([...readable]));
  });
}

test('a database that is found damaged by opening a chat is begun anew, and the chat is whole', async ({
  profile,
  server,
  startBrowser,
}) => {
  const before = await startBrowser();
  await openChat(before.page);
  await before.context.close();
  // What is still in the log would be read from there.
  editDatabase(profile, () => []);

  const { page } = await startBrowser();
  await mainTab(page, 'Chat').click();
  await expect(page.getByRole('button', { name: /^Daniel Okafor/ })).toBeVisible();
  const path = findFile(profile, 'VemoChat.db');
  const file = readFileSync(path);
  // Skips the name block and database page 1, and overwrites everything from page 2 on. The flag
  // writes into the existing file without emptying it first, so the running browser meets the
  // damage in the file it uses.
  writeFileSync(path, file.fill(7, 2 * PAGE), { flag: 'r+' });
  // Not with the mouse: the alert can come up under it.
  await page.getByRole('button', { name: /^Daniel Okafor/ }).dispatchEvent('click');
  await expect(page.getByRole('dialog')).toContainText('was damaged');
  await button(page, 'OK').click();
  const inChat = `SELECT count(*) count FROM messages
    WHERE group_id IN (SELECT group_id FROM messages WHERE content LIKE '%bring the oranges%')`;
  // The server's own count for that chat is the measure: the rebuilt chat must show as many
  // messages.
  const { count } = server.backend.db.one<{ count: number }>(inChat)!;
  await expect(page.getByTestId('message')).toHaveCount(count);
});

/** For the database's worker: what Chromium says on a full disk, until there is room. */
const noRoomAtFirst = `
  const folder = FileSystemDirectoryHandle.prototype;
  const { getDirectoryHandle } = folder;
  folder.getDirectoryHandle = async () => {
    folder.getDirectoryHandle = getDirectoryHandle;
    throw new DOMException('', 'InvalidStateError');
  };
`;

test('a first start on a full disk says so, and goes on once there is room', async ({ startBrowser }) => {
  const { page } = await startBrowser(blank =>
    blank.route('**/worker-*.js', async route => {
      const response = await route.fetch();
      // The braces keep the constants of the added code apart from the worker's own. It fails the
      // first request for a folder and restores the real function in doing so, which lets the
      // second attempt through.
      await route.fulfill({ response, body: `{${noRoomAtFirst}}${await response.text()}` });
    }),
  );
  await expect(page.getByText("There isn't enough space on this device.")).toBeVisible();
  await button(page, 'Try again').click();
  await expect(mainTab(page, 'Chat')).toBeVisible();
});

test('a first start without room says so, and goes on once there is some', async ({ startBrowser }) => {
  const { page } = await startBrowser(blank => leaveRoom(blank, 0));
  await expect(page.getByText("There isn't enough space on this device.")).toBeVisible();
  // Room has to be there before the button is pressed, as the app tries again at that moment.
  await leaveRoom(page, 1_000_000_000);
  await button(page, 'Try again').click();
  await expect(mainTab(page, 'Chat')).toBeVisible();
});
