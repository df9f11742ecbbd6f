/*
 * Plans items on one device and checks that both devices of the same person list them on exactly
 * the expected days, whatever the time zone and the clock changes in between. The server and both
 * clients are started once and shared by the test cases, which therefore run one after another and
 * delete what they have planned. Each case sets the zone before the clock, because a date string
 * without an offset is read in the current zone.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { startClient, type Client } from '@tests/helpers/client';
import { inUtc } from '@tests/helpers/clocks';
import { beQuiet } from '@tests/helpers/picnic';
import { onDays, taskForm, titlesByDay } from '@tests/helpers/planner';
import { startTestServer, type TestServer } from '@tests/helpers/server';
import type { PlannerForm } from '../functions/saveRequest';

/* Devices whose clocks change, and a back-end in UTC that knows only the offset that they have today. */

const RANGE = { from_date: '2026-09-01', to_date: '2028-12-31' };
const weekly = { repeat_type: 'EVERY_WEEK', repeat_weekday: [0], repeat_end_type: 'COUNT', repeat_count: 30 };

let server: TestServer<'Ann'>;
let phone: Client;
let tablet: Client;

beforeAll(async () => {
  beQuiet();
  vi.stubEnv('TZ', 'America/New_York');
  // Only `Date` is faked: real timers must go on, or `vi.waitFor` and the network would hang.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2027-01-20T12:00') });
  server = await inUtc(() => startTestServer({ people: ['Ann'], plain: true }));
  phone = await startClient(server, server.people.Ann);
  tablet = await startClient(server, server.people.Ann);
});
afterAll(async () => {
  await Promise.all([phone, tablet].map(client => client.stop()));
  await server.close();
  vi.useRealTimers();
  vi.unstubAllEnvs();
});

const DAY = 86_400_000;
/**
 * A date without a time is parsed as UTC, where every day has 86,400,000 ms, so the expected days
 * don't depend on the zone under test.
 */
const dayNumber = (day: string) => Date.parse(day) / DAY;

/** Every day, or every seventh, from the first to the last. */
function between(first: string, last: string, step = 1) {
  // From 2027-08-02 to 2028-02-21 are 203 days, so a step of 7 gives 29 + 1 = 30 days, the
  // `repeat_count` of `weekly`.
  const count = Math.floor((dayNumber(last) - dayNumber(first)) / step) + 1;
  return Array.from({ length: count }, (_, i) =>
    new Date((dayNumber(first) + i * step) * DAY).toISOString().slice(0, 10),
  );
}

// In each row a clock change lies between the missed day and today, so today's offset is wrong for
// the missed day.
test.each([
  ['New York in winter', 'America/New_York', '2027-01-20', '2026-10-20'],
  ['Sydney in summer', 'Australia/Sydney', '2027-02-10', '2026-09-20'],
  ['New York in summer', 'America/New_York', '2027-06-10', '2027-03-10'],
  ['Sydney in winter', 'Australia/Sydney', '2027-07-10', '2027-03-20'],
])('what is planned in %s stays on its days', async (_, zone, today, missed) => {
  vi.stubEnv('TZ', zone);
  vi.setSystemTime(new Date(`${today}T12:00`));
  const plans: [PlannerForm, string[]][] = [
    [taskForm('July', '2027-07-20', { event_type: 'EVENT' }), ['2027-07-20']],
    [taskForm('January', '2028-01-20'), ['2028-01-20']],
    // In both places the clocks change on one of these weekends.
    [taskForm('Camp', '', onDays('2027-10-02', 2)), between('2027-10-02', '2027-10-04')],
    [taskForm('Fair', '', onDays('2027-11-06', 2)), between('2027-11-06', '2027-11-08')],
    [taskForm('Monday', '2027-08-02', weekly), between('2027-08-02', '2028-02-21', 7)],
    [taskForm('Late', missed), between(missed, today)],
  ];
  const expected: Record<string, string[]> = {};
  // Items can share a day: 2027-10-04 gets both Camp and Monday. Titles are sorted on both sides,
  // so display order doesn't count.
  for (const [{ title }, days] of plans) for (const day of days) (expected[day] ??= []).push(title!);
  const shown = async (client: Client) =>
    Object.fromEntries(
      Object.entries(await titlesByDay(client)).map(([day, titles]) => [day, titles.split(',').sort()]),
    );
  for (const titles of Object.values(expected)) titles.sort();
  const expectBoth = async () => {
    for (const client of [phone, tablet]) await vi.waitFor(async () => expect(await shown(client)).toEqual(expected));
  };
  const syncBoth = () => Promise.all([phone, tablet].map(({ app }) => app.syncRange(RANGE)));

  for (const [form] of plans) await phone.app.requestCreateOrUpdateEvent(form, [], [], false);
  // Checked before the sync too, since the tablet must learn of the items without asking for the
  // range.
  await expectBoth();
  await syncBoth();
  await expectBoth();
  const heads = async () => (await tablet.app.fetchTasks()).filter(({ parent_id }) => !parent_id);
  for (const { id, statuses } of await heads()) await tablet.app.changeEventStatus(id, statuses[1]!.id);
  await expectBoth();
  await syncBoth();
  await expectBoth();

  // The heads are read again, because a status change can make an occurrence leave its series.
  // Anything left over would break the next case, which compares the whole planner.
  for (const { id: event_id } of await heads()) {
    await phone.app.deleteEventTask({ event_id, action_target: 'EVENT_AND_CHILDREN' });
  }
});

test.each([
  ['Berlin', 'Europe/Berlin'],
  ['New York', 'America/New_York'],
  ['Auckland', 'Pacific/Auckland'],
])('an overdue task from Seoul stands on every day up to today in %s', async (_, zone) => {
  // The first of June in Seoul begins at 15:00 UTC on 31 May, which is 11:00 that day in New York,
  // and ends at 03:00 on 2 June in Auckland. Plain conversion would add a wrong day at either end.
  vi.stubEnv('TZ', 'Asia/Seoul');
  vi.setSystemTime(new Date('2027-06-01T12:00'));
  await phone.app.requestCreateOrUpdateEvent(taskForm('Pack', '2027-06-01'), [], [], false);
  vi.stubEnv('TZ', zone);
  for (const today of ['2027-06-02', '2027-06-05']) {
    vi.setSystemTime(new Date(`${today}T12:00`));
    for (const { app } of [phone, tablet]) await app.syncRange(RANGE);
    for (const client of [phone, tablet]) {
      expect(Object.keys(await titlesByDay(client)).sort()).toEqual(between('2027-06-01', today));
    }
  }
  const [{ id: event_id } = { id: '' }] = await phone.app.fetchTasks();
  await phone.app.deleteEventTask({ event_id, action_target: 'EVENT_AND_CHILDREN' });
});
