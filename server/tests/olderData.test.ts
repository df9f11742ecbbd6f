import { copyFileSync, existsSync, mkdtempSync, readdirSync, readlinkSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { setAsideOlderData } from '../kernel/olderData';
import { startServer } from '../start';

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
  older.backend.db.run(`UPDATE albums SET name = 'Changed'`);
  for (const change of makeOlder.split(';')) older.backend.db.run(change);
  await older.close();

  const server = await startServer({ port: 0, quiet: true, dataDir });
  const album = server.backend.db.one<{ name: string }>(`SELECT name FROM albums WHERE id = 'album-season'`);
  await server.close();
  expect([album?.name, readdirSync(dataDir).filter(file => /before-\d+$/.test(file)).length]).toEqual([name, setAside]);
});

const OPEN_FILES = '/proc/self/fd';

test.runIf(existsSync(OPEN_FILES))(
  'a database that is looked at isn’t held open: Windows couldn’t rename it',
  async () => {
    const dataDir = mkdtempSync(join(tmpdir(), 'older-'));
    onTestFinished(() => rmSync(dataDir, { recursive: true, force: true }));
    await (await startServer({ quiet: true, dataDir })).close();
    const copy = join(dataDir, 'copy.sqlite');
    copyFileSync(join(dataDir, 'vemochat.sqlite'), copy);
    expect(setAsideOlderData(copy, 'CREATE TABLE people (id, name)')).toContain('.before-');
    const open = readdirSync(OPEN_FILES).map(file => {
      try {
        return readlinkSync(join(OPEN_FILES, file));
      } catch {
        return '';
      }
    });
    expect(open.filter(file => file.includes('copy.sqlite'))).toEqual([]);
  },
);
