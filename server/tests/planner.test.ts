import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, afterEach, expect, onTestFinished, test, vi } from 'vitest';
import type { NotificationListAnswer } from '@/core/network/answers/notifications';
import type { PlannerHoliday, PlannerItem, PlannerRangeAnswer } from '@/core/network/answers/planner';
import { holidaysOf, loadHolidays } from '../features/plannerHolidays';
import { laterOccurrences, readRule } from '../features/plannerRepeats';
import { zoneOf, zoneOfClock } from '../features/plannerZone';
import { startServer } from '../start';
import { Crew, Device } from './device';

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
    '3/29/2024 4/26/2024 5/31/2024',
  ],
  [
    'the second Friday',
    '2024-02-09',
    {
      repeat_type: 'EVERY_MONTH',
      repeat_option: 'REPEAT_MONTH_OPTION_2',
      repeat_weekday: [4],
      repeat_setpos: 2,
      repeat_count: 3,
    },
    '3/8/2024 4/12/2024',
  ],
  [
    'every other day',
    '2024-03-09',
    { repeat_type: 'EVERY_DAY', repeat_interval: 2, repeat_count: 3 },
    '3/11/2024 3/13/2024',
  ],
  ['the 31st', '2024-01-31', { repeat_type: 'EVERY_MONTH', repeat_count: 4 }, '3/31/2024 5/31/2024 7/31/2024'],
  ['a leap day', '2096-02-29', { repeat_type: 'EVERY_YEAR', repeat_count: 3 }, '2/29/2104 2/29/2108'],
  [
    'a first day that the rule lacks also counts',
    '2024-03-06',
    { repeat_type: 'EVERY_WEEK', repeat_weekday: [0], repeat_count: 3 },
    '3/11/2024 3/18/2024',
  ],
  ['once is once', '2024-03-06', { repeat_type: 'EVERY_WEEK', repeat_weekday: [0], repeat_count: 1 }, ''],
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

test('from Sydney’s summer, three days in its winter are three', () => {
  const first = { from_date: Date.parse('2027-07-07T14:00Z'), to_date: Date.parse('2027-07-08T13:59:59.999Z') };
  const rule = readRule({
    repeat_type: 'EVERY_DAY',
    repeat_end_type: 'UNTIL',
    repeat_until: '2027-07-10T13:59:59.999Z',
  });
  expect(laterOccurrences(rule, first, zoneOfClock(11))).toHaveLength(2);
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

test('guests are told of what is cancelled or moved to another day, and no longer invited to it', async () => {
  const [emma, daniel] = [await signIn('emma'), await signIn('daniel')];
  // Whoever has never chosen a language is told in English.
  server.backend.db.run(`UPDATE people SET target_language = '' WHERE id = ?`, daniel.uid);
  const on = (day: number) => ({ from_date: new Date(2092, 2, day), to_date: new Date(2092, 2, day, 23, 59) });
  const news = async () => {
    const { messages } = await daniel.call<NotificationListAnswer>('noti/message/get', { limit: 50, offset: 0 });
    return messages.flatMap(({ body, message }) => (body?.startsWith('Quiz') ? [`${message.type}: ${body}`] : []));
  };
  const daily = { title: 'Quiz', repeat_type: 'EVERY_DAY', repeat_end_type: 'COUNT', repeat_count: 3 };
  const made: PlannerItem = await emma.call(planner('event/create'), { ...daily, ...on(1), watchers: [daniel.uid] });
  const [invitation, ...others] = await news();
  expect([invitation, others]).toEqual(['CALENDAR_EVENT_ADD_WATCHER: Quiz\nInvites you to take part.', []]);

  const second = { event_id: made.children![0]!.id, action_target: 'ONLY_THIS_EVENT' };
  await emma.call(planner('event/update'), { ...second, content: 'Bring a pen', watchers: [daniel.uid] });
  expect(await news()).toEqual([invitation]);
  await emma.call(planner('event/update'), { ...second, ...on(9) });
  const moved = 'CALENDAR_EVENT_UPDATED: Quiz, Mar 9, 2092\nHas moved this to another day.';
  expect(await news()).toEqual([moved, invitation]);

  await emma.call(planner('event/delete'), { event_id: made.id, action_target: 'EVENT_AND_CHILDREN' });
  const cancelled = 'CALENDAR_EVENT_DELETED: Quiz, Mar 1, 2092 – …\nHas cancelled this.';
  expect(await news()).toEqual([cancelled, moved]);

  // Who has turned it down isn't told, and not invited any more either.
  const again: PlannerItem = await emma.call(planner('event/create'), { ...daily, ...on(1), watchers: [daniel.uid] });
  await daniel.call(planner('event-watcher/action'), { event_id: again.id, action: 'REFUSE' });
  expect(await news()).toEqual([invitation, cancelled, moved]);
  await emma.call(planner('event/delete'), { event_id: again.id, action_target: 'EVENT_AND_CHILDREN' });
  expect(await news()).toEqual([cancelled, moved]);
});

test('later days that move onto an earlier one leave that in the planners of others', async () => {
  const [emma, daniel] = [await signIn('emma'), await signIn('daniel')];
  const on = (day: number) => ({ from_date: new Date(2087, 2, day), to_date: new Date(2087, 2, day, 23, 59) });
  const daily = { title: 'Walk', repeat_type: 'EVERY_DAY', repeat_end_type: 'COUNT', repeat_count: 4 };
  const made: PlannerItem = await emma.call(planner('event/create'), { ...daily, ...on(1) });
  const [second, third] = made.children!;
  const run = { event_id: third!.id, action_target: 'EVENT_AND_FUTURE', title: 'Run', watchers: [daniel.uid] };
  await emma.call(planner('event/update'), { ...run, ...on(2) });

  // A device drops all that begins at or after the first day of such a part, and keeps what comes after that.
  const isOnThatDay = ({ id }: PlannerItem) => id === second!.id || id === third!.id;
  const alone = await daniel.hears(
    'CalendarEvent',
    ({ data }) => data.action_target === 'ONLY_THIS_EVENT' && isOnThatDay(data),
  );
  expect(alone.data.from_date).toBe(second!.from);
});

test('whoever opens an item’s chat first brings it to its guests', async () => {
  const [emma, kenji] = [await signIn('emma'), await signIn('kenji')];
  const made: PlannerItem = await emma.call(planner('event/create'), { watchers: [kenji.uid] });
  await emma.call('chat/group/detail-calendar', { group_id: made.group_chat_id });
  await kenji.hears('GroupNewHistoryNoLog', told => told.data.group.id === made.group_chat_id);
});

test('an item’s chat that was deleted begins anew when somebody opens it', async () => {
  const [emma, kenji] = [await signIn('emma'), await signIn('kenji')];
  const { group_chat_id: group_id }: PlannerItem = await emma.call(planner('event/create'), { watchers: [kenji.uid] });
  const open = (device: Device) => device.call('chat/group/detail-calendar', { group_id });
  const texts = async (device: Device) =>
    (await device.call('chat/message/list', { group_id })).messages.flatMap((one: any) => one.content.message ?? []);
  const say = (message: string, more?: object) =>
    emma.call('chat/message/send', { group_id, type: 'TEXT', content: { message }, ...more });
  await open(emma);
  const { message_id } = await say('Old');
  await say('Old and late', { schedule_at: Date.now() + 864e5 });
  await emma.call('chat/message/pin', { group_id, message_id });
  await emma.call('chat/album/create', { group_id, name: 'Old' });
  await emma.call('chat/event/category/create', { group_id, title: 'Old' });
  await emma.call('chat/event/create', { group_id, title: 'Old', content_list: [{ content: 'Old' }] });
  await emma.call('chat/group/delete', { group_id });

  emma.heard.length = 0;
  expect(await open(kenji)).toMatchObject({ status: 'ACTIVE', total_members: 2, pinned_message_id: null });
  await emma.hears('GroupNewHistoryNoLog', told => told.data.group.id === group_id);
  const { members } = await open(kenji);
  expect(members.find((member: any) => member.member_id === emma.uid).role).toBe('OWNER');
  expect(await emma.call('chat/event/list', { group_id })).toEqual({ events: [] });
  expect((await emma.call('chat/event/category/list', { group_id })).categories).toHaveLength(1);
  await say('New');
  const { current_message_id, latest_seen } = await open(kenji);
  expect(current_message_id - latest_seen, 'unread').toBe(1);
  expect([await texts(emma), await texts(kenji)]).toEqual([['New'], ['New']]);
  expect(await emma.call('chat/album/get-all-album', { group_id })).toEqual({ album_list: [] });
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

const times = (repeat_count: number, repeat_type = 'EVERY_DAY') => ({
  repeat_type,
  repeat_end_type: 'COUNT',
  repeat_count,
});
const untilThe = (day: number) => ({
  repeat_type: 'EVERY_DAY',
  repeat_end_type: 'UNTIL',
  repeat_until: new Date(2093, 2, day, 23, 59),
});

/** From the 1st of March on. A change of the third occurrence names the day on which that is to be. */
test.each<[string, object, done: number[], day: number, change: object, expected: string]>([
  ['put off after two has three left', times(5), [0, 1], 8, {}, '1- 2- 8+ 9 10'],
  ['moved after a missed one isn’t done twice', times(4, 'EVERY_WEEK'), [1], 17, {}, '1 8- 17+ 24'],
  ['moved leaves what was done ahead of its day', times(5), [3], 8, {}, '4- 6 7 8+ 10'],
  ['made shorter than what is done ends', times(5), [0, 1, 2], 3, times(2), '1- 2- 3-+'],
  ['made longer when all is done goes on', times(3), [0, 1, 2], 3, times(5), '1- 2- 3-+ 4 5'],
  ['ended today, when today is done, has no tomorrow', untilThe(9), [0, 1], 3, untilThe(2), '1- 2-'],
])('a series that is %s', async (title, rule, done, day, change, expected) => {
  const emma = await signIn('emma');
  const on = (day: number) => ({ from_date: new Date(2093, 2, day), to_date: new Date(2093, 2, day, 23, 59) });
  const course = { title, ...rule, ...on(1), check_list: [{ title: 'Pill' }] };
  const made: PlannerItem = await emma.call(planner('event/create'), course);
  const days = [{ id: made.id, check_list: [made.check_list![0]!.id] }, ...made.children!];
  const status_id = made.statuses!.at(-1)!.id;
  for (const event_id of [...done.map(i => days[i]!.id), days[2]!.check_list![0]])
    await emma.call(planner('event/change-status'), { event_id, status_id });
  await emma.call(planner('event/update'), { ...rule, ...change, ...on(day), event_id: days[2]!.id });
  const range = { from_date: '2093-03-01', to_date: '2093-03-31' };
  const { datas } = await emma.call<PlannerRangeAnswer>(planner('event/list-by-date-v2'), range);
  const marks = datas
    .filter(item => item.title === title)
    .map(({ from_date, status, check_list }) =>
      [new Date(from_date!).getDate(), status!.type === 'DONE' && '-', check_list![0]!.status!.type === 'DONE' && '+']
        .filter(Boolean)
        .join(''),
    );
  expect(marks.sort((a, b) => parseInt(a, 10) - parseInt(b, 10)).join(' ')).toBe(expected);
});

/** What stands in somebody's planner in March 2095: by day, where it and its steps are. */
async function marchOf(device: Device) {
  const range = { from_date: '2095-03-01', to_date: '2095-03-31' };
  const { datas } = await device.call<PlannerRangeAnswer>(planner('event/list-by-date-v2'), range);
  const lines = datas.map(({ from_date, title, status, check_list }) =>
    [new Date(from_date!).getDate(), title, status!.type, ...check_list!.map(step => step.status!.type)].join(' '),
  );
  return lines.sort((a, b) => parseInt(a, 10) - parseInt(b, 10));
}

test('the days of a course keep what is ticked when its name, steps or days change, and go with it', async () => {
  const [emma, daniel] = [await signIn('emma'), await signIn('daniel')];
  const on = (day: number) => ({ from_date: new Date(2095, 2, day), to_date: new Date(2095, 2, day, 23, 59) });
  const rule = { repeat_type: 'EVERY_DAY', repeat_end_type: 'COUNT', repeat_count: 4 };
  const check_list = [{ title: 'Pill' }, { title: 'Water' }];
  const course = { title: 'Tablets', ...rule, ...on(1), check_list, watchers: [daniel.uid] };
  const made: PlannerItem = await emma.call(planner('event/create'), course);
  await daniel.call(planner('event-watcher/action'), { event_id: made.id, action: 'ACCEPT' });
  const [second, third] = made.children!;
  const done = made.statuses!.at(-1)!.id;
  // An app that still has the steps' older ids names them without a day, and ticks those of the next one.
  const pill = made.check_list![0]!.id!.split('.')[1];
  await emma.call(planner('event/change-status'), { event_id: pill, status_id: done });
  await daniel.call(planner('event/change-status'), { event_id: second!.id, status_id: done });
  await emma.call(planner('event/change-status'), { event_id: third!.id, status_id: done });
  await daniel.call(planner('event/reopen'), { event_id: third!.id });

  const edit = { event_id: third!.id, title: 'Pills', action_target: 'EVENT_AND_CHILDREN' };
  const steps = [{ id: pill, title: 'One pill' }, { title: 'Juice' }];
  await emma.call(planner('event/update'), { ...edit, check_list: steps });
  const renamed = ['1 Pills READY DONE READY', '2 Pills DONE READY READY', '3 Pills READY READY READY'];
  expect(await marchOf(daniel)).toEqual([...renamed, '4 Pills READY READY READY']);

  // What is done stays on its day, and what was before it.
  const { event } = await emma.call(planner('event/update'), { ...edit, ...rule, ...on(13) });
  const moved = [13, 14].map(day => `${day} Pills READY READY READY`);
  expect(await marchOf(emma)).toEqual([...renamed.slice(0, 2), ...moved]);

  const news = async () =>
    (await daniel.call<NotificationListAnswer>('noti/message/get', { limit: 1, offset: 0 })).messages;
  const before = await news();
  await emma.call(planner('event/delete'), { event_id: second!.id, action_target: 'ONLY_THIS_EVENT' });
  expect(await news()).toEqual(before);
  // Another device may still show that day, and its steps are nobody else's.
  const ofDeleted = { event_id: second!.check_list![0], status_id: done };
  await expect(emma.call(planner('event/change-status'), ofDeleted)).rejects.toMatchObject({ code: 404 });
  expect(await marchOf(daniel)).toEqual([renamed[0], ...moved]);
  await daniel.call(planner('event-watcher/action'), { event_id: made.id, action: 'REFUSE' });
  expect(await marchOf(daniel)).toEqual([]);

  const last = { event_id: event.children.at(-1).id, repeat_type: 'CANNOT_REPEAT', ...on(14) };
  await emma.call(planner('event/update'), { ...last, action_target: 'EVENT_AND_CHILDREN' });
  expect(await marchOf(emma)).toEqual(moved.slice(-1));
});

test.each([
  ['done', 'event/change-status'],
  ['planned anew', 'event/update'],
])('whoever is invited to a series whose first day is %s by then takes part in the other days', async (_, path) => {
  const [emma, jack] = [await signIn('emma'), await signIn('jack')];
  const on = { from_date: new Date(2094, 2, 1), to_date: new Date(2094, 2, 1, 23, 59) };
  const rule = { title: 'Walk', repeat_type: 'EVERY_DAY', repeat_end_type: 'COUNT', repeat_count: 3 };
  const made: PlannerItem = await emma.call(planner('event/create'), { ...rule, ...on, watchers: [jack.uid] });
  await emma.call('chat/group/detail-calendar', { group_id: made.group_chat_id });
  const done = { event_id: made.id, status_id: made.statuses!.at(-1)!.id, action_target: 'ONLY_THIS_EVENT' };
  await emma.call(planner(path), { ...done, title: 'Run' });

  const { messages } = await jack.call<NotificationListAnswer>('noti/message/get', { limit: 1, offset: 0 });
  const { id: event_id } = JSON.parse(String(messages[0]!.message.event));
  await jack.call(planner('event-watcher/action'), { event_id, action: 'ACCEPT' });
  const second: PlannerItem = await jack.call(planner('event/detail'), { event_id: made.children![0]!.id });
  expect(second.watchers_data!.watchers).toMatchObject([{ status: 'ACCEPTED' }]);
  const { data } = await emma.call('chat/group/detail', { group_id: made.group_chat_id });
  expect(data).toMatchObject({ calendar_event: { id: second.parent_id || second.id } });
});

/** The days of the range on which the device's planner has something with this title. */
async function daysWith(device: Device, title: string, from_date: string, to_date: string) {
  const range = await device.call<PlannerRangeAnswer>(planner('event/list-by-date-v2'), { from_date, to_date });
  const ids = new Set(range.datas.flatMap(item => (item.title === title ? item.id : [])));
  return Object.entries(range.list_by_date!).flatMap(([day, { tasks }]) => (tasks!.some(id => ids.has(id)) ? day : []));
}

const endless = (title: string, from_date: string, repeat_type: string) => ({
  title,
  from_date: `${from_date}T00:00Z`,
  to_date: `${from_date}T23:59:59.999Z`,
  repeat_type,
  repeat_end_type: 'FOREVER',
});

test('an endless series goes on for whoever looks further, until its creator ends it', async () => {
  const [emma, kenji] = [await signIn('emma'), await signIn('kenji')];
  kenji.timeZone = 9;
  const rule = { ...endless('Bins', '2026-01-05', 'EVERY_WEEK'), repeat_interval: 2, repeat_weekday: [0] };
  const made: PlannerItem = await emma.call(planner('event/create'), { ...rule, watchers: [kenji.uid] });
  // Every other Monday, also for somebody with another clock.
  expect(await daysWith(kenji, 'Bins', '2049-01-01', '2049-01-31')).toEqual(['2049-01-04', '2049-01-18']);

  const detail = (event_id: string) => emma.call<PlannerItem>(planner('event/detail'), { event_id });
  const idOn = async (day: string) => {
    const { datas } = await emma.call(planner('event/list-by-date-v2'), { from_date: day, to_date: day });
    return datas.find(({ title }: PlannerItem) => title === 'Bins').id as string;
  };
  const remove = async (day: string, action_target: string) =>
    emma.call(planner('event/delete'), { event_id: await idOn(day), action_target });
  await remove('2049-01-18', 'ONLY_THIS_EVENT');
  expect(await daysWith(emma, 'Bins', '2049-01-01', '2049-02-10')).toEqual(['2049-01-04', '2049-02-01']);
  await remove('2049-01-04', 'EVENT_AND_FUTURE');
  expect(await daysWith(emma, 'Bins', '2048-12-20', '2053-01-01')).toEqual(['2048-12-21']);
  expect(await detail(made.id)).toMatchObject({ repeat_end_type: 'UNTIL', repeat_until: '2049-01-03T23:59:59.999Z' });
});

test('a counted series keeps its number when its later days move, and what was cut off stays away', async () => {
  const emma = await signIn('emma');
  const on = (day: string) => ({ from_date: `${day}T00:00Z`, to_date: `${day}T23:59:59.999Z` });
  const monthly = (day: number) => ({ repeat_type: 'EVERY_MONTH', repeat_count: 4, repeat_monthday: [day] });
  const days = () => daysWith(emma, 'Rent', '2090-01-01', '2091-12-31');
  const made = await emma.call<PlannerItem>(planner('event/create'), {
    title: 'Rent',
    ...on('2090-01-31'),
    ...monthly(31),
  });
  expect(await days()).toEqual(['2090-01-31', '2090-03-31', '2090-05-31', '2090-07-31']);

  const second = { event_id: made.children![0]!.id, action_target: 'EVENT_AND_FUTURE' };
  const edited = await emma.call(planner('event/update'), { ...second, ...on('2090-03-30'), ...monthly(30) });
  expect(await days()).toEqual(['2090-01-31', '2090-03-30', '2090-04-30', '2090-05-30']);

  const last = { event_id: edited.event.children.at(-1).id, action_target: 'EVENT_AND_FUTURE' };
  await emma.call(planner('event/delete'), last);
  const { repeat_count } = await emma.call<PlannerItem>(planner('event/detail'), second);
  await emma.call(planner('event/update'), { ...second, ...on('2090-04-02'), ...monthly(2), repeat_count });
  expect(await days()).toEqual(['2090-01-31', '2090-04-02', '2090-05-02']);
});

test.each([
  ['London', 'New York', 0, -5],
  ['London', 'Sydney', 0, 11],
  ['New York', 'Tokyo', -5, 9],
  ['Auckland', 'New York', 13, -5],
])('a Monday from %s that is set to repeat in %s does so on Mondays', async (_from, _in, home, away) => {
  const emma = await signIn('emma');
  const midnight = (day: string, hours: number) => Date.parse(day) - hours * 3_600_000;
  const on = (day: string, hours: number) => ({
    from_date: new Date(midnight(day, hours)).toISOString(),
    to_date: new Date(midnight(day, hours) + 86_399_999).toISOString(),
  });
  const days = async () => {
    const shown = [];
    for (const hours of [away, home]) {
      emma.timeZone = hours;
      shown.push((await daysWith(emma, 'Choir', '2090-01-01', '2090-12-31')).map(day => day.slice(5)).join(' '));
    }
    expect(shown[0]).toBe(shown[1]);
    return shown[0];
  };
  emma.timeZone = home;
  const { id: event_id } = await emma.call<PlannerItem>(planner('event/create'), {
    title: 'Choir',
    ...on('2090-08-07', home),
  });
  const set = async (rule: object) => {
    emma.timeZone = away;
    await emma.call(planner('event/update'), { event_id, ...rule });
    return days();
  };
  const mondays = { repeat_type: 'EVERY_WEEK', repeat_weekday: [0] };
  expect(await set({ ...mondays, repeat_count: 3 })).toBe('08-07 08-14 08-21');
  expect(await set({ ...mondays, repeat_count: 4 })).toBe('08-07 08-14 08-21 08-28');
  const until = { repeat_end_type: 'UNTIL', repeat_until: on('2090-09-04', away).to_date };
  expect(await set({ ...mondays, ...until, repeat_interval: 2 })).toBe('08-07 08-21 09-04');
  const theSeventh = { repeat_type: 'EVERY_MONTH', repeat_option: 'REPEAT_MONTH_OPTION_1', repeat_monthday: [7] };
  expect(await set({ ...theSeventh, repeat_count: 3 })).toBe('08-07 09-07 10-07');
  await emma.call(planner('event/delete'), { event_id, action_target: 'EVENT_AND_CHILDREN' });
});

test('a look far ahead finds what began long before', async () => {
  const emma = await signIn('emma');
  const days = { from_date: '2026-06-01T00:00Z', to_date: '2026-08-29T23:59:59.999Z' };
  await emma.call(planner('event/create'), { ...endless('Winter break', '2026-06-01', 'EVERY_YEAR'), ...days });
  expect(await daysWith(emma, 'Winter break', '2058-08-28', '2058-08-31')).toEqual(['2058-08-28', '2058-08-29']);
});

test('to somebody who doesn’t look that far, the added days of a series are no news', async () => {
  const emma = await signIn('emma');
  await emma.call(planner('event/create'), endless('Vitamins', '2026-01-05', 'EVERY_DAY'));
  const near = { from_date: '2026-01-01', to_date: '2026-02-01' };
  const { updated_at } = await emma.call(planner('event/list-by-date-v2'), near);
  expect(await daysWith(emma, 'Vitamins', '2045-01-01', '2045-01-03')).toHaveLength(3);
  const { datas } = await emma.call(planner('event/list-by-date-v2'), { ...near, updated_at });
  expect(datas.filter(({ title }: PlannerItem) => title === 'Vitamins')).toEqual([]);
});

test('the endless series of an older version go on, and those that were ended stay so', async () => {
  const dataDir = mkdtempSync(join(tmpdir(), 'planner-'));
  onTestFinished(() => rmSync(dataDir, { recursive: true, force: true }));
  const older = await startServer({ quiet: true, dataDir });
  const olderDevice = await new Device(older).signInAs('emma');
  for (const title of ['Stretch', 'Diet']) {
    await olderDevice.call(planner('event/create'), endless(title, '2026-01-05', 'EVERY_DAY'));
  }
  // It made one year of each, and kept the rule of a series whose rest was deleted.
  const cut = `DELETE FROM planner_occurrences WHERE fields ->> '$.title' = ? AND from_date > ?`;
  older.backend.db.run(cut, 'Stretch', Date.parse('2027-01-05'));
  older.backend.db.run(cut, 'Diet', Date.parse('2026-03-01'));
  older.backend.db.run('DROP TABLE planner_expansions');
  await older.close();

  const newer = await startServer({ quiet: true, dataDir });
  onTestFinished(() => newer.close());
  const device = await new Device(newer).signInAs('emma');
  expect(await daysWith(device, 'Stretch', '2027-01-04', '2031-12-31')).toHaveLength(1823);
  expect(await daysWith(device, 'Diet', '2026-02-28', '2030-12-31')).toEqual(['2026-02-28', '2026-03-01']);
});

test('a series that an older version has finished or postponed as a whole is open from today on', async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2090-06-10T12:00') });
  onTestFinished(() => void vi.useRealTimers());
  const dataDir = mkdtempSync(join(tmpdir(), 'planner-'));
  onTestFinished(() => rmSync(dataDir, { recursive: true, force: true }));
  const older = await startServer({ quiet: true, dataDir });
  const emma = await new Device(older).signInAs('emma');
  const on = (day: number) => new Date().setHours(24 * day, 0, 0, 0);
  const course = { title: 'Tablets', from_date: on(-2), to_date: on(-1) - 1, check_list: [{ title: 'Pill' }] };
  const rule = { repeat_type: 'EVERY_DAY', repeat_end_type: 'COUNT', repeat_count: 4 };
  const { id: event_id, statuses }: PlannerItem = await emma.call(planner('event/create'), { ...course, ...rule });
  const hours = { event_id, times: [{ start_time: '09:00' }], is_alarm: true, is_delay: true };
  await emma.call(planner('event-time/update'), hours);
  const { db } = older.backend;
  const done = statuses!.at(-1)!.id;
  db.run(`UPDATE planner_series SET status_id = ?, time_data = json_remove(time_data, '$.delay_ends')`, done);
  db.run(`UPDATE planner_occurrences SET fields = json_set(fields, '$.check_list[0].status_id', ?)`, done);
  db.run('DROP TABLE planner_progress');
  db.run('DELETE FROM planner_reminded');
  await older.close();

  const newer = await startServer({ quiet: true, dataDir });
  onTestFinished(() => newer.close());
  const device = await new Device(newer).signInAs('emma');
  const days = { from_date: new Date(on(-2)).toISOString(), to_date: new Date(on(3)).toISOString() };
  const { datas } = await device.call<PlannerRangeAnswer>(planner('event/list-by-date-v2'), days);
  const tablets = datas.filter(({ title }) => title === 'Tablets');
  const progress = tablets.map(({ status, check_list, time_data }) => [
    status!.type,
    check_list![0]!.status!.type,
    time_data!.is_delay,
  ]);
  const [over, open] = [
    ['DONE', 'DONE', false],
    ['READY', 'READY', false],
  ];
  expect(progress).toEqual([over, over, open, open]);
});

test.each([
  ['CN', 'cn', '清明节'],
  ['ID', 'id', 'Isra Mikraj'],
])('a holiday of %s has one name, and its own', async (country, language, name) => {
  await loadHolidays();
  expect(holidaysOf(country, 2027, language).map(([, { holiday_name }]) => holiday_name)).toContain(name);
});

test.each([
  ['one entry for all its days', 'ko', 'Korean New Year', 'KR 2027-02-06 2027-02-08'],
  ['an entry for each day', 'cn', 'Spring Festival', 'CN 2027-02-05 2027-02-07'],
])('a holiday is found once with all its days, the next time that it comes: %s', async (_, key, name, found) => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-12-29T12:00Z') });
  onTestFinished(() => void vi.useRealTimers());
  const kenji = await signIn('kenji');
  await kenji.call('social/account/vererizi/setting', { holidays_of_countries: { [key]: true } });
  const { holidays } = await kenji.call(planner('event/search'), { keyword: `${name.toLowerCase()} ` });
  const spans = holidays
    .filter(({ holiday_name }: PlannerHoliday) => holiday_name === name)
    .map(({ country_code, from_date, to_date }: PlannerHoliday) => `${country_code} ${from_date} ${to_date}`);
  expect(spans).toEqual([found]);
});

test('the search finds the day of a repeated task on which its reader is', async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-12-29T22:00Z') });
  onTestFinished(() => void vi.useRealTimers());
  const kenji = await signIn('kenji');
  const task = { title: 'Feed the koi', from_date: '2026-12-28T00:00Z', to_date: '2026-12-28T23:59:59.999Z' };
  await kenji.call(planner('event/create'), { ...task, repeat_type: 'EVERY_DAY', repeat_count: 9 });
  for (const [hours, day] of [
    [0, '2026-12-29'],
    [9, '2026-12-30'],
  ] as const) {
    kenji.timeZone = hours;
    const { tasks } = await kenji.call(planner('event/search'), { keyword: 'koi' });
    expect(tasks).toMatchObject([{ from_date: `${day}T00:00:00.000Z` }]);
  }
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

test('the first statuses of tasks are named in their owner’s language, and what they rename stays', async () => {
  const noor = await crew.newcomer('Noor', '+61491570141');
  const speak = (target_language: string) => noor.call('social/account/update-target-language', { target_language });
  const statuses = async () => (await noor.call(planner('event-status/list'))).statuses;
  const names = async () => (await statuses()).map(({ name }: { name: string }) => name);
  await speak('ko');
  expect(await names()).toEqual(['할 일', '진행 중', '완료']);
  expect((await statuses()).map(({ character }: { character: string }) => character)).toEqual(['할일', '진행', '완료']);
  await speak('es');
  expect(await names()).toEqual(['Pendiente', 'En curso', 'Hecha']);

  // A device that adds one sends all the others back as it knows them.
  const waiting = { name: 'Waiting', color: '#60C5BD' };
  await noor.call(planner('event-status/save-statuses'), { statuses: [...(await statuses()), waiting] });
  const days = { from_date: '2090-01-01', to_date: '2090-01-02' };
  await noor.call(planner('event/create'), { title: 'Knead', ...days });
  const { updated_at } = await noor.call(planner('event/list-by-date-v2'), days);
  await speak('de');
  expect(await names()).toEqual(['Zu erledigen', 'In Arbeit', 'Waiting', 'Erledigt']);
  const { datas } = await noor.call(planner('event/list-by-date-v2'), { ...days, updated_at });
  expect(datas).toMatchObject([{ title: 'Knead', status: { name: 'Zu erledigen' } }]);

  const [, { id: status_id, color }] = await statuses();
  await noor.call(planner('event-status/update'), { status_id, name: 'Baking', color });
  expect(await names()).toEqual(['Zu erledigen', 'Baking', 'Waiting', 'Erledigt']);
});
