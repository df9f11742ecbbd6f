/*
 * Lets several devices change their planners at random, then compares what each lists with what
 * the back-end holds. Both sides are turned into sorted lines of text, one for each item on each
 * day, so a mismatch reads as a plain diff. The first phase has a good line and must agree without
 * a sync; the second adds faults and restarts, and is settled and synced before the comparison.
 * The world's own counts of alarms, items and series are checked last.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { PlannerItem } from '@/core/network/answers/planner';
import type { TaskModel } from '@/core/storage/tables/tasks';
import type { Client } from '@tests/helpers/client';
import { beQuiet } from '@tests/helpers/picnic';
import { rangeOnServer } from '@tests/helpers/planner';
import { isPlainWanted } from '@tests/helpers/server';
import { expectedDays, HOMES, PlannerWorld, RANGE } from './plannerWorld';

/*
 * Three whole clients, where the clocks are about to change, keep their planners against one back-end, which is in its
 * plain mode for odd seeds. `SEEDS=100 npx vitest run tests/sim/planner` tries more, and `SEED=7` one again.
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
  changeStatus: 8,
  reopen: 2,
  setAlarm: 3,
  postpone: 1,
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
  nextDay: 5,
};

type Item = PlannerItem | TaskModel;

/**
 * `join` writes null and undefined as empty text, so a field left out on one side equals a null on
 * the other. A listed id without a row gets a line that no item of the back-end can match.
 */
function lineOf(id: string, item: Item | undefined) {
  if (!item) return `${id} has no row`;
  const { name, title, from_date, to_date, parent_id, status, check_list, time_data } = item;
  const steps = check_list!.map(check => `${check.title} ${check.status?.type}`);
  const hours = time_data?.is_delay ? 'postponed' : time_data?.times?.length;
  return [id, name, title, from_date, to_date, parent_id, status?.type, ...steps, hours].join(' | ');
}

const lineOn = (day: string, list: string, id: string, item: Item | undefined) => `${day} ${list} ${lineOf(id, item)}`;

/** One line for each place at which the device lists an item. */
function listings({ app }: Client, rows: readonly Item[]) {
  const byId = new Map(rows.map(row => [row.id, row]));
  const lines = app.storedDays().flatMap(day => {
    const entry = app.getEventListByDate(day);
    return (['tasks', 'events'] as const).flatMap(
      list => entry[list]?.map(id => lineOn(day, list, id, byId.get(id))) ?? [],
    );
  });
  // Sorted because the order doesn't matter, but an item listed twice still makes an extra line.
  return lines.sort();
}

const expectedListings = (items: readonly PlannerItem[]) =>
  items
    .flatMap(item =>
      expectedDays(item).map(day => lineOn(day, item.event_type === 'TASK' ? 'tasks' : 'events', item.id, item)),
    )
    .sort();

async function expectAgreement(world: PlannerWorld, client: Client) {
  const { app, person } = client;
  const { datas } = rangeOnServer(world.server, person.uid, RANGE);
  const rows = await app.fetchTasks();
  const device = `device ${world.clients.indexOf(client)}`;
  expect(listings(client, rows), device).toEqual(expectedListings(datas));
  return { rows, datas };
}

const sortedIds = (items: readonly Item[]) => items.map(({ id }) => id).sort();

beforeEach(beQuiet);
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllEnvs();
});

test.for(seeds)(
  'every planner ends as the back-end has it: seed %i',
  async (seed, { onTestFailed, onTestFinished }) => {
    const home = HOMES[seed % HOMES.length]!;
    vi.stubEnv('TZ', home.zone);
    // The start has no offset and is read as local time, so TZ must be set first. Only `Date` is
    // faked, so real timers keep the waits going.
    vi.useFakeTimers({ toFake: ['Date'], now: new Date(home.start) });
    const world = await PlannerWorld.start(seed, isPlainWanted || seed % 2 === 1, home);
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
      // Also catches rows that the device keeps but lists on no day.
      expect(sortedIds(rows)).toEqual(sortedIds(datas));
    }

    // `open` names each series once, while `rang` keeps repeats, so an alarm that rings twice
    // fails just as a silent one does.
    expect(world.mornings.map(({ rang }) => rang)).toEqual(world.mornings.map(({ open }) => open));

    // Saved and made must be equal: twins saved twice but made once are an error. After an item
    // was deleted unconfirmed, fewer may have been made, but never more.
    const wrongCounts = [...new Set([...world.saved.keys(), ...world.made.keys()])]
      .map(name => ({ name, saved: world.saved.get(name) ?? 0, made: world.made.get(name) ?? 0 }))
      .filter(({ name, saved, made }) => (world.discarded.has(name) ? made > saved : made !== saved));
    expect(wrongCounts).toEqual([]);

    const series = world.server.backend.db.all<{ name: string; count: number }>(
      "SELECT fields ->> '$.name' name, count(DISTINCT series_id) count FROM planner_occurrences GROUP BY name",
    );
    // Twins share a name and are two series, so the limit is the number made, not one.
    const torn = series.filter(({ name, count }) => count > world.made.get(name)! && !world.divided.has(name));
    expect(torn).toEqual([]);
  },
);
