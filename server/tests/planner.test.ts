import { afterAll, afterEach, expect, test, vi } from 'vitest';
import type { PlannerHoliday, PlannerItem } from '@/core/network/answers/planner';
import { laterOccurrences, readRule } from '../features/plannerRepeats';
import { zoneOf } from '../features/plannerZone';
import { startServer } from '../start';
import { Crew } from './device';

const server = await startServer({ quiet: true });
const crew = new Crew(server);
afterAll(async () => {
  crew.close();
  await server.close();
});
afterEach(() => vi.unstubAllEnvs());

const signIn = (key: string) => crew.listening(key);
const planner = (path: string) => `social/calendar/${path}`;

test.each([
  [
    'the last Friday',
    '2024-02-23',
    {
      repeat_type: 'EVERY_MONTH',
      repeat_option: 'REPEAT_MONTH_OPTION_2',
      repeat_weekday: [4],
      repeat_setpos: -1,
      repeat_count: 4,
    },
    '3/29/2024 4/26/2024',
  ],
  ['the 31st', '2024-01-31', { repeat_type: 'EVERY_MONTH', repeat_count: 5 }, '3/31/2024 5/31/2024'],
  ['a leap day', '2024-02-29', { repeat_type: 'EVERY_YEAR', repeat_count: 6 }, '2/29/2028'],
  [
    'over a change of the clock',
    '2024-10-27',
    { repeat_type: 'EVERY_WEEK', repeat_end_type: 'UNTIL', repeat_until: '2024-11-10T08:00Z' },
    '11/3/2024 11/10/2024',
  ],
])('a series begins at the caller’s midnights: %s', (_, start, body, days) => {
  vi.stubEnv('TZ', 'America/Los_Angeles');
  const from_date = new Date(`${start}T00:00`).getTime();
  const zone = zoneOf(-new Date().getTimezoneOffset() / 60);
  const starts = laterOccurrences(readRule(body), { from_date, to_date: from_date }, zone).map(
    span => new Date(span.from_date),
  );
  expect(starts.map(date => date.toLocaleDateString('en-US')).join(' ')).toBe(days);
  expect(starts.filter(date => date.getHours() !== 0)).toEqual([]);
});

test('only the creator edits, only those who have accepted move on, and strangers see nothing', async () => {
  const [emma, kenji, minji] = [await signIn('emma'), await signIn('kenji'), await signIn('minji')];
  const made: PlannerItem = await emma.call(planner('event/create'), {
    watchers: [kenji.uid],
    check_list: [{ title: 'Nets' }],
  });
  const [event_id, checkId, group_id] = [made.id, made.check_list![0]!.id, made.group_chat_id];
  const status_id = made.statuses![2]!.id;
  const codes = (device: typeof emma) =>
    Promise.all(
      [
        device.call(planner('event/detail'), { event_id }),
        device.call('chat/group/detail-calendar', { group_id }),
        device.call(planner('event/change-status'), { event_id: checkId, status_id }),
        device.call(planner('event-time/update'), { event_id, times: [{ start_time: '09:00' }] }),
        device.call(planner('event/update'), { event_id, title: 'Mine' }),
        device.call(planner('event-status/delete'), { status_id: made.statuses![1]!.id }),
      ].map(call =>
        call.then(
          () => 200,
          (error: { code: number }) => error.code,
        ),
      ),
    );
  expect(await codes(minji)).toEqual([404, 404, 404, 404, 404, 404]);
  expect(await codes(kenji)).toEqual([200, 200, 403, 403, 403, 404]);
  await kenji.call(planner('event-watcher/action'), { event_id, action: 'ACCEPT' });
  expect(await codes(kenji)).toEqual([200, 200, 200, 200, 403, 404]);
  expect(await emma.call(planner('event/detail'), { event_id })).toMatchObject({
    status: { type: 'READY' },
    check_list: [{ status: { type: 'DONE' } }],
  });

  await emma.call(planner('event/update'), { event_id, watchers: [] });
  expect((await codes(kenji)).filter(code => code === 200)).toEqual([]);
  await expect(emma.call(planner('event-status/delete'), { status_id })).rejects.toMatchObject({ code: 403 });
});

test('a series that is moved from its third day moves as far as that one, and its people stay', async () => {
  const [emma, kenji] = [await signIn('emma'), await signIn('kenji')];
  const on = (day: number) => ({ from_date: new Date(2090, 2, day), to_date: new Date(2090, 2, day, 23, 59) });
  const shared = { repeat_type: 'EVERY_DAY', repeat_end_type: 'COUNT', repeat_count: 3, watchers: [kenji.uid] };
  const made: PlannerItem = await emma.call(planner('event/create'), { ...shared, ...on(1) });
  await kenji.call(planner('event-watcher/action'), { event_id: made.id, action: 'ACCEPT' });

  const third = { event_id: made.children![1]!.id, action_target: 'EVENT_AND_CHILDREN' };
  const { event }: { event: PlannerItem } = await emma.call(planner('event/update'), { ...shared, ...third, ...on(5) });
  const starts = [event.from_date, ...event.children!.map(({ from }) => from)];
  expect(starts.map(start => new Date(start!).getDate())).toEqual([3, 4, 5]);
  expect(event.watchers_data!.watchers).toMatchObject([{ status: 'ACCEPTED' }]);
});

test('whoever moves the third of five days and what follows still has five', async () => {
  const emma = await signIn('emma');
  const on = (day: number) => ({ from_date: new Date(2091, 2, day), to_date: new Date(2091, 2, day, 23, 59) });
  const rule = { repeat_type: 'EVERY_DAY', repeat_end_type: 'COUNT', repeat_count: 5 };
  const made: PlannerItem = await emma.call(planner('event/create'), { ...rule, ...on(1) });
  const third = { event_id: made.children![1]!.id, action_target: 'EVENT_AND_FUTURE' };
  await emma.call(planner('event/update'), { ...rule, ...third, ...on(11) });
  const daysOf = async () => {
    const { list_by_date } = await emma.call(planner('event/list-by-date-v2'), {
      from_date: '2091-03-01',
      to_date: '2091-03-31',
    });
    return Object.entries<{ tasks: string[] }>(list_by_date).flatMap(([date, { tasks }]) =>
      tasks.length > 0 ? Number(date.slice(-2)) : [],
    );
  };
  expect(await daysOf()).toEqual([1, 2, 11, 12, 13]);
  await emma.call(planner('event/update'), { ...rule, ...third, ...on(21), repeat_count: 4 });
  expect(await daysOf()).toEqual([1, 2, 21, 22, 23, 24]);
});

test('the days have the holidays of the chosen countries', async () => {
  const minji = await signIn('minji');
  const holidays = async () => {
    const range = { from_date: '2027-02-05', to_date: '2027-02-08' };
    const { list_by_date } = await minji.call(planner('event/list-by-date-v2'), range);
    return Object.values<{ holidays: PlannerHoliday[] }>(list_by_date).map(({ holidays: [first] }) =>
      first ? `${first.country_code} ${first.from_date} ${first.to_date}` : '',
    );
  };
  const newYear = 'KR 2027-02-06 2027-02-08';
  expect(await holidays()).toEqual(['', newYear, newYear, newYear]);
  await minji.call('social/account/vererizi/setting', { is_show_holidays: false });
  expect(await holidays()).toEqual(['', '', '', '']);
});
