/*
 * Checks that stored items and their day lists end up right when changes, deletions, detail
 * answers and range answers arrive repeated, late or out of order. The tests share one client, so
 * a hook empties its rows, its days and the mark of the range before a test and takes the spies
 * off after it. A test makes up items and a stubbed answer, feeds them in through calls such as
 * applyItem, handleDeleteEvents and syncRange, and reads the result back as one line of titles.
 * For a race, an answer is held back, a local change is made, and then the answer is released.
 */
import { beforeEach, describe, expect, onTestFinished, test, vi } from 'vitest';
import type { PlannerDeletionPush, PlannerItem, PlannerRangeAnswer } from '@/core/network/answers/planner';
import { getDayJs } from '@/core/utils/dates';
import { startClient } from '@tests/helpers/client';
import { holdAnswer, setUpPicnic } from '@tests/helpers/picnic';
import { onDays, taskForm, titlesByDay } from '@tests/helpers/planner';

/* Rows and day lists, with items and answers that the test makes up. */

const picnic = setUpPicnic();
/**
 * The marks are kept by these two strings, so a test must sync with this same range to find its
 * mark again. The days 1 to 6 lie well inside it.
 */
const RANGE = { from_date: '2030-01-01', to_date: '2030-12-31' };
const HOUR = 3_600_000;
/**
 * Puts a single zero in front, so it is right for 1 to 9 only: day(10) would give '2030-01-010',
 * which is no day.
 */
const day = (number: number) => `2030-01-0${number}`;
/**
 * A higher number is a later time. Zero works too, because Date.UTC rolls over: version(0) is
 * 2025-12-31, one day before version(1).
 */
const version = (number: number) => new Date(Date.UTC(2026, 0, number)).toISOString();

/**
 * An item carries its dates as ISO text in UTC, while onDays gives date objects, so both ends are
 * converted here.
 */
function span(number: number) {
  const { from_date, to_date } = onDays(day(number));
  return { from_date: from_date.toISOString(), to_date: to_date.toISOString() };
}
/**
 * The id doubles as the title, so a test that gives no title sees ids in its line of days. `more`
 * is spread last and replaces what stands before it, even with undefined: `updated_at: undefined`
 * makes an item without a version.
 */
const item = (id: string, number: number, more?: Partial<PlannerItem>): PlannerItem => ({
  id,
  title: id,
  parent_id: '',
  event_type: 'TASK',
  repeat_type: 'CANNOT_REPEAT',
  updated_at: version(1),
  ...span(number),
  ...more,
});
/**
 * An entry of a head's `children`. Its dates are named `from` and `to`, unlike those of a whole
 * item, and its usual id fits the rows 'walk 2', 'walk 3' and so on.
 */
const stub = (number: number, id = `walk ${number}`) => ({
  id,
  from: span(number).from_date,
  to: span(number).to_date,
});
/**
 * The head 'walk 1' on day 1 with entries for the days 2 to 4, which shows as 'Walk Walk Walk Walk
 * - -'. Passing `children: undefined` gives a head that tells nothing of its other days.
 */
const series = (more?: Partial<PlannerItem>) =>
  item('walk 1', 1, {
    title: 'Walk',
    repeat_type: 'EVERY_DAY',
    children: [2, 3, 4].map(number => stub(number)),
    ...more,
  });

/**
 * The two are told apart by `deleted_event_id`, which only the deletion has.
 */
type Change = PlannerItem | PlannerDeletionPush;

/** The titles on the days 1 to 6. */
async function shown() {
  // A day without titles becomes '-', and several titles on one day are joined by commas, so two
  // items on day 1 give 'a,b - - - - -'.
  const titles = await titlesByDay(picnic.ann);
  return [1, 2, 3, 4, 5, 6].map(number => titles[day(number)] ?? '-').join(' ');
}
/**
 * An empty parent means that the row is a head or stands alone. There is one key per row, so the
 * number of keys also serves as the number of rows.
 */
const parents = async () =>
  Object.fromEntries((await picnic.ann.app.fetchTasks()).map(({ id, parent_id }) => [id, parent_id]));

/**
 * Fills up a partial answer to one without items or deletions. An explicit `updated_at: undefined`
 * survives the spread and leaves the answer without a new mark. Calling this again in a test
 * changes the answer of the same spy, so the calls counted so far remain.
 */
function answerWith(answer: Partial<PlannerRangeAnswer>) {
  const whole = { datas: [], deleted_event_ids: [], updated_at: version(9), ...answer };
  return vi.spyOn(picnic.ann.app.vereriziApi, 'getEventListByDate').mockResolvedValue(whole);
}

// A mark left by an earlier test would be sent along with the next request, so it is cleared
// together with the rows and days. Vitest runs the returned function after the test, which keeps a
// stubbed answer from reaching the next one.
beforeEach(async () => {
  const { app } = picnic.ann;
  await app.deleteCalendarTasks((await app.fetchTasks()).map(({ id }) => id));
  app.storedDays().forEach(app.deleteDay);
  app.setLastFetchCalendar(undefined, RANGE.from_date, RANGE.to_date, true);
  return () => void vi.restoreAllMocks();
});

test('a task that is moved twice within the second of its version shows the second step', async () => {
  const { app } = picnic.ann;
  // All three steps have the version of version(1), so the time can't put them in order. What
  // grows is the number of histories: 1, 2 and 3. The repeated second step has two, fewer than the
  // stored three, and must not bring back IN_PROGRESS.
  const steps = ['READY', 'IN_PROGRESS', 'DONE'].map((id, count) =>
    item('walk', 1, { status: { id }, histories: Array.from({ length: count + 1 }, () => ({})) }),
  );
  // The push of the first step may come after the answer to the second.
  for (const step of [...steps, steps[1]!]) await app.applyItem(step);
  expect((await app.fetchTaskEventById('walk'))?.status).toEqual({ id: 'DONE' });
});

test('a series whose answer names only its first day fetches the others, also when it is changed', async () => {
  const { app } = picnic.ann;
  // The second round changes the series that the first has stored: 'Walk Walk Walk - - -' has to
  // become 'Run - Run - Run -', with 'walk 2' deleted and 'walk 5' new.
  for (const [title, days] of Object.entries({ Walk: [1, 2, 3], Run: [1, 3, 5] })) {
    // The last day serves as the version, 3 and then 5, so that the second round counts as newer
    // than the first.
    const updated_at = version(days.at(-1)!);
    const head = series({ title, updated_at, children: undefined });
    const others = days
      .slice(1)
      .map(number => item(`walk ${number}`, number, { title, updated_at, parent_id: head.id }));
    answerWith({
      datas: [head, ...others],
      deleted_event_ids: title === 'Run' ? ['walk 2'] : [],
      list_by_date: Object.fromEntries(days.map(number => [day(number), { tasks: [`walk ${number}`] }])),
      updated_at,
    });
    // Only the head is handed over, and it has no children. The other days can come from nowhere
    // but the stubbed range answer.
    await app.applyItem(head);
    expect(await shown()).toBe([1, 2, 3, 4, 5, 6].map(number => (days.includes(number) ? title : '-')).join(' '));
  }
});

describe('a series of four', () => {
  // Runs after the outer hook, so the series goes into an emptied store. The promise is returned
  // because the tests count on finding all four rows.
  beforeEach(() => {
    // The back-end doesn't have it, and would clear its days.
    answerWith({});
    return picnic.ann.app.applyItem(series());
  });
  // One version later than the stored series, so that it is taken as news.
  const changed = { title: 'Run', updated_at: version(2) };
  // Fits any later day of the series, since it holds neither id nor date. Where it is used for a
  // new head, the parent is overwritten with an empty one.
  const third = { ...changed, parent_id: 'walk 1', repeat_type: 'EVERY_DAY' };

  // An equal or earlier version changes nothing, while one without a time is taken. A repeat list
  // replaces the old days: entries for the days 2 and 6 leave the days 3 and 4 empty, even though
  // the entry for day 6 has no id. Without a list, a head that still repeats changes alone, but
  // one that no longer repeats takes its other days away. With EVENT_AND_FUTURE, 'walk 3' moves to
  // day 5, its new entry stands on day 6, and the old days 3 and 4 go.
  test.each<[string, PlannerItem, string]>([
    ['the same version again', series({ title: 'Run' }), 'Walk Walk Walk Walk - -'],
    ['an earlier version', series({ title: 'Run', updated_at: version(0) }), 'Walk Walk Walk Walk - -'],
    ['a version without a time', series({ title: 'Run', updated_at: undefined }), 'Run Run Run Run - -'],
    ['other days', series({ ...changed, children: [stub(2), { ...stub(6), id: undefined }] }), 'Run Run - - - Run'],
    ['no repeat list', series({ ...changed, children: undefined }), 'Run Walk Walk Walk - -'],
    ['one occurrence for the whole', item('walk 3', 3, third), 'Walk Walk Run Walk - -'],
    ['no longer repeating', item('walk 1', 1, changed), 'Run - - - - -'],
    ['one moved', item('walk 3', 5, { ...changed, action_target: 'ONLY_THIS_EVENT' }), 'Walk Walk - Walk Run -'],
    [
      'this and future',
      item('walk 3', 5, { ...third, action_target: 'EVENT_AND_FUTURE', children: [stub(6)] }),
      'Walk Walk - - Run Run',
    ],
  ])('is changed by %s', async (_, pushed, expected) => {
    // Sent through the server's live channel instead of applyItem, so the way from the connection
    // to the store is tested as well.
    picnic.server.backend.write(() =>
      picnic.server.backend.live.tell(picnic.ann.person.uid, 'CalendarEvent', {
        action: 'CALENDAR_EVENT_UPDATED',
        data: pushed,
      }),
    );
    // Nothing may be awaited between the push and this line, or the event could pass before the
    // listener is there and the wait would not end. The event tells that the push has arrived, not
    // that it is stored.
    await new Promise(resolve => picnic.ann.app.connection.default.once('CalendarEvent', resolve));
    // This waits for its turn behind the push.
    await picnic.ann.app.handleDeleteEvents({}, null);
    expect(await shown()).toBe(expected);
  });

  // The last number is the count of rows left, which shows that the rows go along with the days.
  // EVENT_AND_CHILDREN removes the whole series although the id is that of its third day, and
  // without a target nothing is deleted.
  test.each([
    ['EVENT_AND_CHILDREN', '- - - - - -', 0],
    ['EVENT_AND_FUTURE', 'Walk Walk - - - -', 2],
    ['ONLY_THIS_EVENT', 'Walk Walk - Walk - -', 3],
    [undefined, 'Walk Walk Walk Walk - -', 4],
  ] as const)('is deleted from the third on with %s', async (action_target, expected, rowCount) => {
    await picnic.ann.app.handleDeleteEvents({ action_target }, { id: 'walk 3' });
    expect([await shown(), Object.keys(await parents()).length]).toEqual([expected, rowCount]);
  });

  // The head itself is done. A day whose entry has its own progress shows that, and a day whose
  // entry has none takes over the head's status and check list.
  test.each([
    ['names each day’s progress', { progress: ['open', 'open'] }, 'done:done open:open open:open open:open'],
    ['tells of none', {}, 'done:done done:done done:done done:done'],
  ])('follows a back-end whose repeat list %s', async (_, own, expected) => {
    const [open, done] = [{ id: 'open' }, { id: 'done' }];
    const progress = { status: done, statuses: [open, done], check_list: [{ title: 'Shoes', status: done }] };
    const children = [2, 3, 4].map(number => Object.assign(stub(number), own));
    await picnic.ann.app.applyItem(series({ ...changed, ...progress, children }));
    // Sorted by start, because the expected text names the rows from day 1 to day 4.
    const rows = (await picnic.ann.app.fetchTasks()).sort((a, b) => a.from_date.localeCompare(b.from_date));
    expect(rows.map(row => `${row.status.id}:${row.check_list[0]!.status!.id}`).join(' ')).toBe(expected);
  });

  // The new start is 20 hours after the old one, so 4 hours before that of 'walk 3'. Written with
  // +14:00 it reads 34 hours after the old one, which as text sorts behind 'walk 3'. A cut that
  // compared texts would delete 'walk 2' too, where only the days 3 and 4 may go.
  test('is cut at the right day when a date came with an offset from UTC', async () => {
    const { app } = picnic.ann;
    // As a text, this start is later than the stored form of the third day's.
    const from_date = new Date(Date.parse(span(2).from_date) + 20 * HOUR + 14 * HOUR)
      .toISOString()
      .replace('Z', '+14:00');
    await app.applyItem(item('walk 2', 2, { ...third, from_date }));
    await app.handleDeleteEvents({ action_target: 'EVENT_AND_FUTURE' }, { id: 'walk 3' });
    expect(await shown()).toBe('Walk Run - - - -');
  });

  test('stays one series when its head is deleted, or leaves it for a new head that isn’t stored', async () => {
    const { app } = picnic.ann;
    // `related` names the new head. Its own parent becomes empty, and the rows that pointed to
    // 'walk 1' now point to it.
    await app.handleDeleteEvents({ action_target: 'ONLY_THIS_EVENT', related: { id: 'walk 2' } }, { id: 'walk 1' });
    expect(await parents()).toEqual({ 'walk 2': '', 'walk 3': 'walk 2', 'walk 4': 'walk 2' });
    expect((await app.fetchTasks()).map(({ children }) => children.length).sort()).toEqual([0, 0, 3]);
    // Here the head stays as a single item and the rest goes to 'far', of which there is no row.
    // The remaining days must still share that parent, or they would fall apart into single items.
    await app.applyItem(item('walk 2', 2, { ...changed, action_target: 'ONLY_THIS_EVENT', related: { id: 'far' } }));
    expect(await parents()).toEqual({ 'walk 2': '', 'walk 3': 'far', 'walk 4': 'far' });
  });

  test('follows its new head, whatever was asked before the push tells of it, and whatever comes before that', async () => {
    const { app } = picnic.ann;
    const isDeleted = { action_target: 'ONLY_THIS_EVENT', related: { id: 'walk 2' } } as const;
    // Still names 'walk 1' as its parent. Both stubbed answers use it, so they tell the state from
    // before the head was deleted.
    const third = item('walk 3', 3, { title: 'Walk', parent_id: 'walk 1' });
    vi.spyOn(app.vereriziApi, 'getEventDetail').mockResolvedValue(third);
    answerWith({ datas: [series({ children: undefined }), third], list_by_date: { [day(3)]: { tasks: ['walk 3'] } } });
    const held = (['getEventListByDate', 'getEventDetail'] as const).map(name => holdAnswer(app.vereriziApi, name));
    const answers = [app.syncRange(RANGE), app.fetchEventTaskDetailData('walk 3')];
    // Both answers are ready but held, so the deletion that follows is sure to come between asking
    // and storing.
    await Promise.all(held.map(({ isAnswered }) => isAnswered));
    await app.handleDeleteEvents(isDeleted, { id: 'walk 1' });
    for (const { release } of held) release();
    await Promise.all(answers);
    expect(await parents()).toEqual({ 'walk 2': '', 'walk 3': 'walk 2', 'walk 4': 'walk 2' });

    // The sync removes the row of 'walk 2' before the push names its successor. The push must
    // still hand 'walk 3' and 'walk 4' over, although the old head is no longer stored.
    answerWith({ deleted_event_ids: ['walk 2'] });
    await app.syncRange(RANGE);
    await app.handleDeleteEvents({ ...isDeleted, related: { id: 'walk 3' } }, { id: 'walk 2' });
    expect(await parents()).toEqual({ 'walk 3': '', 'walk 4': 'walk 3' });

    // The head changes while the change of 'walk 4' is under way. The item returned below still
    // names 'walk 3' as its parent, so both it and the new 'walk 5' have to be turned to 'far'.
    await app.changeItem('walk 4', async () => {
      await app.applyItem(item('walk 3', 3, { ...changed, action_target: 'ONLY_THIS_EVENT', related: { id: 'far' } }));
      return item('walk 4', 4, {
        ...changed,
        parent_id: 'walk 3',
        action_target: 'EVENT_AND_FUTURE',
        children: [stub(5)],
      });
    });
    expect(await parents()).toEqual({ 'walk 3': '', 'walk 4': 'far', 'walk 5': 'far' });
  });

  test('keeps its days when its head leaves it and is changed again before the push of that', async () => {
    const { app } = picnic.ann;
    const left = { ...changed, action_target: 'ONLY_THIS_EVENT', related: { id: 'walk 2' } } as const;
    // Version 3 comes first and looks like a series that no longer repeats, which by itself takes
    // the days 2 to 4 away.
    await app.applyItem(item('walk 1', 1, { ...changed, updated_at: version(3) }));
    const rest = [2, 3, 4].map(number => item(`walk ${number}`, number, { title: 'Walk', updated_at: version(2) }));
    answerWith({
      datas: rest,
      list_by_date: Object.fromEntries([1, 2, 3, 4].map(number => [day(number), { tasks: [`walk ${number}`] }])),
    });
    // This older push, version 2, tells that the head had only left the series. Its title and
    // dates are out of date, but the days 2 to 4 must stand again.
    await app.applyItem(item('walk 1', 1, left));
    expect(await shown()).toBe('Run Walk Walk Walk - -');
  });

  /** What this device has done, the push of what went before it, the push of its own change, and what the back-end has. */
  test.each<[string, Change, Change, string, PlannerItem[]]>([
    [
      'a part, when the whole is deleted',
      { action_target: 'EVENT_AND_CHILDREN', deleted_event_id: 'walk 2' },
      item('walk 3', 3, { ...third, action_target: 'EVENT_AND_FUTURE', children: [stub(4)] }),
      '- - - - - -',
      [],
    ],
    [
      'a day that has left, when that is deleted',
      { action_target: 'EVENT_AND_CHILDREN', deleted_event_id: 'walk 3' },
      item('walk 3', 3, { ...changed, action_target: 'ONLY_THIS_EVENT' }),
      'Walk Walk - Walk - -',
      [1, 2, 4].map(number => item(`walk ${number}`, number, { title: 'Walk' })),
    ],
    [
      'a deleted head, when the rest is moved',
      item('walk 2', 5, { ...third, parent_id: '', children: [stub(6)] }),
      { action_target: 'ONLY_THIS_EVENT', deleted_event_id: 'walk 1', related: { id: 'walk 2' } },
      '- - - - Run Run',
      [5, 6].map(number => item(number === 5 ? 'walk 2' : 'walk 6', number, changed)),
    ],
    [
      'a head that has left, when the rest is moved',
      item('walk 2', 5, { ...third, parent_id: '', updated_at: version(3), children: [stub(6)] }),
      item('walk 1', 1, { ...changed, action_target: 'ONLY_THIS_EVENT', related: { id: 'walk 2' } }),
      'Run - - - Run Run',
      [1, 5, 6].map(number =>
        item(number === 5 ? 'walk 2' : `walk ${number}`, number, { ...changed, updated_at: version(3) }),
      ),
    ],
    [
      'deleted days, when all are planned again',
      series({ ...changed, children: [2, 3, 4].map(number => stub(number, `run ${number}`)) }),
      { action_target: 'EVENT_AND_FUTURE', deleted_event_id: 'walk 2' },
      'Run Run Run Run - -',
      [1, 2, 3, 4].map(number => item(number === 1 ? 'walk 1' : `run ${number}`, number, changed)),
    ],
  ])('is fetched anew when an answer has overtaken the push of %s', async (_, own, late, expected, datas) => {
    const { app } = picnic.ann;
    await app.fetchEventListByDate(RANGE);
    // The empty answer sets the range's mark, so that later requests carry an `updated_at` unless
    // the mark is dropped.
    await app.syncRange(RANGE);
    // Each of the six days gets an entry, if an empty one, so the answer also clears the days on
    // which nothing stands any more.
    const list_by_date = Object.fromEntries([1, 2, 3, 4, 5, 6].map(number => [day(number), {}]));
    for (const { id, from_date } of datas) list_by_date[getDayJs(from_date).format('YYYY-MM-DD')] = { tasks: [id] };
    const whole = { datas, list_by_date, deleted_event_ids: [], updated_at: version(9) };
    // A request with a mark gets the day lists but no items. Rows that are missing here can
    // therefore come only from a request without a mark.
    vi.spyOn(app.vereriziApi, 'getEventListByDate').mockImplementation(async ({ updated_at }) =>
      updated_at ? { ...whole, datas: [] } : whole,
    );
    // A deletion takes no `askedAt`, so the number reaches applyItem only.
    const apply = (change: Change, askedAt?: number) =>
      'deleted_event_id' in change
        ? app.handleDeleteEvents(change, { id: change.deleted_event_id })
        : app.applyItem(change, { askedAt });
    // The device's own change is stored first, as if by its answer. The pushes then follow in the
    // order of the server: first the earlier change, then this one once more.
    await apply(own);
    for (const push of [late, own]) await apply(push, Infinity);
    expect(await shown()).toBe(expected);
  });

  test('stands only on its new days, and its old head begins a series of its own, though an earlier answer comes late', async () => {
    const { app } = picnic.ann;
    // Version 4 is later than the version 3 with which 'walk 1' leaves the series below. Its
    // parent 'walk 1' thus means the new series of the old head and must not be turned to 'walk
    // 2'.
    const run = item('run', 6, { parent_id: 'walk 1', updated_at: version(4) });
    const old = [2, 3, 4].map(number => item(`walk ${number}`, number, { title: 'Walk', parent_id: 'walk 1' }));
    answerWith({
      datas: [...old, run],
      list_by_date: Object.fromEntries([...old, run].map(({ id }, i) => [day([2, 3, 4, 6][i]!), { tasks: [id] }])),
    });
    const held = holdAnswer(app.vereriziApi, 'getEventListByDate');
    const sync = app.syncRange(RANGE);
    await held.isAnswered;
    // Takes the days 3 and 4 away while the answer that still lists them is held. They must not
    // return when it is released.
    await app.applyItem(series({ ...changed, children: [stub(2)] }));
    // No title is given, so the old head shows as 'walk 1' from here on.
    await app.applyItem(
      item('walk 1', 1, { updated_at: version(3), action_target: 'ONLY_THIS_EVENT', related: { id: 'walk 2' } }),
    );
    held.release();
    await sync;
    expect(await shown()).toBe('walk 1 Run - - - run');
    expect(await parents()).toMatchObject({ 'walk 2': '', run: 'walk 1' });
  });

  test('is changed whole by the push of a version that a detail has already brought', async () => {
    const { app } = picnic.ann;
    const moved = series({ ...changed, ...span(5), children: [stub(6)] });
    vi.spyOn(app.vereriziApi, 'getEventDetail').mockResolvedValue({ ...moved, children: undefined });
    // The detail moves the head's row to day 5 and has no repeat list, so the other days stay as
    // they were.
    await app.fetchEventTaskDetailData('walk 1');
    expect(await shown()).toBe('- Walk Walk Walk Run -');
    // The row already has this version, which elsewhere means that nothing is left to do. The push
    // must be taken all the same, because the other days have not followed yet.
    await app.applyItem(moved);
    expect(await shown()).toBe('- - - - Run Run');
  });

  test('keeps the days before its last one, which moves ahead of them, however often that arrives', async () => {
    const { app } = picnic.ann;
    // 'walk 4' moves from day 4 to day 2. After the first arrival its row stands on day 2, so a
    // cut by the day of the row would then delete 'walk 2' and 'walk 3' on the next one.
    const last = item('walk 4', 2, { ...third, action_target: 'EVENT_AND_FUTURE', children: [] });
    for (let times = 1; times <= 3; times += 1) await app.applyItem(last);
    expect(await shown()).toBe('Walk Run,Walk Walk - - -');
  });

  test('loses only its later days to a part that a detail has already moved ahead', async () => {
    const { app } = picnic.ann;
    const moved = item('walk 3', 1, { ...third, action_target: 'EVENT_AND_FUTURE', children: [stub(6)] });
    vi.spyOn(app.vereriziApi, 'getEventDetail').mockResolvedValue({ ...moved, children: undefined });
    // From here the row of 'walk 3' stands on day 1 and no longer tells that it came from day 3.
    // The push must still remove just 'walk 4', and leave 'walk 1' and 'walk 2'.
    await app.fetchEventTaskDetailData('walk 3');
    await app.applyItem(moved);
    expect(await shown()).toBe('Run,Walk Walk - - - Run');
  });
});

test('changes that overlap all arrive, and an item leaves the days on which it had become overdue', async () => {
  const { app } = picnic.ann;
  await app.applyItem(item('c', 1));
  // All three write to the list of day 1 at once. If one overwrote the list that another had read,
  // an id would be lost. The order of the titles doesn't depend on which is stored first.
  await Promise.all([item('b', 1), item('a', 1), item('late', 1, { overdue_days: 1 })].map(one => app.applyItem(one)));
  // Day 3 lies beyond the item's own dates, which with one overdue day reach day 2. The change
  // below must clear this day as well.
  await app.handleTasksEventsInsertToDb({ id: 'late' }, day(3), 'tasks');
  expect(await shown()).toBe('a,b,c,late late late - - -');
  await app.applyItem(item('late', 1, { event_type: 'EVENT', overdue_days: 0, updated_at: version(2) }));
  expect(app.getEventListByDate(day(1))).toEqual({ tasks: ['a', 'b', 'c'], events: ['late'] });
  expect(app.storedDays()).toEqual([day(1)]);

  await Promise.all(['b', 'a'].map(id => app.handleTasksEventsInsertToDb({ id }, day(4), 'tasks')));
  expect(app.getEventListByDate(day(4)).tasks).toEqual(['a', 'b']);
});

test('a day whose last id goes is deleted, except by the removal from one list', async () => {
  const { app } = picnic.ann;
  for (const number of [1, 2, 3]) await app.applyItem(item(`item ${number}`, number));
  await app.moveItemBetweenTypes(day(1), 'item 1', 'tasks', 'events');
  expect(app.getEventListByDate(day(1))).toEqual({ tasks: [], events: ['item 1'] });
  await app.removeEventFromDateKeyMMKV(day(1), 'item 1');
  await app.removeAllRelatedEventsFromDates('item 2');
  app.setEventListByDate(day(3), { tasks: ['item 3'] });
  await app.removeEventIdFromDateKeyMMKV(day(3), 'item 3', 'TASK');
  // Text that can't be parsed reads like a day that isn't there, as an empty array. Day 3 gives an
  // empty object instead, because its entry is still stored after its only list has gone.
  app.vereriziStorage.set(day(4), '{broken');
  expect([1, 2, 3, 4].map(number => app.getEventListByDate(day(number)))).toEqual([[], [], {}, []]);
});

test('an unsent item that a kill left on no day is listed again', async () => {
  const { ann } = picnic;
  // Stores the row without listing it on a day, which is the state that a kill between the two
  // steps leaves behind.
  await ann.app.createOrUpdateCalendarTasks([item('unsent', 2, { is_offline_status: true })]);
  await ann.app.listUnsentItems();
  expect(await shown()).toBe('- unsent - - - -');
});

test('open tasks whose time is over stand on each day up to today, without a server to tell', async () => {
  const { app } = picnic.ann;
  // Only Date is faked. Timers go on running, so that whatever waits on them in the store can
  // still finish.
  vi.useFakeTimers({ toFake: ['Date'] });
  // The text has no zone, so 08:00 is local time and the day is the one the device itself would
  // see.
  const onDay = async (number: number) => {
    vi.setSystemTime(new Date(`${day(number)}T08:00`));
    await app.moveOverdueTasks();
    const [late] = await app.fetchTasksById(['late']);
    return `${await shown()}, ${late!.overdue_days} days late`;
  };
  try {
    vi.setSystemTime(new Date(`${day(1)}T08:00`));
    const done = { status: { id: '3', type: 'DONE' } };
    // None of these may move: one is done, one is an event and one is not due yet.
    const others = [item('done', 1, done), item('party', 2, { event_type: 'EVENT' }), item('ahead', 5)];
    for (const one of [item('late', 1), ...others]) await app.applyItem(one);
    expect(await onDay(1)).toBe('late,done party - - ahead -, 0 days late');
    expect(await onDay(2)).toBe('late,done late,party - - ahead -, 1 days late');
    expect(await onDay(4)).toBe('late,done late,party late late ahead -, 3 days late');
    // The clock is put back.
    expect(await onDay(3)).toBe('late,done late,party late - ahead -, 2 days late');
  } finally {
    // Restoring the spies doesn't bring the real clock back, so it is done here even when a check
    // fails.
    vi.useRealTimers();
  }
});

test('a status that another device deletes leaves the task and the list of steps here', async () => {
  const { app, person } = picnic.ann;
  const tablet = await startClient(picnic.server, person);
  // Registered at once, so the second client is stopped also when a later check fails.
  onTestFinished(() => tablet.stop());
  const { id: status_id } = (await tablet.app.createEventStatus({ name: 'Review', character: 'R', color: '#60C5BD' }))!;
  await app.fetchEventStatusList(person.uid);
  await tablet.app.requestCreateOrUpdateEvent(taskForm('Walk', day(1)), [], [], false);
  const [{ id: event_id } = { id: '' }] = await tablet.app.fetchTasks();
  await tablet.app.changeEventStatus(event_id, status_id);
  const shownHere = async () => [
    (await app.fetchTaskEventById(event_id))?.status.name,
    app.getVereriziStore().statuses.map(({ name }) => name),
  ];
  // The change comes by push at a time that the test can't know, so the check is repeated until it
  // holds.
  await vi.waitFor(async () => expect(await shownHere()).toEqual(['Review', ['To do', 'Doing', 'Review', 'Done']]));
  await tablet.app.vereriziApi.deleteEventTaskStatus({ status_id });
  await vi.waitFor(async () => expect(await shownHere()).toEqual(['To do', ['To do', 'Doing', 'Done']]));
  // The hook before the tests empties this device's store, while this task was made through the
  // server, so it is deleted there too.
  await tablet.app.deleteEventTask({ event_id, action_target: 'EVENT_AND_CHILDREN' });
});

test('the overlay is hidden when an apply fails', async () => {
  const { app } = picnic.ann;
  const overlay = (app.progressDialogRef.current = { show: vi.fn<() => void>(), hide: vi.fn<() => void>() });
  // Only the first write fails. The applyItem that follows reaches the real database.
  vi.spyOn(app.database, 'write').mockRejectedValueOnce(new Error('full'));
  await expect(app.handleInsertUpdateActionTargetToDb([item('a', 1)])).rejects.toThrow('full');
  await app.applyItem(item('pushed', 1));
  // One show and one hide: the failed call has closed its overlay, and the pushed item has opened
  // none.
  expect([overlay.show.mock.calls.length, overlay.hide.mock.calls.length]).toEqual([1, 1]);
});

describe('a range sync', () => {
  const mark = () => picnic.ann.app.getLastFetchCalendar(RANGE.from_date, RANGE.to_date);

  test('keeps what is unsent, and what was saved, moved or deleted while it was under way', async () => {
    const { app } = picnic.ann;
    const known = [item('moved', 1), item('deleted', 1), item('old', 2)];
    for (const one of [...known, item('unsent', 1, { is_offline_status: true })]) await app.applyItem(one);
    // Made from the state before the changes below: 'moved' and 'deleted' still stand on day 1,
    // and day 2 is empty. That empties day 2 of 'old', but must not undo what happens while the
    // answer is held.
    answerWith({ list_by_date: { [day(1)]: { tasks: ['moved', 'deleted'] }, [day(2)]: {} }, datas: known.slice(0, 2) });
    const held = holdAnswer(app.vereriziApi, 'getEventListByDate');
    const sync = app.syncRange(RANGE);
    await held.isAnswered;
    await app.applyItem(item('fresh', 1));
    await app.applyItem(item('moved', 2, { updated_at: version(2) }));
    await app.handleDeleteEvents({ action_target: 'EVENT_AND_CHILDREN' }, { id: 'deleted' });
    held.release();
    await sync;
    expect(await shown()).toBe('fresh,unsent moved - - - -');
    expect(await app.fetchTaskEventById('deleted')).toBeNull();
  });

  test('brings back no day of a series that is deleted before that day has come here', async () => {
    const { app } = picnic.ann;
    await app.applyItem(series({ children: [stub(2)] }));
    // Has no row here when the series is deleted, so no deletion of its own can be noted. Its
    // parent 'walk 1' is what tells that it must not be stored.
    const late = item('walk 3', 3, { parent_id: 'walk 1', repeat_type: 'EVERY_DAY' });
    answerWith({ datas: [late], list_by_date: { [day(3)]: { tasks: ['walk 3'] } } });
    const held = holdAnswer(app.vereriziApi, 'getEventListByDate');
    const sync = app.syncRange(RANGE);
    await held.isAnswered;
    await app.handleDeleteEvents({ action_target: 'EVENT_AND_CHILDREN' }, { id: 'walk 2' });
    held.release();
    await sync;
    expect([await parents(), await shown()]).toEqual([{}, '- - - - - -']);
  });

  test('takes what was moved or deleted off the days that the answer leaves out', async () => {
    const { app } = picnic.ann;
    for (const one of [item('moved', 1), item('deleted', 2), item('kept', 3)]) await app.applyItem(one);
    // Names day 4 only. 'moved' must leave day 1 and 'deleted' day 2 without an entry for those
    // days, while 'kept' stays, since a day that is left out doesn't count as empty.
    answerWith({
      list_by_date: { [day(4)]: { tasks: ['moved'] } },
      datas: [item('moved', 4, { updated_at: version(2) })],
      deleted_event_ids: ['deleted'],
    });
    await app.syncRange(RANGE);
    expect(await shown()).toBe('- - kept moved - -');
  });

  test('lists what has changed outside the range, because its push may follow with the same version', async () => {
    const { app } = picnic.ann;
    answerWith({ datas: [item('far', 5)], list_by_date: { [day(1)]: {} } });
    await app.syncRange({ from_date: day(1), to_date: day(2) });
    await app.applyItem(item('far', 5));
    expect(await shown()).toBe('- - - - far -');
  });

  test('stores an item that is listed twice, and the others with it', async () => {
    const { app } = picnic.ann;
    // The newest of the three wins wherever it stands in the list, so 'a' is on day 3 and not on
    // day 1. The mark moves as well, so the doubled id doesn't count as a failure.
    const twice = [item('a', 1), item('b', 2), item('a', 3, { updated_at: version(2) }), item('a', 1)];
    answerWith({ datas: twice, list_by_date: { [day(2)]: { tasks: ['b'] }, [day(3)]: { tasks: ['a'] } } });
    await app.syncRange(RANGE);
    expect([mark(), await shown()]).toEqual([version(9), '- b a - - -']);
  });

  test('takes the status list from an item of one’s own only', async () => {
    const { app, person } = picnic.ann;
    const by = (id: string) => item(`by ${id}`, 1, { creator: { id }, statuses: [{ id: `of ${id}` }] });
    answerWith({ datas: [by('somebody else'), by(person.uid)] });
    await app.syncRange(RANGE);
    expect(app.getVereriziStore().statuses).toEqual([{ id: `of ${person.uid}` }]);
  });

  test('moves its mark only forward, and only when all is stored in a database that is still there', async () => {
    const { app } = picnic.ann;
    const asked = answerWith({ datas: [item('a', 1)], list_by_date: { [day(1)]: { tasks: ['a'] } } });
    vi.spyOn(app.database, 'write').mockRejectedValueOnce(new Error('full'));
    await app.syncRange(RANGE);
    expect(mark()).toBeUndefined();
    await app.syncRange(RANGE, app.forgetFetchMarks);
    expect(mark()).toBeUndefined();
    await app.syncRange(RANGE);
    answerWith({ updated_at: version(8) });
    await app.syncRange(RANGE);
    // The first two syncs leave no mark, so the third still asks for everything. The fourth sends
    // version 9, and its answer of version 8 doesn't set the mark back.
    expect(asked.mock.calls.map(([request]) => request.updated_at)).toEqual([
      undefined,
      undefined,
      undefined,
      version(9),
    ]);
    expect([mark(), await shown()]).toEqual([version(9), 'a - - - - -']);
  });

  test('stores nothing after a sign-out', async () => {
    const { app } = picnic.ann;
    answerWith({ datas: [item('a', 1)], list_by_date: { [day(1)]: { tasks: ['a'] } } });
    await app.fetchEventListByDate(RANGE);
    app.nextGeneration();
    // This answer has neither items nor a mark. If 'a' or a mark turned up, it could only come
    // from the answer given before the sign-out.
    answerWith({ updated_at: undefined });
    await app.syncRange(RANGE);
    expect([mark(), await shown()]).toEqual([undefined, '- - - - - -']);
  });

  test('leaves a dozen marks, however many ranges there were', () => {
    const { app } = picnic.ann;
    // The marks are written in order, so the one for 'from 30' is the latest and must be among the
    // twelve that are left.
    for (let i = 1; i <= 30; i += 1) app.setLastFetchCalendar(version(i), `from ${i}`, 'to');
    expect(app.vereriziStorage.keys().filter(key => key.startsWith('LAST_FETCH_CALENDAR'))).toHaveLength(12);
    expect(app.getLastFetchCalendar('from 30', 'to')).toBe(version(30));
  });
});

describe('hostile dates and keys', () => {
  // Whatever is stored besides the day lists, with its values. Compared before and after, it shows
  // that no other key was added, changed or lost.
  const others = () => {
    const { vereriziStorage: storage, storedDays } = picnic.ann.app;
    const days = new Set(storedDays());
    return storage.keys().flatMap(key => (days.has(key) ? [] : [[key, storage.get(key)]]));
  };

  // The last number is the count of days on which the item stands. Both endless cases stop at the
  // same bound, and an item whose dates are reversed, unreadable or absent stands on no day but
  // can still be deleted.
  test.each<[string, Partial<PlannerItem>, number]>([
    ['an end in the year 9999', { to_date: '9999-12-31T00:00:00.000Z' }, 7305],
    ['overdue for ever', { overdue_days: 1e15 }, 7305],
    ['reversed dates', { to_date: span(1).to_date }, 0],
    ['an unreadable start', { from_date: 'soon' }, 0],
    ['no dates', { from_date: null, to_date: null }, 0],
  ])('an item with %s stands on a bounded number of days, and goes again', async (_, dates, dayCount) => {
    const { app } = picnic.ann;
    const before = others();
    await app.applyItem(item('hostile', 3, dates));
    expect(app.storedDays()).toHaveLength(dayCount);
    await app.handleDeleteEvents({ action_target: 'EVENT_AND_CHILDREN' }, { id: 'hostile' });
    expect([app.storedDays(), others()]).toEqual([[], before]);
  });

  test('a key that is no day is not written', async () => {
    const { app } = picnic.ann;
    const before = others();
    // Only the last key is a day. 'DARO_UID' belongs to no day list, and '2030-02-30' and
    // '2030-13-01' have the form of a day without being one. The answer has no `updated_at`, since
    // a new mark would itself change the other keys.
    const keys = ['DARO_UID', '__proto__', '2030-02-30', '2030-13-01', '2030-01-01\n', day(2)];
    const list_by_date = Object.fromEntries(keys.map(key => [key, { tasks: ['a'] }]));
    answerWith({ list_by_date, datas: [item('a', 2)], updated_at: undefined });
    await app.syncRange(RANGE);
    expect([app.storedDays(), others()]).toEqual([[day(2)], before]);
    expect(app.getEventListByDate('DARO_UID')).toEqual([]);
  });
});

test('what has changed during a break in the connection stands on its day afterwards', async () => {
  const { ann } = picnic;
  answerWith({});
  await ann.app.fetchEventListByDate(RANGE);
  ann.goOffline();
  answerWith({ datas: [item('missed', 2)], list_by_date: { [day(2)]: { tasks: ['missed'] } } });
  // No sync is asked for here. The client has to fetch the missed item by itself once it is
  // connected, which is why the check below waits.
  await ann.goOnline();
  await vi.waitFor(async () => expect(await shown()).toBe('- missed - - - -'));
});
