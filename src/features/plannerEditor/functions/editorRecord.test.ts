/*
 * Checks the rules of the editor's form: how it is filled from a stored or a new item, how edits
 * and suggestions change it, and how it takes in changes from elsewhere. Most cases build a stored
 * row with `row`, turn it into a form with `getEventTaskModelRequest`, and compare that form or
 * the request `cleanSaveRequest` makes of it. Subtasks are written as text with commas, so the
 * empty row at the end shows as a trailing comma.
 */
import { expect, test } from 'vitest';
import { codecOf } from '@/core/storage/database/tableCodec';
import { setUid } from '@/core/storage/signInKeys';
import { eventsSchema, type TaskModel } from '@/core/storage/tables/tasks';
import { cleanSaveRequest } from '@/features/planner/functions/saveRequest';
import { removeRow, typeRow, withEmptyEnd } from './checkRows';
import { getEventTaskModelRequest, withDays, withSuggestion, withType, type EditorRecord } from './editorRecord';
import { followStored } from './followStored';

/**
 * A blank row of the table with a one-day task laid over it, so a test names just the fields it is
 * about. `fields` comes last and wins over these defaults.
 */
const row = (fields: Partial<TaskModel> = {}): TaskModel => ({
  ...codecOf(eventsSchema).blank.row,
  id: 'picnic',
  event_type: 'TASK',
  title: 'Picnic',
  priority: 'B',
  have_start_date: true,
  from_date: '2090-03-01T00:00:00.000Z',
  to_date: '2090-03-01T23:59:59.999Z',
  ...fields,
});

const titles = (rows: readonly { title?: string | null }[]) => rows.map(({ title }) => title).join(',');
/**
 * Splitting '' gives one empty text, so '' stands for a single empty row, and 'a,' for two rows of
 * which the second is empty.
 */
const rowsOf = (text: string) => text.split(',').map(title => ({ title }));

// A case holds its name, the rows before, the position, the typed text and the rows after. In
// 'a,b,,c,' emptying b would put two empty rows side by side, so the one after it goes. In 'a,,b,'
// emptying b leaves a as the last title, and all behind it shrinks to one empty row.
test.each([
  ['typing into the empty row adds another', '', 0, 'a', 'a,'],
  ['emptying the last one leaves a single empty row', 'a,b,', 1, '', 'a,'],
  ['one in the middle may be empty', 'a,b,c,', 1, '', 'a,,c,'],
  ['but not two in a row', 'a,b,,c,', 1, '', 'a,,c,'],
  ['emptying all that follow an empty one', 'a,,b,', 2, '', 'a,'],
])('subtasks: %s', (_, before, position, typed, after) => {
  expect(titles(typeRow(rowsOf(before), position, typed))).toBe(after);
});

test('a subtask can be removed, and a row to type in remains', () => {
  expect(titles(removeRow(rowsOf('a,b,'), 0))).toBe('b,');
  // With no title left `findLastIndex` gives -1, so the slice ends at 0 and only the newly added
  // empty row remains.
  expect(titles(removeRow(rowsOf('a,'), 0))).toBe('');
  expect(titles(withEmptyEnd([]))).toBe('');
});

test('an endless series stays endless after an edit', () => {
  // What a row holds where the server sent nothing.
  const none = { repeat_count: 0, repeat_until: '', repeat_setpos: 0, repeat_option: {}, repeat_end_type: '' };
  const form = getEventTaskModelRequest(
    row({ repeat_type: 'EVERY_WEEK', repeat_interval: 1, repeat_weekday: [2], is_repeat_forever: true, ...none }),
  );
  const request = cleanSaveRequest({ ...form, title: 'Picnics' });
  expect(request).toMatchObject({ is_repeat_forever: true, repeat_weekday: [2] });
  // `toMatchObject` overlooks additional fields, so the absence of these has to be checked by
  // name.
  for (const field of ['repeat_count', 'repeat_until', 'repeat_setpos', 'repeat_option']) {
    expect(request).not.toHaveProperty(field);
  }
});

// The rows give an end but not its kind, which has to be derived: a last day makes it UNTIL, a
// count of 5 makes it COUNT, and either way the series isn't endless.
test.each([
  ['its last day', { repeat_until: '2090-04-01T21:59:59.999Z' }, 'UNTIL'],
  ['its length', { repeat_count: 5 }, 'COUNT'],
])('a series keeps %s, even if the server doesn’t name the kind of its end', (_, end, repeat_end_type) => {
  const form = getEventTaskModelRequest(row({ repeat_type: 'EVERY_DAY', ...end }));
  expect(cleanSaveRequest(form)).toMatchObject({ ...end, repeat_end_type, is_repeat_forever: false });
});

// The first file has no `url`, so `toSelection` passes it through unchanged. The second has one,
// and its conversion puts that address into `uri`.
test('a file that was attached offline keeps its place on the device', () => {
  const images = [
    { uri: 'file:///cat.png', name: 'cat.png' },
    { id: '7', url: 'dog.png' },
  ];
  const form = getEventTaskModelRequest(row({ images }));
  expect(form.images).toMatchObject([{ uri: 'file:///cat.png' }, { uri: 'dog.png', id: '7' }]);
});

// What `getFileKind` calls a file goes to the attachments and the rest to the images. The ids
// repeat the kinds, so the expected lists show where each file went.
test('pictures and documents of a message go to their own lists, whether their kind is a word or a MIME type', () => {
  const files = ['photo', 'file', 'image/png', 'application/pdf'].map(file_type => ({
    id: file_type,
    url: 'a',
    file_type,
  }));
  const { images, attachment_files } = getEventTaskModelRequest(undefined, { files });
  expect(images.map(({ id }) => id)).toEqual(['photo', 'image/png']);
  expect(attachment_files.map(({ id }) => id)).toEqual(['file', 'application/pdf']);
});

// An empty priority counts as none and is filled from `FIRST_PRIORITY`, while the row's own B is
// left alone.
test('an event that becomes a task gets a priority, and a task keeps its own', () => {
  const event = getEventTaskModelRequest(row({ event_type: 'EVENT', priority: '' }));
  expect(withType(event, 'TASK')).toMatchObject({ priority: 'A', label: '#FEE7CC' });
  expect(withType(getEventTaskModelRequest(row()), 'TASK').priority).toBe('B');
});

test('a suggestion lends its texts and people, but not its progress', () => {
  // Must come before `withSuggestion`, which drops the watcher whose user is the signed-in person.
  setUid('me');
  const done = { id: 'done', type: 'DONE' };
  const earlier = row({
    title: 'Picnic',
    check_list: [{ id: '1', title: 'Bread', status: done }],
    watchers_data: {
      watchers: [
        { id: 'me', user: { id: 'me' }, status: 'ACCEPTED' },
        { id: 'bo', user: { id: 'bo' }, status: 'REFUSED' },
      ],
    },
  });
  const form = withSuggestion(getEventTaskModelRequest(undefined, { name: 'Mine' }), earlier);
  // The name stays, as a suggestion doesn't lend one. The priority B is the default of `row` and
  // replaces the A of a new form.
  expect(form).toMatchObject({ name: 'Mine', title: 'Picnic', priority: 'B' });
  // Only the title is copied, so neither the old id nor the DONE status comes along.
  expect(form.check_list).toEqual([{ title: 'Bread' }, { title: '' }]);
  // The refusal stays with the earlier item.
  expect(form.watchers).toEqual([{ id: 'bo', user: { id: 'bo' } }]);
});

test('what a suggestion lacks stays as it was entered', () => {
  // The suggested row has no subtasks or watchers of its own, and its empty lists must not wipe
  // out these.
  const form = { ...getEventTaskModelRequest(undefined), check_list: rowsOf('Rye,'), watchers: [{ id: 'bo' }] };
  expect(withSuggestion(form, row({ title: 'Lunch' }))).toMatchObject({
    title: 'Lunch',
    check_list: form.check_list,
    watchers: form.watchers,
  });
});

// 5 January 2090 is the first Thursday of its month, and the 31st the last Tuesday.
test.each<[string, Partial<EditorRecord>, object]>([
  ['the same weekday', { repeat_type: 'EVERY_WEEK', repeat_weekday: [3] }, { repeat_weekday: [1] }],
  ['chosen weekdays', { repeat_type: 'EVERY_WEEK', repeat_weekday: [3, 5] }, { repeat_weekday: [3, 5] }],
  [
    'the day of the month',
    { repeat_type: 'EVERY_MONTH', repeat_option: 'REPEAT_MONTH_OPTION_1', repeat_monthday: [5] },
    { repeat_monthday: [31] },
  ],
  [
    'the first Thursday',
    {
      repeat_type: 'EVERY_MONTH',
      repeat_option: 'REPEAT_MONTH_OPTION_2',
      repeat_weekday: [3],
      repeat_setpos: 1,
    },
    { repeat_weekday: [1], repeat_setpos: -1 },
  ],
  ['a rule without an option', { repeat_type: 'EVERY_MONTH', repeat_monthday: [5, 9] }, { repeat_monthday: [5, 9] }],
  [
    'the day in chosen months',
    {
      repeat_type: 'EVERY_YEAR',
      repeat_option: 'REPEAT_YEAR_OPTION_3',
      repeat_monthday: [5],
      repeat_month: [1, 6],
    },
    { repeat_monthday: [31], repeat_month: [1, 6] },
  ],
])('the item moves from the 5th to the 31st, and with it %s', (_, rule, expected) => {
  // The rule is laid over a new item that starts on the 5th. Weekdays count from Monday as 0, so
  // Thursday is 3 and Tuesday 1, and a position of -1 means the last in the month. Several chosen
  // weekdays, or a monthly rule without an option, aren't tied to the start and stay as they are.
  const form = { ...getEventTaskModelRequest(undefined, { fromDate: '2090-01-05' }), ...rule };
  expect(withDays(form, '2090-01-31', '2090-01-31')).toMatchObject(expected);
  // Here only the end moves, from the 5th to the 6th, so the rule must not change.
  expect(withDays(form, '2090-01-05', '2090-01-06')).toMatchObject(rule);
});

/**
 * `before` is the row the form was opened with, `change` what the person has entered since, and
 * `after` the row as it is stored now.
 */
const edited = (change: Partial<EditorRecord>, ...[before, after]: Partial<TaskModel>[]) => {
  const saved = getEventTaskModelRequest(row(before));
  return followStored({ ...saved, ...change }, saved, getEventTaskModelRequest(row(after)));
};

// A case holds its name, the change, the row before, the row after and the expected form. With the
// dates only the end was edited, yet the start of 1 March stays too, or it would become 1 May with
// an end on 2 March. In the last case the id turns from '1' into 'day.1' while title and place
// agree, so the renamed subtask is recognized as the same one.
test.each<[string, Partial<EditorRecord>, Partial<TaskModel>, Partial<TaskModel>, object]>([
  ['typing goes on undisturbed', { title: 'Picnic at' }, {}, { title: 'Lunch' }, { title: 'Picnic at' }],
  ['what nobody has touched is brought up to date', { title: 'Picnic at' }, {}, { name: 'May' }, { name: 'May' }],
  [
    'dates belong together',
    { to_date: new Date('2090-03-02') },
    {},
    { from_date: '2090-05-01T00:00:00.000Z', to_date: '2090-05-01T23:59:59.999Z' },
    { from_date: '2090-03-01T00:00:00.000Z', to_date: new Date('2090-03-02') },
  ],
  [
    'a subtask that is being renamed still shows that somebody has finished it',
    { check_list: [{ id: '1', title: 'Rye bread' }] },
    { check_list: [{ id: '1', title: 'Bread' }] },
    { check_list: [{ id: '1', title: 'Bread', status: { id: 'done' } }] },
    { check_list: [{ id: '1', title: 'Rye bread', status: { id: 'done' } }] },
  ],
  [
    'a subtask that is being renamed stands there once, also if all get new ids',
    { check_list: [{ id: '1', title: 'Rye bread' }] },
    { check_list: [{ id: '1', title: 'Bread' }] },
    { check_list: [{ id: 'day.1', title: 'Bread', status: { id: 'open' } }] },
    { check_list: [{ id: 'day.1', title: 'Rye bread', status: { id: 'open' } }] },
  ],
])('a change from elsewhere: %s', (_, change, before, after, expected) => {
  // Expected objects may leave out fields, but arrays must agree in length, so a subtask that
  // stood there twice would fail.
  expect(edited(change, before, after)).toMatchObject(expected);
});
