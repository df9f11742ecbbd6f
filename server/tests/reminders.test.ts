/*
 * Moves a faked date through the year 2090 and checks which planner notifications each person
 * gets, at what moment by their own clock, and that none is repeated. `newsAt` sets the time, has
 * the due reminders sent and then reads the notification lists of three people, returning what it
 * hasn't returned before. The server can be restarted over the same data directory, which replaces
 * the shared `server` variable, so the helpers sign in anew instead of keeping devices. Time runs
 * forward within a test, and `planFor` clears the planner before each later scenario.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, expect, test, vi } from 'vitest';
import type { NotificationListAnswer } from '@/core/network/answers/notifications';
import type { PlannerItem, PlannerRangeAnswer } from '@/core/network/answers/planner';
import { sendDueReminders } from '../features/plannerReminders';
import { startServer } from '../start';
import { Device } from './device';

/**
 * A directory on disk lets a restarted server find what the one before it had stored.
 */
const dataDir = mkdtempSync(join(tmpdir(), 'reminders-'));
// Just `Date` is faked; timers stay real, so that network calls and timeouts go on working. It has
// to happen before the server starts, which then begins in 2090.
vi.useFakeTimers({ toFake: ['Date'], now: new Date('2090-06-10T07:00Z') });
let server = await startServer({ quiet: true, dataDir });

afterAll(async () => {
  await server.close();
  vi.useRealTimers();
  // Removed last, once the server has closed its files.
  rmSync(dataDir, { recursive: true, force: true });
});

/**
 * Devices made before this call still belong to the closed server, and callers have to sign in
 * again.
 */
async function restart() {
  await server.close();
  server = await startServer({ quiet: true, dataDir });
}

const signIn = (key: string) => new Device(server).signInAs(key);
const planner = (path: string) => `social/calendar/${path}`;

/**
 * Shared by all tests, so that a notification read in one isn't reported as news in a later one.
 */
const told = new Set<string>();

/** What the planner has newly told these people by then. */
async function newsAt(time: string, prepare?: () => Promise<void>) {
  vi.setSystemTime(`2090-${time}Z`);
  // Runs after the clock has moved: a restart given here lets the server start at the new time, as
  // if it had been down until then.
  await prepare?.();
  sendDueReminders(server.backend);
  const news: string[] = [];
  for (const key of ['emma', 'daniel', 'jack']) {
    const device = await signIn(key);
    const { messages } = await device.call<NotificationListAnswer>('noti/message/get', { limit: 50, offset: 0 });
    for (const { id, title, body, message } of messages) {
      // Other notifications are passed over, and so are planner ones that an earlier call has
      // reported.
      if (!String(message.type).startsWith('CALENDAR_EVENT_') || told.has(id)) continue;
      told.add(id);
      news.push(`${key}: ${message.type!.slice('CALENDAR_EVENT_'.length)}, ${title}, ${body}`);
    }
  }
  return news;
}

test('the creator and whoever has accepted are reminded by their own clocks, each once, also after a restart', async () => {
  const [emma, daniel, jack] = [await signIn('emma'), await signIn('daniel'), await signIn('jack')];
  // Daniel is an hour ahead of UTC and Emma isn't, so his 09:00 is 08:00Z and hers 09:00Z.
  daniel.timeZone = 1;
  const { id: event_id }: PlannerItem = await emma.call(planner('event/create'), {
    title: 'Bread',
    from_date: '2090-06-08T00:00Z',
    to_date: '2090-06-08T23:59:59.999Z',
    repeat_type: 'EVERY_DAY',
    repeat_end_type: 'FOREVER',
    watchers: [daniel.uid, jack.uid],
  });
  const invitation = 'ADD_WATCHER, Emma Clarke, Bread\nInvites you to take part.';
  expect(await newsAt('06-10T07:01')).toEqual([`daniel: ${invitation}`, `jack: ${invitation}`]);

  await daniel.call(planner('event-watcher/action'), { event_id, action: 'ACCEPT' });
  const slots = { event_id, times: [{ start_time: '09:00' }, { start_time: '14:00' }], is_alarm: true };
  // Fifteen minutes before 09:00 is 07:45Z for Daniel and 08:45Z for Emma. Jack hasn't accepted
  // and gets nothing.
  await emma.call(planner('event-time/update'), { ...slots, reminder_alarm_type: 'BEFORE_15_MINS' });
  expect(await newsAt('06-10T07:44:59')).toEqual([]);
  expect(await newsAt('06-10T07:45')).toEqual(['daniel: REMINDER, Bread, Planned for 09:00']);
  expect(await newsAt('06-10T08:45:10', restart)).toEqual(['emma: REMINDER, Bread, Planned for 09:00']);
  // The second restart shows that what has been sent is remembered in the data. At 13:50Z, Emma's
  // reminder for 14:00 is five minutes late and still comes, whereas Daniel's was due at 12:45Z,
  // 65 minutes earlier, and is dropped.
  expect(await newsAt('06-10T08:46', restart)).toEqual([]);
  // What fell due while the back-end was down comes late, but not when it is long past.
  expect(await newsAt('06-10T13:50', restart)).toEqual(['emma: REMINDER, Bread, Planned for 14:00']);

  const later = await signIn('emma');
  // With no lead time the notification's type is ALARM instead of REMINDER, and it falls due at
  // the planned time itself.
  await later.call(planner('event-time/update'), { ...slots, reminder_alarm_type: 'TIME_OF_EVENT' });
  expect(await newsAt('06-11T08:00')).toEqual(['daniel: ALARM, Bread, Planned for 09:00']);
  expect(await newsAt('06-11T09:00')).toEqual(['emma: ALARM, Bread, Planned for 09:00']);

  // What is finished for today comes again tomorrow.
  const finish = async (id: string, step = -1) => {
    // `step` picks from the item's list of statuses: -1 takes the last, which finishes the item,
    // and 1 takes the second, which merely begins it.
    const device = await signIn('emma');
    const { statuses } = await device.call<PlannerItem>(planner('event/detail'), { event_id: id });
    // Older apps ask for the whole series, and mean the day all the same.
    const done = { event_id: id, action_target: 'EVENT_AND_CHILDREN', status_id: statuses!.at(step)!.id };
    await device.call(planner('event/change-status'), done);
  };
  // Asks for a range of one day, and so gets the id by which that day of the series can be
  // changed.
  const breadOn = async (day: number) => {
    const range = { from_date: `2090-06-${day}`, to_date: `2090-06-${day}` };
    const { datas } = await (await signIn('emma')).call<PlannerRangeAnswer>(planner('event/list-by-date-v2'), range);
    return datas.find(({ title }) => title === 'Bread')!.id;
  };
  await finish(await breadOn(11));
  expect(await newsAt('06-11T14:00')).toEqual([]);
  expect(await newsAt('06-12T08:00')).toEqual(['daniel: ALARM, Bread, Planned for 09:00']);

  // So does what is postponed today.
  await (await signIn('emma')).call(planner('event-time/update'), { ...slots, is_delay: true });
  expect(await newsAt('06-12T14:00')).toEqual([]);
  // What is only begun today isn't asked for tomorrow, when the next day's rings.
  await finish(await breadOn(12), 1);
  // The exact list matters: an alarm still asked for the 12th would show up as a second line.
  expect(await newsAt('06-13T08:00')).toEqual(['daniel: ALARM, Bread, Planned for 09:00']);
});

/** Emma makes a task by her clock and sets alarms, and Daniel accepts it by his. Nothing else is left from before. */
async function planFor(slots: string[], made: object, emmaZone: number, danielZone: number) {
  // What an earlier scenario has planned would go on ringing and mix with this one's news.
  server.backend.db.run('DELETE FROM planner_series');
  const [emma, daniel] = [await signIn('emma'), await signIn('daniel')];
  // Set before the first planner call, because the server learns a person's clock from the calls
  // of their device.
  [emma.timeZone, daniel.timeZone] = [emmaZone, danielZone];
  // `made` is spread last and can override the defaults, as the weekly plans do with
  // `repeat_type`.
  const item = { title: 'Run', repeat_type: 'CANNOT_REPEAT', watchers: [daniel.uid], ...made };
  const { id: event_id }: PlannerItem = await emma.call(planner('event/create'), item);
  const times = slots.map(start_time => ({ start_time }));
  await emma.call(planner('event-time/update'), { event_id, times, is_alarm: true });
  await daniel.call(planner('event-watcher/action'), { event_id, action: 'ACCEPT' });
}

test('an overdue task still rings when another one of its name, without an alarm, is due today', async () => {
  await planFor(['09:00'], { from_date: '2090-06-20T00:00Z', to_date: '2090-06-20T23:59:59.999Z' }, 0, 0);
  const another = { title: 'Run', from_date: '2090-06-21T00:00Z', to_date: '2090-06-21T23:59:59.999Z' };
  await (await signIn('emma')).call(planner('event/create'), another);
  // Takes away the news up to a minute before, including the invitation, so that the next line
  // sees what rings at 09:00.
  await newsAt('06-21T08:59');
  expect(await newsAt('06-21T09:00')).toContain('emma: ALARM, Run, Planned for 09:00');
});

/**
 * Keeps Daniel's alarms and cuts each to its last five characters: "daniel: ALARM, Run, Planned
 * for 09:00" becomes "09:00".
 */
const newsForDaniel = async (time: string) =>
  (await newsAt(time)).filter(line => line.startsWith('daniel: ALARM')).map(line => line.slice(-5));

const mondays = { repeat_type: 'EVERY_WEEK', repeat_weekday: [0], repeat_end_type: 'FOREVER' };

// Each row gives a title, the dates, the zones of Emma and Daniel, and a time before, on and after
// the right day. In the first, Emma's Monday begins at 04:00Z, in summer time, while Daniel's zone
// is already -5, so his 09:00 on Monday 4 December is 14:00Z. In the second it is the other way
// round, and 09:00 at -4 is 13:00Z. In both, the weekday has to come from the creator's calendar
// day and not from the UTC instant read by the other clock.
test.each([
  [
    'on the Mondays that New York planned in summer',
    { from_date: '2090-07-03T04:00Z', to_date: '2090-07-04T03:59:59.999Z', ...mondays },
    [-4, -5],
    ['12-03T14:00', '12-04T14:00', '12-05T14:00'],
  ],
  [
    'on the Mondays that New York planned in winter',
    { from_date: '2090-02-06T05:00Z', to_date: '2090-02-07T04:59:59.999Z', ...mondays },
    [-5, -4],
    ['12-10T13:00', '12-11T13:00', '12-12T13:00'],
  ],
  [
    'in Seoul on the day for which Brisbane planned',
    { event_type: 'EVENT', from_date: '2090-12-19T14:00Z', to_date: '2090-12-20T13:59:59.999Z' },
    [10, 9],
    ['12-19T00:01', '12-20T00:01', '12-21T00:01'],
  ],
] as const)('an alarm rings %s, and on no other', async (_, dates, [emmaZone, danielZone], [before, on, after]) => {
  vi.setSystemTime(`2090-${before.slice(0, 5)}T00:00Z`);
  // In the Brisbane row the day starts at 14:00Z on the 19th, which is midnight of the 20th at +10
  // but 23:00 on the 19th in Seoul. The alarm must keep to the 20th, where 09:00 at +9 is 00:00Z,
  // a minute before the time asked.
  await planFor(['09:00'], dates, emmaZone, danielZone);
  expect([await newsForDaniel(before), await newsForDaniel(on), await newsForDaniel(after)]).toEqual([
    [],
    ['09:00'],
    [],
  ]);
});

// Clocks set on: Daniel's 09:00 would be 14:00Z at -5, but at 13:31 he reports -4, by which it was
// 13:00Z, so it rings late, and 10:00 follows at 14:00Z. Clocks set back: 09:00 has rung by 13:29
// at -4, and when 09:00 comes round again at 14:00Z by -5 it must stay silent; 10:00 rings at
// 15:00Z.
test.each([
  ['on', '12-24', [-5, -4], { '13:29': [], '13:31': ['09:00'], '14:00': ['10:00'], '15:00': [] }],
  ['back', '12-26', [-4, -5], { '13:29': ['09:00'], '13:31': [], '14:00': [], '15:00': ['10:00'], '16:00': [] }],
] as const)(
  'when the clocks are set %s, each alarm of the day rings once',
  async (_, day, [before, after], expected) => {
    vi.setSystemTime(`2090-${day}T05:00Z`);
    const dates = { from_date: `2090-${day}T05:00Z`, to_date: `2090-${day}T23:59Z` };
    await planFor(['09:00', '10:00'], dates, 0, before);
    const news: Record<string, string[]> = {};
    // Keys such as "13:29" aren't integers, so they keep the order in which they are written, and
    // the clock moves forward.
    for (const time of Object.keys(expected)) {
      if (time === '13:31') {
        // His app connects again, and so tells its clock.
        const daniel = await signIn('daniel');
        daniel.timeZone = after;
        // The answer isn't used; the call is there to carry the new zone to the server.
        await daniel.call('chat/group/list', {});
      }
      news[time] = await newsForDaniel(`${day}T${time}`);
    }
    expect(news).toEqual(expected);
  },
);
