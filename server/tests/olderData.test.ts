/*
 * Checks what a start does with a data folder that an older version has left. Most tests start a
 * server, change its database directly into what the older version would have written, close it
 * and start another on the same folder. A database that no longer fits is renamed and replaced by
 * a new one, while smaller differences are repaired in place. Each test has a folder of its own,
 * and one server has to be closed before the next opens it.
 */
import { copyFileSync, existsSync, mkdtempSync, readdirSync, readlinkSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { findMember } from '../features/chats';
import { findPerson } from '../features/people';
import { setAsideOlderData } from '../kernel/olderData';
import { startServer } from '../start';
import { Crew, Device } from './device';

// Each case has a title, the SQL that ages the database, the name that the album should have
// afterwards and the number of files set aside.
test.each([
  ['is kept when it only lacks a table', 'DROP TABLE album_images', 'Changed', 0],
  ['is set aside when it lacks a column', 'ALTER TABLE album_images DROP COLUMN file', 'This season', 1],
  [
    'is set aside when it requires a column that nobody fills any more',
    'DROP TABLE board_views; CREATE TABLE board_views (entry_id, person_id, seen_at INTEGER NOT NULL)',
    'This season',
    1,
  ],
])('the data of an older version %s', async (_, makeOlder, name, setAside) => {
  const dataDir = mkdtempSync(join(tmpdir(), 'older-'));
  onTestFinished(() => rmSync(dataDir, { recursive: true, force: true }));
  const older = await startServer({ port: 0, quiet: true, dataDir });
  // Marks the data: 'Changed' is only found again if the database was kept, whereas a new one has
  // the demo data's 'This season'.
  older.backend.db.run(`UPDATE albums SET name = 'Changed'`);
  // One case has two statements, which are run one by one.
  for (const change of makeOlder.split(';')) older.backend.db.run(change);
  await older.close();

  const server = await startServer({ port: 0, quiet: true, dataDir });
  const album = server.backend.db.one<{ name: string }>(`SELECT name FROM albums WHERE id = 'album-season'`);
  await server.close();
  // The end of the pattern leaves out files that SQLite may put beside a database, such as those
  // in -wal, so that each database counts once.
  expect([album?.name, readdirSync(dataDir).filter(file => /before-\d+$/.test(file)).length]).toEqual([name, setAside]);
});

test('a group whose owner’s account was deleted by an older version has somebody who runs it, and keeps who only has no number', async () => {
  const dataDir = mkdtempSync(join(tmpdir(), 'older-'));
  onTestFinished(() => rmSync(dataDir, { recursive: true, force: true }));
  const older = await startServer({ quiet: true, dataDir, seed: false });
  const crew = new Crew(older);
  const [noor, emma] = [await crew.newcomer('Noor', '+61491570130'), await crew.newcomer('Emma', '+61491570131')];
  const neighbour = await crew.newcomer('Sul', '+61491570132');
  const group = { group_type: 'NORMAL', name: 'Team', members: [emma.uid, neighbour.uid] };
  const { id } = await noor.call('chat/group/create', group);
  // A deleted account has neither a number nor a name. The neighbour below loses only the number,
  // keeps the name, and must not be taken for deleted.
  older.backend.db.run(`UPDATE people SET phone = NULL, name = '' WHERE id = ?`, noor.uid);
  older.backend.db.run('UPDATE people SET phone = NULL WHERE id = ?', neighbour.uid);
  await older.close();

  const server = await startServer({ quiet: true, dataDir, seed: false });
  onTestFinished(() => server.close());
  const left = [emma, neighbour].map(({ uid }) => findMember(server.backend.db, id, uid));
  // Sorted, because either of the two may become the owner.
  expect(left.map(member => member?.role).sort()).toEqual(['MEMBER', 'OWNER']);
  expect(left.map(member => member?.is_active)).toEqual([1, 1]);
  expect(findPerson(server.backend.db, neighbour.uid)?.name).toBe('Sul');
});

test('what an older version has pinned comes with the next changes to those who joined after it was written', async () => {
  const dataDir = mkdtempSync(join(tmpdir(), 'older-'));
  onTestFinished(() => rmSync(dataDir, { recursive: true, force: true }));
  const older = await startServer({ quiet: true, dataDir, seed: false });
  const crew = new Crew(older);
  const [noor, emma] = [await crew.newcomer('Noor', '+61491570130'), await crew.newcomer('Emma', '+61491570131')];
  const { id: group_id } = await noor.call('chat/group/create', { group_type: 'NORMAL', name: 'Team', members: [] });
  // Sent before Emma joins, so her list doesn't have it: the single message counted below is
  // another one.
  const rules = { id: 'rules', group_id, type: 'TEXT', content: { message: 'The rules' } };
  const { message_id } = await noor.call('chat/message/send', rules);
  await noor.call('chat/member/add', { group_id, members: [emma.uid] });
  const { messages, last_updated_at } = await emma.call('chat/message/list', { group_id });
  expect(messages).toHaveLength(1);
  // Writes the pin straight into the table, so nothing is noted for Emma as it would be if Noor
  // pinned the message through a call.
  older.backend.db.update('groups', { pinned_message_id: message_id }, 'id = ?', group_id);
  await older.close();

  // Each call starts the back-end anew on the same folder. Emma's tokens are still good there,
  // since they are kept in the data.
  const changes = async (updated_at: string) => {
    const server = await startServer({ quiet: true, dataDir, seed: false });
    const device = new Device(server).accept({ token: emma.token, refresh_token: emma.refreshToken, uid: emma.uid });
    const answer = await device.call('chat/message/list', { group_id, updated_at });
    await server.close();
    return answer;
  };
  const pulled = await changes(last_updated_at);
  expect(pulled.messages).toMatchObject([{ message_id, content: { message: 'The rules' } }]);
  // Asks from the mark of the previous answer. The pinned message must not come again, not even
  // after another start.
  expect((await changes(pulled.last_updated_at)).messages, 'once').toEqual([]);
});

/**
 * Linux lists the open files of a process here as links to their paths. Where there is no such
 * folder, the test is skipped.
 */
const OPEN_FILES = '/proc/self/fd';

test.runIf(existsSync(OPEN_FILES))(
  'a database that is looked at isn’t held open: Windows couldn’t rename it',
  async () => {
    const dataDir = mkdtempSync(join(tmpdir(), 'older-'));
    onTestFinished(() => rmSync(dataDir, { recursive: true, force: true }));
    await (await startServer({ quiet: true, dataDir })).close();
    const copy = join(dataDir, 'copy.sqlite');
    copyFileSync(join(dataDir, 'vemochat.sqlite'), copy);
    // The schema given here knows only two columns of people, so the copy doesn't fit it and is
    // set aside.
    expect(setAsideOlderData(copy, 'CREATE TABLE people (id, name)')).toContain('.before-');
    const open = readdirSync(OPEN_FILES).map(file => {
      // The listing includes the descriptor with which the folder itself was read. It is closed by
      // now, so its link can't be read and counts as no file.
      try {
        return readlinkSync(join(OPEN_FILES, file));
      } catch {
        return '';
      }
    });
    // Looks for a part of the name, so that a log file left open beside the copy is noticed too.
    expect(open.filter(file => file.includes('copy.sqlite'))).toEqual([]);
  },
);
