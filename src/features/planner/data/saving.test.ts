/*
 * Drives one device's planner against a test server whose answers can be lost or refused, and
 * checks that an item is neither made twice nor lost. A form goes out at once through
 * `saveOnline`, or is kept on the device by `saveOffline` until `sendFailTaskEventVererizi` posts
 * it. The outcome is read from up to three places: the server's items, the titles that the device
 * lists by day, and its unsent rows. All tests share one `picnic`, so `beforeEach` has to empty
 * the server's series and the device and cut the socket before each. The last tests do the same
 * for the person's list of statuses.
 */
import { beforeEach, describe, expect, onTestFinished, test, vi } from 'vitest';
import type { PlannerItem } from '@/core/network/answers/planner';
import type { PersonsField } from '@/core/network/services/plannerFields';
import type { TaskModel } from '@/core/storage/tables/tasks';
import { isSameDay } from '@/core/utils/dates';
import type { Toast } from '@/core/utils/feedback';
import { becomeFriendsAtOnce } from '@server/features/friends';
import { relate } from '@server/features/people';
import { startClient, type Client } from '@tests/helpers/client';
import { holdAnswer, setUpPicnic } from '@tests/helpers/picnic';
import { daily, onDays, rangeOnServer, taskForm, titlesByDay } from '@tests/helpers/planner';
import { getRequestFromTaskModel, type PlannerForm } from '../functions/saveRequest';

/* Saving, resending and changing, against a back-end that doesn't recognise a repeated request. */

const picnic = setUpPicnic({ plain: true });
/**
 * Reaches far beyond the days whose items are counted: `daily(3)` from `DAY`, for example, ends on
 * 2090-03-03, so `onServer` finds all three.
 */
const RANGE = { from_date: '2090-01-01', to_date: '2091-12-31' };
const DAY = '2090-03-01';
const CREATE = 'calendar/event/create';

/**
 * The titles of the messages shown, in order. A test that expects silence compares this with an
 * empty list.
 */
let toasts: string[];
const onServer = () => rangeOnServer(picnic.server, picnic.ann.person.uid, RANGE).datas;
/**
 * Resolves to false both when the server refuses the item and when its answer is lost, so false
 * doesn't prove that the server has nothing.
 */
const saveOnline = (form: PlannerForm) =>
  picnic.ann.app.requestCreateOrUpdateEvent(form, form.attachment_files, form.images, false);
/**
 * Posts nothing by itself. A series gets one unsent row for each day, so `daily(3)` gives three.
 */
const saveOffline = (form: PlannerForm) => picnic.ann.app.saveItemOffline(form, { id: picnic.ann.person.uid });
/**
 * Sorted by first day, so index 1 is the second day of a series. The copy keeps `sort`, which
 * works in place, away from the array that the app returned.
 */
const unsentRows = async () =>
  [...(await picnic.ann.app.fetchUnsentTasks())].sort((a, b) => a.from_date.localeCompare(b.from_date));

/** The device reaches the server, but no push reaches the device. */
function withoutSocket() {
  // With the socket closed, what the server knows reaches the device only through the device's own
  // requests, so a test can't pass thanks to a push.
  picnic.ann.app.connection.default.disconnect();
  return () => picnic.ann.goOnline();
}

/**
 * Writes a real file, because a test may remove it before the upload. 'Bread' has five characters,
 * hence the size of 5, whatever the type says.
 */
async function pickedFile(name: string, type: string) {
  const { files } = picnic.ann.app;
  const uri = `${files.documentFolder}/${name}`;
  await files.writeText(uri, 'Bread');
  return { uri, name, type, size: 5 };
}
const pickedList = () => pickedFile('shopping list.txt', 'text/plain');
const pickedPicture = (name: string) => pickedFile(name, 'image/png');
/**
 * Fails on the device, before anything is sent, unlike `lost_answer` for the upload path. The spy
 * is returned so that a test can let uploads work again halfway.
 */
const failUploads = () => vi.spyOn(picnic.ann.app.uploadApi, 'uploadFiles').mockRejectedValue(new Error('cut'));
const namesOf = (files: PlannerItem['images']) => files?.map(({ origin_name }) => origin_name);

beforeEach(async () => {
  const { app } = picnic.ann;
  // Goes straight to the database, so the device isn't told; its own rows and day lists are
  // emptied separately below.
  picnic.server.backend.db.run('DELETE FROM planner_series');
  // Waits for its turn behind what the last test left running.
  await app.handleDeleteEvents({}, null);
  // The tasks and the day lists are stored apart. Clearing one alone would leave days that name
  // missing items, or items that no day lists.
  await app.deleteCalendarTasks((await app.fetchTasks()).map(({ id }) => id));
  app.storedDays().forEach(app.deleteDay);
  toasts = [];
  app.toastRef.current = { show: ({ title }: Toast) => void toasts.push(title), hide() {} };
  const reconnect = withoutSocket();
  // Vitest runs the returned function after the test. The clock and the real methods come back
  // first, so that the reconnect doesn't run against mocks.
  return async () => {
    vi.useRealTimers();
    vi.restoreAllMocks();
    await reconnect();
  };
});

// Each row gives the form's fields, what the request must contain, and which keys it must lack. In
// the last row, the check list entries ' ' and '' are dropped so that only 'Rye' remains, and the
// link is taken out of the title.
test.each<[string, PlannerForm, object, string[]]>([
  ['an event', { event_type: 'EVENT', label: '#FEE7CC' }, {}, ['priority', 'label']],
  [
    'a single item',
    { repeat_interval: 2, repeat_weekday: [1] },
    {},
    ['repeat_interval', 'is_repeat_forever', 'repeat_weekday'],
  ],
  [
    'an endless series with a leftover end',
    { ...daily(3), repeat_end_type: 'FOREVER', repeat_until: DAY },
    { is_repeat_forever: true, repeat_interval: 1 },
    ['repeat_count', 'repeat_until'],
  ],
  [
    'a counted series',
    { ...daily(3), repeat_until: DAY },
    { is_repeat_forever: false, repeat_count: 3 },
    ['repeat_until'],
  ],
  [
    'check list and links',
    { title: 'See https://a.org/x', check_list: [{ title: 'Rye' }, { title: ' ' }, { title: '' }], content: null },
    { check_list: [{ title: 'Rye' }], links: ['https://a.org/x'] },
    ['content'],
  ],
])('the request for %s', async (_, fields, present, absent) => {
  const create = vi.spyOn(picnic.ann.app.vereriziApi, 'createEventTask');
  // A write to a field of a frozen object throws in a module, so this also proves that building
  // the request leaves the form's own fields as they were.
  expect(await saveOnline(Object.freeze(taskForm('Walk', DAY, fields)))).toBe(true);
  const [request] = create.mock.calls[0]!;
  expect(request).toMatchObject(present);
  // `toMatchObject` can't show that a key is missing, and `in` also finds one whose value is
  // undefined.
  expect(absent.filter(field => field in request)).toEqual([]);
});

/** Every field that a person can set. */
const everything: Required<Pick<PlannerForm, PersonsField>> = {
  ...onDays(DAY),
  event_type: 'TASK',
  title: 'Walk',
  name: 'W',
  content: 'By the river',
  priority: 'B',
  priority_level_id: 'level-b',
  label: '#EED9F2',
  check_list: [{ title: 'Shoes' }],
  attachment_files: [{ id: '1', url: 'route.pdf' }],
  images: [{ id: '2', url: 'river.png' }],
  repeat_type: 'EVERY_YEAR',
  repeat_interval: 2,
  repeat_end_type: 'UNTIL',
  repeat_until: onDays('2095-04-01').to_date,
  repeat_count: 3,
  is_repeat_forever: false,
  repeat_option: 'REPEAT_YEAR_OPTION_2',
  repeat_setpos: 1,
  repeat_weekday: [2],
  repeat_monthday: [1],
  repeat_month: [3],
};

// `everything` is typed as `Required`, so a new field in `PersonsField` doesn't compile until it
// is added there and thereby tested here. `DAY` is a Wednesday and the first of its month, which
// is why weekday 2 with position 1 begins on it.
test.each<[string, PlannerForm]>([
  [
    'until a day',
    {
      repeat_type: 'EVERY_WEEK',
      repeat_weekday: [0, 3],
      repeat_end_type: 'UNTIL',
      repeat_until: onDays('2090-04-01').to_date,
    },
  ],
  ['without an end', { repeat_type: 'EVERY_YEAR', repeat_end_type: 'FOREVER', is_repeat_forever: true }],
  [
    'on the first Wednesday',
    {
      repeat_type: 'EVERY_MONTH',
      repeat_option: 'REPEAT_MONTH_OPTION_2',
      repeat_weekday: [2],
      repeat_setpos: 1,
      repeat_end_type: 'COUNT',
      repeat_count: 4,
    },
  ],
  ['that ends on its first day', daily(1)],
  ['with everything', everything],
])('a series %s is posted later as it would have been at once, and replaces its unsent rows', async (_, rule) => {
  const { app } = picnic.ann;
  const watchers = [{ user: { id: picnic.server.people.Bo.uid } }];
  // `rule` is spread last, so the row with everything replaces the name, content and priority
  // level given here.
  const form = taskForm('Walk', DAY, { name: 'W', content: '', priority_level_id: 'level-a', watchers, ...rule });
  const create = vi.spyOn(app.vereriziApi, 'createEventTask');
  const look = vi.spyOn(app.vereriziApi, 'getEventListByDate');
  await saveOffline(form);
  // On a line that leads nowhere, the person would wait for an answer once more.
  expect(look).not.toHaveBeenCalled();
  // A series of unsent rows is posted as one request. Were the rows kept beside the server's
  // items, a day would read 'Walk,Walk' and the set below would have a second entry.
  await app.sendFailTaskEventVererizi();
  expect(await unsentRows()).toEqual([]);
  expect(new Set(Object.values(await titlesByDay(picnic.ann)))).toEqual(new Set(['Walk']));

  await saveOnline(form);
  // The first call came from the unsent rows and the second from the form. The round trip through
  // JSON turns dates into text and drops undefined fields, so both are compared in the shape in
  // which they travel.
  const [later, atOnce] = create.mock.calls.map(([request]) => JSON.parse(JSON.stringify(request)) as object);
  // These three fields may differ between the two ways. `toEqual` treats an undefined field like a
  // missing one, so setting them to undefined leaves them out.
  expect({ ...later, id: undefined, parent_id: undefined, status: undefined }).toEqual(atOnce);
  // Two requests that both lost a field would still be equal, so the fields of the rule are looked
  // for by name.
  expect(Object.keys(later!)).toEqual(expect.arrayContaining(Object.keys(rule)));
});

test.each([
  ['that ended two days ago', onDays('2090-06-05'), 2],
  ['of today', onDays('2090-06-07'), 0],
  ['that has begun and is not over', onDays('2090-06-05', 5), 0],
])('the overdue days of an unsent task %s', (_, days, overdue) => {
  // Only `Date` is replaced; timers keep running. At noon on 7 June, a task of the 5th is two days
  // overdue, one of the 7th isn't overdue yet, and one that began on the 5th and still goes on
  // counts as 0 too.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2090-06-07T12:00') });
  expect(picnic.ann.app.getResponseByRequestNotNetwork(taskForm('Walk', DAY, days), {}).overdue_days).toBe(overdue);
});

// Three equal series of two days each should end as six items. Only the title and days are alike
// on purpose: a search for an equal item alone would take one series for another.
test('an item whose answer is lost is made once, and an equal one beside it is not lost', async () => {
  const { ann, server } = picnic;
  const form = taskForm('Walk', DAY, daily(2));
  await saveOnline(form);
  await saveOffline(form);
  await saveOffline(form);
  // The server carries out the request, but the device never hears of it.
  server.turnOn({ name: 'lost_answer', path: CREATE, times: 1 });
  await ann.app.sendFailTaskEventVererizi();
  // Two items from the online save and two from the creation whose answer was lost. The other
  // unsent series hasn't gone out yet.
  expect(onServer()).toHaveLength(4);

  // What the device noted about the lost creation has to survive a restart. Posting it again would
  // give eight items, and taking the third series for the second would leave four.
  await ann.restart();
  await ann.rest();
  expect(onServer()).toHaveLength(6);
  await vi.waitFor(async () =>
    expect(await titlesByDay(ann)).toEqual({ [DAY]: 'Walk,Walk,Walk', '2090-03-02': 'Walk,Walk,Walk' }),
  );
});

// The server has an equal item from before, so finding one with the same title and day proves
// nothing about the lost request. Only an item that wasn't known before the request may count as
// its result.
test('an item whose request is lost is not taken for an older equal one, nor sent again while the look fails', async () => {
  const { ann, server } = picnic;
  await saveOnline(taskForm('Walk', DAY));
  await saveOffline(taskForm('Walk', DAY));
  // A refusal with 500 leaves nothing on the server, whereas `lost_answer` leaves the item there.
  // The device can't tell the two apart.
  server.turnOn({ name: 'refused', value: 500, path: CREATE, times: 1 });
  await ann.app.sendFailTaskEventVererizi();
  // Before it posts again, the device looks at the server's list. Without that look it can't know
  // whether the first request arrived, so this round must post nothing.
  server.turnOn({ name: 'refused', value: 500, path: 'calendar/event/list-by-date-v2', times: 1 });
  await ann.app.sendFailTaskEventVererizi();
  // A post without the look would make this 2.
  expect(onServer()).toHaveLength(1);
  // The look works now and finds only the older item, so the creation is posted: one plus one
  // makes two, and no unsent row is left.
  await ann.app.sendFailTaskEventVererizi();
  expect([onServer().length, await unsentRows()]).toEqual([2, []]);
});

/** As a form comes back with the draft that was kept. The days that nobody has changed are dates, the others texts. */
const reloaded = async (form: PlannerForm) => {
  // Nothing that was held in memory alone can help to recognise the form after this.
  await picnic.ann.restart();
  const { to_date } = JSON.parse(JSON.stringify(form)) as PlannerForm;
  return { ...form, to_date };
};

// The server already has the item when Save is pressed again. Each way of saving has to recognise
// the form as the one whose answer was lost, even if a day has turned from a date into text.
test.each([
  ['online', saveOnline],
  ['offline', saveOffline],
  ['online after a reload', async (form: PlannerForm) => saveOnline(await reloaded(form))],
  ['offline after a reload', async (form: PlannerForm) => saveOffline(await reloaded(form))],
])('Save pressed again %s after a lost answer makes no second item', async (_, saveAgain) => {
  const form = taskForm('Walk', DAY);
  picnic.server.turnOn({ name: 'lost_answer', path: CREATE, times: 1 });
  expect(await saveOnline(form)).toBe(false);
  await saveAgain(form);
  // The offline ways may have left a row to be sent. Without this round, a second item would go
  // unnoticed.
  await picnic.ann.app.sendFailTaskEventVererizi();
  expect([onServer().length, await titlesByDay(picnic.ann)]).toEqual([1, { [DAY]: 'Walk' }]);
});

test.each(['online', 'offline'])(
  'what a form says after a reload replaces nothing that it said before: %s',
  async how => {
    const { ann } = picnic;
    // The last entry names the form's draft. Both titles are saved under that one name, which is
    // what could make the second pass for a repetition of the first.
    const rest = [{ id: ann.person.uid }, false, 'a form'] as const;
    const create = (title: string) => ann.app.createOrKeepItem(taskForm(title, DAY), [], [], ...rest);
    const { isAnswered } = holdAnswer(ann.app.vereriziApi, 'createEventTask');
    // Not awaited, since it can't finish while its answer is held. The restart comes after the
    // server has made 'Walk' and before the device learns of it.
    void create('Walk');
    await isAnswered;
    await ann.restart();
    if (how === 'online') await create('Run');
    else await ann.app.saveItemOffline(taskForm('Run', DAY), rest[0], rest[2]);
    await ann.app.sendFailTaskEventVererizi();
    // 'Run' is a different item in spite of the shared draft, so it must neither be dropped nor
    // overwrite 'Walk'.
    expect(new Set(onServer().map(({ title }) => title))).toEqual(new Set(['Walk', 'Run']));
  },
);

test.each([
  ['no answer comes', [CREATE]],
  ['none comes for its picture either', ['upload', CREATE]],
])('a new item is kept on the device if %s, and is made once', async (_, lost) => {
  const { app, person } = picnic.ann;
  const images = [await pickedPicture('park.png')];
  // Each listed path loses one answer, so in the second row the picture's upload and the creation
  // fail independently of each other.
  for (const path of lost) picnic.server.turnOn({ name: 'lost_answer', path, times: 1 });
  await app.createOrKeepItem(taskForm('Walk', DAY), [], images, { id: person.uid });
  // Unlike `saveOnline`, `createOrKeepItem` keeps the item after a lost answer, so the person sees
  // it on its day and no message.
  expect([toasts, await titlesByDay(picnic.ann)]).toEqual([[], { [DAY]: 'Walk' }]);
  // The second one may be lost as well.
  for (let times = 1; times <= 2; times += 1) await app.sendFailTaskEventVererizi();
  // One item with one picture, listed once and with no row left to send.
  expect([onServer().map(item => namesOf(item.images)), await titlesByDay(picnic.ann), await unsentRows()]).toEqual([
    [['park.png']],
    { [DAY]: 'Walk' },
    [],
  ]);
});

describe('an item made offline that the server refuses', () => {
  // Reads the guests' ids alike from the server's items and the device's rows, so that both can be
  // compared with one list.
  const guestsOf = ({ watchers_data }: Pick<PlannerItem, 'watchers_data'>) =>
    watchers_data?.watchers?.map(({ user }) => user?.id);

  test.each([
    ['has ended the friendship', ['Bo'], [], []],
    ['has closed their account', ['Bo', 'nobody'], ['Bo'], ['Bo']],
    ['is still listed as a friend', ['Bo', 'nobody'], ['Bo', 'nobody'], []],
  ])('for a guest who %s is saved without them', async (_, invited, friends, left) => {
    const { app, person } = picnic.ann;
    const { backend, people } = picnic.server;
    // 'nobody' stays as it is and becomes the id of a guest without an account, which makes the
    // server refuse the item.
    const ids = (names: string[]) => names.map(name => (name === 'Bo' ? people.Bo.uid : name));
    if (friends.length === 0) backend.write(() => relate(backend.db, people.Bo.uid, person.uid, { type: null }));
    const lists = { friends: ids(friends).map(id => ({ id })), invitations: [], requests: [], blocks: [] };
    // The faked list decides whom the device may leave out. If it lacks 'nobody', only that guest
    // goes and Bo stays. If it still has both, it doesn't show who is the trouble, and the item is
    // saved without guests.
    vi.spyOn(app.socialApi, 'fetchFriendAndRequestList').mockResolvedValue(lists);
    await saveOffline(taskForm('Walk', DAY, { ...daily(2), watchers: ids(invited).map(id => ({ user: { id } })) }));
    await app.sendFailTaskEventVererizi();
    // `beforeEach` doesn't restore friendships, so the next row would otherwise start without this
    // one.
    backend.write(() => becomeFriendsAtOnce(backend, person.uid, people.Bo.uid));

    expect(await unsentRows()).toEqual([]);
    // `daily(2)` makes two days, so each side gives two guest lists, first the server's and then
    // the device's.
    expect([onServer(), await app.fetchTasks()].map(items => items.map(guestsOf))).toEqual(
      [1, 2].map(() => [ids(left), ids(left)]),
    );
  });

  test('for itself is told once, also when it is to be changed', async () => {
    const { app } = picnic.ann;
    // The long content gets the item refused, so leaving out guests can't help. The dialog is
    // expected to use the name 'Park' as its title, not 'Walk'.
    await saveOffline(taskForm('Walk', DAY, { name: 'Park', content: 'x'.repeat(10_001) }));
    // The second round meets the same refused row and must not open a second dialog.
    for (let times = 1; times <= 2; times += 1) await app.sendFailTaskEventVererizi();
    expect(app.openModals.getState().map(({ props }) => props)).toEqual([
      { title: 'Park', message: expect.stringContaining("couldn't be saved") as string },
    ]);
    // Replaces the whole list of dialogs, so nothing of the first refusal is left for the
    // following steps or tests.
    app.openModals.setState([], true);
    const [row] = await unsentRows();
    // An unsent item has to reach the server before its status can change, so the refusal makes
    // this fail too. The message must not blame the connection, which works.
    expect(await app.changeEventStatus(row!.id, row!.statuses[1]?.id)).toBe(false);
    expect(toasts).toEqual([expect.not.stringContaining('Connect to the internet')]);
  });
});

test('an item made offline doesn’t wait for a picture that is gone from the device', async () => {
  const { app } = picnic.ann;
  const images = [await pickedPicture('park.png'), await pickedPicture('lake.png')];
  await saveOffline(taskForm('Walk', DAY, { images }));
  // A file that is gone can never be uploaded, so waiting for it would hold the item back for
  // good. It is sent with the remaining picture, and the person is told once.
  await app.files.remove(images[0]!.uri);
  await app.sendFailTaskEventVererizi();
  expect(onServer().map(item => namesOf(item.images))).toEqual([['lake.png']]);
  expect(toasts).toEqual([expect.stringContaining("files couldn't be uploaded")]);
});

test('a refused creation says why, and one that can’t be stored still counts as saved', async () => {
  expect(await saveOnline(taskForm('Walk', DAY, { watchers: [{ user: { id: 'nobody' } }] }))).toBe(false);
  expect(toasts).toHaveLength(1);
  // The server has made the item by the time the device fails to store it. A result of false would
  // invite a second press and with it a second item.
  vi.spyOn(picnic.ann.app.database, 'write').mockRejectedValueOnce(new Error('full'));
  expect(await saveOnline(taskForm('Walk', DAY))).toBe(true);
});

// In the editor, the person sees the message and can add the file again, so the item is saved
// without it. Nobody is watching when an unsent row is sent, so that one keeps its file and waits.
test.each([
  ['attachment_files', pickedList],
  ['images', () => pickedPicture('park.png')],
] as const)('if %s are not uploaded, the editor saves and says so, while an unsent item waits', async (list, pick) => {
  const { app } = picnic.ann;
  const file = await pick();
  const upload = failUploads();
  await saveOnline(taskForm('At once', DAY, { [list]: [file] }));
  await saveOffline(taskForm('Later', DAY, { [list]: [file] }));
  await app.sendFailTaskEventVererizi();
  // The single message belongs to 'At once'; the waiting item adds none. The server's list below
  // must have exactly one entry, which shows that 'Later' wasn't sent without its file.
  expect(toasts).toEqual([expect.stringContaining("files couldn't be uploaded")]);
  expect(onServer()).toMatchObject([{ title: 'At once', [list]: [] }]);

  upload.mockRestore();
  await app.sendFailTaskEventVererizi();
  // The row kept the file, so the next round completes it without the form.
  expect(namesOf(onServer().find(({ title }) => title === 'Later')?.[list])).toEqual([file.name]);
});

// An edit sends the whole list of pictures, stored ones included. If a failed upload emptied that
// list, the edit would delete what the server already has.
test('an edit keeps the stored pictures, whether or not its new one is uploaded', async () => {
  const { app } = picnic.ann;
  async function addPicture(name: string) {
    const [row] = await app.fetchTasks();
    const images = [...row!.images, await pickedPicture(name)];
    // The stored row as last argument makes this an edit of that item and not a new one.
    await app.requestCreateOrUpdateEvent(taskForm('Walk', DAY, { images }), [], images, true, true, row);
  }
  await saveOnline(taskForm('Walk', DAY, { images: [await pickedPicture('park.png')] }));
  await addPicture('lake.png');
  failUploads();
  await addPicture('hill.png');
  // 'lake.png' was added while uploads worked; 'hill.png' is left out and gives the one message.
  expect([namesOf(onServer()[0]!.images), toasts.length]).toEqual([['park.png', 'lake.png'], 1]);
});

// The lost creation went out without its picture, so the server has an incomplete item when Save
// is pressed again. Online, that item can be found and given the picture. Offline, a second item
// is accepted, because treating the form as already saved would lose the picture.
test.each([
  ['online completes the item', saveOnline, [['park.png']]],
  ['offline makes a second item rather than lose the picture', saveOffline, [[], ['park.png']]],
])('after a failed upload and a lost answer, Save pressed again %s', async (_, saveAgain, pictures) => {
  const form = taskForm('Walk', DAY, { images: [await pickedPicture('park.png')] });
  const upload = failUploads();
  picnic.server.turnOn({ name: 'lost_answer', path: CREATE, times: 1 });
  await saveOnline(form);
  upload.mockRestore();
  await saveAgain(form);
  await picnic.ann.app.sendFailTaskEventVererizi();
  const saved = onServer().map(({ images }) => namesOf(images)!);
  // Sorted by number of pictures, so the order in which the server lists the items doesn't matter.
  expect(saved.sort((a, b) => a.length - b.length)).toEqual(pictures);
});

// The series covers 1 to 4 March and its third day becomes 'Rest'. Alone, it leaves the 4th in
// place; from there on, the 4th goes as well; for the whole series, the 1st and 2nd go too and
// 'Rest' is all that remains.
test.each([
  ['that day alone', 'ONLY_THIS_EVENT', 'Walk Walk Rest Walk'],
  ['from there on', 'EVENT_AND_FUTURE', 'Walk Walk Rest'],
  ['the whole series', 'EVENT_AND_CHILDREN', 'Rest'],
] as const)('one day of a series stops repeating: %s', async (_, action_target, expected) => {
  const { app } = picnic.ann;
  await saveOnline(taskForm('Walk', DAY, daily(4)));
  const third = (await app.fetchTasks()).find(({ from_date }) => isSameDay(from_date, '2090-03-03'))!;
  const rest = taskForm('Rest', '2090-03-03', { action_target });
  await app.requestCreateOrUpdateEvent(rest, [], [], true, true, third);
  // No push reaches this device, so the sync brings it in line with whatever days the server has
  // removed.
  await app.syncRange(RANGE);
  expect(Object.values(await titlesByDay(picnic.ann)).join(' ')).toBe(expected);

  // It has left its series, so a later change is its own.
  const alone = (await app.fetchTasks()).find(({ title }) => title === 'Rest')!;
  // The form names no `action_target`. Only the one title may change: 'Walk Walk Rest Walk'
  // becomes 'Walk Walk Run Walk'.
  await app.requestCreateOrUpdateEvent(taskForm('Run', '2090-03-03'), [], [], true, true, alone);
  expect(Object.values(await titlesByDay(picnic.ann)).join(' ')).toBe(expected.replace('Rest', 'Run'));
});

test('each day of a series, and each step of its check list, is finished for that day alone', async () => {
  const { app, person } = picnic.ann;
  await saveOnline(taskForm('Pill', DAY, { ...daily(6), check_list: [{ title: 'Water' }] }));
  const daysOn = async (device: Client) =>
    (await device.app.fetchTasks()).sort((a, b) => a.from_date.localeCompare(b.from_date));
  // Gives the status of the day and then that of its step, so 'READY DONE' is an open day whose
  // step is finished.
  const progressOn = async (device: Client) =>
    (await daysOn(device)).map(({ status, check_list }) => `${status.type} ${check_list[0]!.status!.type}`);

  const [first, second, third, fourth, fifth] = await daysOn(picnic.ann);
  const done = first!.statuses.at(-1)!.id;
  // `changeEventStatus` takes the id of a step as well as that of a day. The third entry is a
  // step, so its day has to stay open.
  for (const id of [first!.id, second!.id, third!.check_list[0]!.id!, fourth!.id])
    await app.changeEventStatus(id, done);
  // The fourth day was finished just above, so it ends as 'READY READY' like the two that nobody
  // touched.
  await app.reopenTaskEventStatus(fourth!.id);
  const progress = ['DONE READY', 'DONE READY', 'READY DONE', 'READY READY', 'READY READY', 'READY READY'];
  expect(await progressOn(picnic.ann)).toEqual(progress);

  // A day that this device doesn't have yet, as in the search, is no less a day of its own.
  const tablet = await startClient(picnic.server, person);
  onTestFinished(() => tablet.stop());
  await tablet.app.changeEventStatus(fifth!.id, done);
  await tablet.app.syncRange(RANGE);
  // Index 4 is the fifth day. `with` returns a copy, so `progress` keeps its old value.
  const known = progress.with(4, 'DONE READY');
  expect(await progressOn(tablet)).toEqual(known);

  // They are still days of one series, which a new name reaches everywhere.
  const renamed = {
    ...getRequestFromTaskModel([third!])[0],
    title: 'Tea',
    action_target: 'EVENT_AND_CHILDREN',
  } as const;
  // The new name goes to all six days, but the third day's own status, which comes from the same
  // row, must not spread with it.
  await tablet.app.requestCreateOrUpdateEvent(renamed, [], [], true, true, third);
  await picnic.ann.app.syncRange(RANGE);
  for (const device of [picnic.ann, tablet]) {
    await vi.waitFor(async () =>
      expect((await daysOn(device)).map(({ title }) => title)).toEqual(known.map(() => 'Tea')),
    );
    expect(await progressOn(device)).toEqual(known);
  }
});

test.each<[string, (app: Client['app'], task: TaskModel) => Promise<unknown>]>([
  ['moving a task', (app, { id, statuses }) => app.changeEventStatus(id, statuses.at(-1)?.id)],
  ['reopening a task', (app, { id }) => app.reopenTaskEventStatus(id)],
  ['its hours', (app, { id }) => app.updateEventTime({ event_id: id, times: [{ start_time: '09:00' }] })],
  ['the answer to an invitation', (app, { id }) => app.eventWatcherAction(id, 'ACCEPT')],
])('without a connection, %s is said to have failed', async (_, change) => {
  const { ann } = picnic;
  await saveOnline(taskForm('Walk', DAY));
  const [task] = await ann.app.fetchTasks();
  // The item was saved online first, so each change fails for want of a connection and not because
  // the item is still unsent.
  ann.goOffline();
  await change(ann.app, task!);
  expect(toasts).toEqual(['Cannot connect to the server. Please try again later.']);
});

test('an item whose deletion lost its response goes when that is pressed again', async () => {
  const { app } = picnic.ann;
  await saveOnline(taskForm('Walk', DAY));
  const [{ id: event_id } = { id: '' }] = await app.fetchTasks();
  const press = () => app.deleteEventTask({ event_id, action_target: 'EVENT_AND_CHILDREN' });
  picnic.server.turnOn({ name: 'lost_answer', path: 'calendar/event/delete', times: 1 });
  // The server has deleted the item, but the device can't know that and keeps showing it. On the
  // second press the server no longer has it, which counts as success and clears the day.
  expect([await press(), await titlesByDay(picnic.ann)]).toEqual([false, { [DAY]: 'Walk' }]);
  expect([await press(), await titlesByDay(picnic.ann)]).toEqual([true, {}]);
});

test.each([
  ['goes whole if it was deleted by a call without an answer', 'EVENT_AND_CHILDREN', {}],
  ['keeps its other days if only that one was gone', 'ONLY_THIS_EVENT', { [DAY]: 'Walk', '2090-03-03': 'Walk' }],
] as const)('a series that is deleted from a day that is gone %s', async (_, deletedBefore, left) => {
  const { app } = picnic.ann;
  await saveOnline(taskForm('Walk', DAY, daily(3)));
  await app.fetchEventListByDate(RANGE);
  const { id: event_id } = (await app.fetchTasks()).find(({ from_date }) => isSameDay(from_date, '2090-03-02'))!;
  // Calls the service directly, past the app's own handling, so the device still lists a day that
  // the server no longer has.
  await app.vereriziApi.deleteEventTask({ event_id, action_target: deletedBefore });
  expect(await app.deleteEventTask({ event_id, action_target: 'EVENT_AND_CHILDREN' })).toBe(true);
  // The device may correct its days only after the deletion has resolved. In the second row the
  // 1st and the 3rd still exist on the server, so removing the whole series here would hide real
  // items.
  await vi.waitFor(async () => expect(await titlesByDay(picnic.ann)).toEqual(left));
  expect(Object.keys(left)).toHaveLength(onServer().length);
});

// A whole unsent series exists on the device alone and can go without the server. Removing one of
// its days needs a series that the server knows, so offline that is refused with a message.
test('an unsent series is deleted on the device, and sent first for any other change', async () => {
  const { ann } = picnic;
  const removeSecond = async (action_target: 'ONLY_THIS_EVENT' | 'EVENT_AND_CHILDREN') =>
    ann.app.deleteEventTask({ event_id: (await unsentRows())[1]!.id, action_target });
  ann.goOffline();
  await saveOffline(taskForm('Gone', DAY, daily(3)));
  await removeSecond('EVENT_AND_CHILDREN');
  await saveOffline(taskForm('Walk', DAY, daily(3)));
  await removeSecond('ONLY_THIS_EVENT');
  // Three rows, not six, as 'Gone' left without a message; the failed removal kept all three days
  // of 'Walk'.
  expect([toasts, (await unsentRows()).length]).toEqual([[expect.stringContaining("hasn't been sent yet")], 3]);

  // Sets only the flag that the app reads. The next removal itself has to send the series, and
  // three days less the second leave two.
  ann.app.globalVariable.isInternetReachable = true;
  await removeSecond('ONLY_THIS_EVENT');
  expect([onServer().length, await titlesByDay(ann)]).toEqual([2, { [DAY]: 'Walk', '2090-03-03': 'Walk' }]);
});

test.each([
  ['one', 'create', () => picnic.ann.app.createEventStatus({ name: 'Ask', character: 'A', color: '#60C5BD' })],
  [
    'the list',
    'save-statuses',
    () => picnic.ann.app.saveStatues([...picnic.ann.app.getVereriziStore().statuses, { name: 'Ask', id: undefined }]),
  ],
])('saving %s after a lost response makes no second status', async (_, call, press) => {
  const { app, person } = picnic.ann;
  picnic.server.backend.db.run('DELETE FROM planner_statuses');
  // Fetched after the table was emptied, so the store starts level with the server and 'Ask' is
  // new to both.
  await app.fetchEventStatusList(person.uid);
  const path = `calendar/event-status/${call}`;
  const added = async () =>
    (await app.vereriziApi.getEventStatusList({ user_id: person.uid })).statuses.filter(({ name }) => name === 'Ask');

  picnic.server.turnOn({ name: 'lost_answer', path, times: 1 });
  // The first press can't find out whether 'Ask' was made, since the look is refused as well. It
  // ends with null and one message; the second press finds the status and doesn't create it again.
  picnic.server.turnOn({ name: 'refused', value: 500, path: 'calendar/event-status/list', times: 1 });
  expect([await press(), toasts.length]).toEqual([null, 1]);
  expect(await press()).toBeTruthy();
  expect(await added()).toHaveLength(1);
  expect(app.getVereriziStore().statuses.filter(({ name }) => name === 'Ask')).toEqual(await added());
  // `beforeEach` doesn't touch this table, so 'Ask' would stay for the tests that follow.
  picnic.server.backend.db.run('DELETE FROM planner_statuses');
});

test.each(['during', 'after'])('what was in a deleted status is in the first one (late list %s a sync)', async when => {
  const { app, person } = picnic.ann;
  const tablet = await startClient(picnic.server, person);
  onTestFinished(() => tablet.stop());
  await Promise.all([app, tablet.app].map(({ fetchEventStatusList }) => fetchEventStatusList(person.uid)));
  const review = await app.createEventStatus({ name: 'Review', character: 'R', color: '#60C5BD' });
  await saveOnline(taskForm('Walk', DAY, { check_list: [{ title: 'Shoes' }] }));
  const [task] = await app.fetchTasks();
  for (const id of [task!.id, task!.check_list[0]!.id!]) await app.changeEventStatus(id, review!.id);
  await Promise.all([app, tablet.app].map(({ fetchEventListByDate }) => fetchEventListByDate(RANGE)));
  // Asked before the deletion, so this answer still contains 'Review'. It is held until the status
  // is gone.
  const late = holdAnswer(tablet.app.vereriziApi, 'getEventStatusList');
  const fetched = tablet.app.fetchEventStatusList(person.uid);
  await late.isAnswered;

  app.confirmDeleteStatus(review!.id, key => key as never);
  const { buttons } = app.openModals.getState().at(-1)!.props as { buttons: { onPress?: () => void }[] };
  // The last button is the one that confirms. It starts the deletion without waiting for it, which
  // is why the result is polled below.
  buttons.at(-1)!.onPress!();
  const progressOn = async (device: Client) =>
    (await device.app.fetchTasks()).map(({ status, check_list }) => [status.type, check_list[0]!.status!.type]);
  await vi.waitFor(async () => expect(await progressOn(picnic.ann)).toEqual([['READY', 'READY']]));
  const heldSync = holdAnswer(tablet.app.vereriziApi, 'getEventListByDate');
  const synced = tablet.app.syncRange(RANGE);
  await heldSync.isAnswered;
  // Each entry lets one held answer go and returns the promise of the call that waits for it. In
  // the order given, the old list arrives while the sync is still held; reversed, it comes after
  // the sync.
  const arrivals = [() => (late.release(), fetched), () => (heldSync.release(), synced)];
  for (const arrive of when === 'during' ? arrivals : arrivals.reverse()) await arrive();
  expect(await progressOn(tablet)).toEqual([['READY', 'READY']]);
  // An answer asked for before the deletion must not bring 'Review' back, whichever of the two
  // arrives last.
  expect(tablet.app.getVereriziStore().statuses.map(({ name }) => name)).not.toContain('Review');
});

test('the store keeps one’s own statuses when another’s are fetched, and follows each change', async () => {
  const { app, person } = picnic.ann;
  const bo = picnic.server.people.Bo.uid;
  const names = () => app.getVereriziStore().statuses.map(({ name, position }) => `${name} ${position}`);
  await app.fetchEventStatusList(person.uid);
  // With another person's id the list is returned to the caller but not stored, so one's own three
  // statuses stay.
  vi.spyOn(app.vereriziApi, 'getEventStatusList').mockResolvedValue({ statuses: [{ id: 'his' }] });
  expect(await app.fetchEventStatusList(bo)).toEqual([{ id: 'his' }]);
  expect(names()).toEqual(['To do 0', 'Doing 1', 'Done 2']);

  const added = await app.createEventStatus({ name: 'Review', character: 'R', color: '#60C5BD' });
  await app.updateEventStatus({ ...added!, name: 'Check' });
  // The new status gets position 2, which moves 'Done' from 2 to 3. The rename keeps that
  // position.
  expect(names()).toEqual(['To do 0', 'Check 2', 'Doing 1', 'Done 3']);
  // The refused list gives null and one message, and the four statuses stay as they were.
  expect(await app.saveStatues([{ name: '' }])).toBeNull();
  expect([toasts.length, names().length]).toEqual([1, 4]);
});
