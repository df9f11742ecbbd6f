import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { PlannerDay, PlannerItem } from '@/core/network/answers/planner';
import type { TaskModel } from '@/core/storage/tables/tasks';
import type { Client } from '@tests/helpers/client';
import { beQuiet } from '@tests/helpers/picnic';
import { rangeOnServer } from '@tests/helpers/planner';
import { PlannerWorld, RANGE, START } from './plannerWorld';

/*
 * Three whole clients keep their planners against one back-end, which is in its plain mode for odd seeds. `SEEDS=100 npx
 * vitest run tests/sim/planner` tries more, and `SEED=7` one again.
 */
const { SEED, SEEDS = 6, STEPS = 120 } = process.env;
const seeds = SEED ? [Number(SEED)] : Array.from({ length: Number(SEEDS) }, (_, i) => i + 1);

const onAGoodLine = {
  create: 8,
  rename: 4,
  move: 4,
  changeKind: 1,
  changeRule: 2,
  invite: 2,
  changeStatus: 4,
  answerInvitation: 3,
  remove: 4,
  open: 2,
};
const onABadLine = {
  ...onAGoodLine,
  createTwins: 2,
  sync: 5,
  goOffline: 3,
  goOnline: 6,
  loseAnswer: 6,
  delayAnswer: 4,
  failRequest: 1,
  restartWhileSending: 0.5,
  restart: 0.3,
  nextDay: 0.5,
};

type Item = PlannerItem | TaskModel;

const lineOf = (id: string, item: Item | undefined) =>
  item
    ? [id, item.name, item.title, item.from_date, item.to_date, item.status?.type, item.parent_id].join(' | ')
    : `${id} has no row`;

/** One line for each place at which an item stands. */
function listings(days: [string, PlannerDay][], items: readonly Item[]) {
  const byId = new Map(items.map(item => [item.id, item]));
  const lines = days.flatMap(([day, entry]) =>
    (['tasks', 'events'] as const).flatMap(
      list => entry[list]?.map(id => `${day} ${list} ${lineOf(id, byId.get(id))}`) ?? [],
    ),
  );
  return lines.sort();
}

async function expectAgreement(world: PlannerWorld, client: Client) {
  const { app, person } = client;
  const { list_by_date, datas } = rangeOnServer(world.server, person.uid, RANGE);
  const rows = await app.fetchTasks();
  const days = app.storedDays().map((day): [string, PlannerDay] => [day, app.getEventListByDate(day)]);
  const device = `device ${world.clients.indexOf(client)}`;
  expect(listings(days, rows), device).toEqual(listings(Object.entries(list_by_date!), datas));
  return { rows, datas };
}

const sortedIds = (items: readonly Item[]) => items.map(({ id }) => id).sort();

beforeEach(() => {
  beQuiet();
  vi.stubEnv('TZ', 'America/Los_Angeles');
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(START) });
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllEnvs();
});

test.for(seeds)(
  'every planner ends as the back-end has it: seed %i',
  async (seed, { onTestFailed, onTestFinished }) => {
    const world = await PlannerWorld.start(seed, seed % 2 === 1);
    onTestFinished(() => world.stop());
    onTestFailed(() => console.error(`SEED=${seed} npx vitest run tests/sim/planner\n${world.log.join('\n')}`));

    // While every device is connected, responses and pushes are enough.
    for (let i = 0; i < Number(STEPS) / 2; i += 1) await world.step(onAGoodLine);
    await world.finish();
    for (const client of world.clients) await vi.waitFor(() => expectAgreement(world, client));

    for (let i = 0; i < Number(STEPS); i += 1) await world.step(onABadLine);
    await world.settle();
    for (const client of world.clients) {
      await client.app.syncRange(RANGE);
      const { rows, datas } = await vi.waitFor(() => expectAgreement(world, client));
      expect(sortedIds(rows)).toEqual(sortedIds(datas));
    }

    const wrongCounts = [...new Set([...world.saved.keys(), ...world.made.keys()])]
      .map(name => ({ name, saved: world.saved.get(name) ?? 0, made: world.made.get(name) ?? 0 }))
      .filter(({ name, saved, made }) => (world.discarded.has(name) ? made > saved : made !== saved));
    expect(wrongCounts).toEqual([]);
  },
);
