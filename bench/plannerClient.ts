import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import Libsql from 'libsql';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import type { PlannerItem } from '@/core/network/answers/planner';
import { openLibsqlDriver } from '@/core/platform/database/libsqlDriver';
import { createDatabase } from '@/core/storage/database/createDatabase';
import { codecOf } from '@/core/storage/database/tableCodec';
import { schema } from '@/core/storage/tables/schema';
import { eventsSchema } from '@/core/storage/tables/tasks';
import { addDays } from '@/core/utils/dates';
import { createItem } from '@server/features/plannerEdits';
import type { Call } from '@server/kernel/calls';
import { startClient, type Client } from '@tests/helpers/client';
import { beQuiet } from '@tests/helpers/picnic';
import { daily, onDays, rangeOnServer, taskForm } from '@tests/helpers/planner';
import { startTestServer, type TestServer } from '@tests/helpers/server';
import { percentile, timed } from './databaseMessages';

const ROUNDS = 7;
const ITEMS = 5000;
const RANGE = { from_date: '2090-01-01', to_date: '2091-12-31' };

const folder = mkdtempSync(join(tmpdir(), 'bench-planner-'));
const codec = codecOf(eventsSchema);
let server: TestServer<'Ann' | 'Bo'>;
let ann: Client;
let storeRange: typeof import('@/features/planner/data/storeRange').storeRange;
let plain: Libsql.Database;

beforeAll(async () => {
  beQuiet();
  server = await startTestServer({ people: ['Ann', 'Bo'] });
  ann = await startClient(server, server.people.Ann);
  ({ storeRange } = await import('@/features/planner/data/storeRange'));
  // No push may do the work before it is timed.
  ann.app.connection.default.disconnect();

  const path = join(folder, 'plain.db');
  const database = createDatabase({ name: path, openDriver: openLibsqlDriver, newId: () => '', schema });
  await database.open();
  await database.close();
  plain = new Libsql(path);
  plain.exec('pragma synchronous = normal');
});
afterAll(async () => {
  plain.close();
  await ann.stop();
  await server.close();
  rmSync(folder, { recursive: true });
});

/** Times the driver alone: the rows that the app has stored, already encoded, in one transaction. */
async function timePlainWrite(ids: string[]) {
  const rows = (await ann.app.fetchTasksById(ids)).map(row => codec.values(row));
  expect(rows).toHaveLength(ids.length);
  const { head, width, tail } = codec.replace;
  return timed(() => {
    const write = plain.prepare(`${head}(${Array(width).fill('?').join()})${tail}`);
    plain.exec('begin');
    for (const row of rows) write.run(row);
    plain.exec('commit');
  });
}

async function compare(name: string, prepare: (round: number) => Promise<{ work(): Promise<unknown>; ids: string[] }>) {
  const [app, driver]: [number[], number[]] = [[], []];
  let transactions = 0;
  for (let round = 0; round < ROUNDS; round += 1) {
    const { work, ids } = await prepare(round);
    const writes = vi.spyOn(ann.app.database, 'write');
    app.push(await timed(work));
    transactions = writes.mock.calls.length;
    writes.mockRestore();
    driver.push(await timePlainWrite(ids));
  }
  const [ms, yardstick] = [percentile(app, 0.5), percentile(driver, 0.5)];
  const figure = {
    name,
    ms: Math.round(ms),
    yardstick: Math.round(yardstick),
    ratio: Number((ms / yardstick).toFixed(2)),
  };
  process.stdout.write(`${JSON.stringify({ ...figure, transactions })}\n`);
}

function createOnServer(fields: object): PlannerItem {
  const call = { ...server.backend, me: ann.person.uid, timeZone: -new Date().getTimezoneOffset() / 60 } as Call;
  return createItem(JSON.parse(JSON.stringify(fields)) as Record<string, unknown>, call);
}

async function emptyPlanner() {
  await ann.app.deleteCalendarTasks((await ann.app.fetchTasks()).map(({ id }) => id));
  ann.app.storedDays().forEach(ann.app.deleteDay);
  plain.exec('delete from tasks');
}

test('a range sync', async () => {
  server.backend.write(() => {
    for (let i = 0; i < ITEMS; i += 1) {
      const days = onDays(addDays(RANGE.from_date, i % 725).toDate(), i % 10 === 0 ? 3 : 0);
      const kind = { event_type: i % 3 ? 'TASK' : 'EVENT', check_list: [{ title: 'First step' }] };
      createOnServer({ ...taskForm(`Item ${i}`, RANGE.from_date), ...days, ...kind });
    }
  });
  const answer = JSON.stringify(rangeOnServer(server, ann.person.uid, RANGE));
  await compare('planner: a sync of two years with 5,000 items stored', async () => {
    await emptyPlanner();
    // Parsed anew, so that the items share no objects, as after a real request.
    const received = JSON.parse(answer) as ReturnType<typeof rangeOnServer>;
    return { work: () => storeRange(received, RANGE, Infinity), ids: received.datas.map(({ id }) => id) };
  });
});

test('a status change of a series', async () => {
  await emptyPlanner();
  const series = server.backend.write(() => createOnServer(taskForm('Walk', RANGE.from_date, daily(720))));
  await ann.app.applyItem(series);
  const ids = [series.id, ...series.children!.map(({ id }) => id!)];
  await timePlainWrite(ids);
  await compare('planner: a status change of a series of 720 stored', async round => {
    const status_id = series.statuses![(round + 1) % 3]!.id;
    const request = { event_id: series.id, status_id, action_target: 'EVENT_AND_CHILDREN' } as const;
    const { event } = await ann.app.vereriziApi.changeEventStatus(request);
    return { work: () => ann.app.applyItem(event), ids };
  });
});
