/*
 * Mounts `useCheckedForm` in small components and drives it as a page would: change, leave,
 * submit, and a record that arrives late. Most tests go through `useFolderForm`, which adds a
 * field list, and read the form anew after each step, since a render returns a new object. Server
 * and network are plain functions that a test passes as `send` and `fetchNewest`. Drafts outlive a
 * mount, and some tests rely on that to open the same form twice.
 */
import { act, useEffect, useLayoutEffect } from 'react';
import { afterEach, describe, expect, test, vi } from 'vitest';
import { announcer } from '@/core/platform/announcer';
import { forgetDraft } from '@/core/storage/keptDrafts';
import * as feedback from '@/core/utils/feedback';
import { mount, mountHook } from '@tests/helpers/mount';
import { useCheckedForm } from './useCheckedForm';
import { useFieldList } from './useFieldList';

/**
 * The casts widen the types: without them `opensAt` could only be null and the list would have no
 * row type. A row without an `id` hasn't been stored yet.
 */
const empty = {
  name: '',
  isOpen: false,
  opensAt: null as Date | null,
  place: { city: '' },
  greetings: [] as { id?: number; text: string }[],
};
type Values = typeof empty;
/**
 * A record as a server may return it. Fields that are missing or null take their value from
 * `empty`.
 */
type Folder = { [Field in keyof Values]?: Values[Field] | null };

// A form left with changes keeps them under this name, and the next test to open it would start
// with them.
afterEach(() => forgetDraft('FOLDER'));

const required = (text: string) => Boolean(text) || 'Required';

/** This server writes dots one by one. */
const inStoredForm = (values: Values): Values => ({
  ...values,
  greetings: values.greetings.map(greeting => ({ ...greeting, text: greeting.text.replace('…', '...') })),
});

/**
 * With `fetchNewest` the form edits a stored record and keeps a draft. Without it the form is a
 * passing one, which keeps none, and the record is only what it starts with.
 */
function useFolderForm(record?: Folder, fetchNewest?: () => Promise<Folder | undefined>) {
  const form = useCheckedForm(
    empty,
    {
      name: required,
      // Depends on a second field: a missing time is an error only while `isOpen` is true.
      opensAt: (time, { isOpen }) => !isOpen || time !== null || 'When?',
      'place.city': required,
      // This error belongs to the list as a whole, at the path "greetings", apart from those of
      // its rows.
      greetings: list => list.length <= 3 || 'Too many',
      'greetings.*.text': required,
    },
    fetchNewest
      ? { record, fetchNewest, asStored: inStoredForm, keptAs: 'FOLDER' }
      : { start: record, isPassing: true },
  );
  return { ...form, greetings: useFieldList(form, 'greetings') };
}

/**
 * `form` is a function that gives the result of the latest render, so call it again after each
 * step. `update` renders again with another record.
 */
async function open(record?: Folder) {
  const { current: form, update } = await mountHook(useFolderForm, record);
  // Hands the latest form to the step and awaits it inside `act`, so that the state it sets has
  // been rendered before the next expectation.
  const doing = (step: (given: ReturnType<typeof form>) => unknown) => act(async () => void (await step(form())));
  return { form, update, doing };
}

const valid = { name: 'Shop', place: { city: 'Seoul' } };

test('an error shows once its field is left, all show after a submit, and each goes when it is mended', async () => {
  const { form, doing } = await open();
  const errors = () => (['name', 'place.city', 'opensAt'] as const).map(form().errorOf);
  // Name and city break their rules from the start, but nothing has been left or submitted yet.
  expect(errors()).toEqual([undefined, undefined, undefined]);
  await doing(({ field }) => field('place.city').onBlur());
  expect(errors()).toEqual([undefined, 'Required', undefined]);

  const [send, onInvalid] = [vi.fn(), vi.fn()];
  await doing(({ submit }) => submit(send, onInvalid));
  expect(errors()).toEqual(['Required', 'Required', undefined]);
  expect([send.mock.calls.length, onInvalid.mock.calls.length]).toEqual([0, 1]);

  // Opening the shop makes the missing time an error. It shows at once, though that field was
  // never touched, because the form has been submitted.
  await doing(({ change }) => [change('name')('Shop'), change('place')({ city: 'Seoul' }), change('isOpen')(true)]);
  expect(errors()).toEqual([undefined, undefined, 'When?']);

  const opensAt = new Date(2026, 0, 1);
  await doing(({ change, submit }) => (change('opensAt')(opensAt), submit(send)));
  expect(send.mock.calls).toEqual([[{ ...valid, isOpen: true, opensAt, greetings: [] }]]);
});

// The first submit makes the error appear, and a screen reader reads it then. At the second it is
// already there and nothing on the screen changes, so the form has to announce it.
test('an error that is still there after the next try is said again, once it has been shown', async () => {
  const say = vi.spyOn(announcer, 'say');
  const { form, doing } = await open({ place: { city: 'Seoul' } });
  await doing(({ submit }) => submit(vi.fn()));
  expect([form().field('name').error, say.mock.calls]).toEqual(['Required', []]);
  await doing(({ submit }) => submit(vi.fn()));
  expect(say.mock.calls).toEqual([['Required']]);
});

test('values, keys and touched marks follow the rows of a list', async () => {
  const { form, doing } = await open({ ...valid, greetings: [{ id: 7, text: 'Hello' }] });
  const errors = () => form().greetings.keys.map((_, i) => form().errorOf(`greetings.${i}.text`));
  await doing(({ greetings }) => greetings.append([{ text: '' }, { text: '' }]));
  const [hello, touched, untouched] = form().greetings.keys;
  await doing(({ leave }) => leave('greetings.1.text')());
  // The third row is just as empty, but it hasn't been left.
  expect(errors()).toEqual([undefined, 'Required', undefined]);

  // The order is now touched, untouched, hello, and the error moves to index 0 with its row.
  await doing(({ greetings }) => greetings.move(0, 2));
  expect(errors()).toEqual(['Required', undefined, undefined]);
  // The mark has to go with its row. If it stayed at index 0, the untouched row would now show an
  // error.
  await doing(({ greetings }) => greetings.remove(0));
  expect(errors()).toEqual([undefined, undefined]);
  expect(form().greetings.keys).toEqual([untouched, hello]);
  expect(touched).not.toBe(untouched);

  await doing(({ field }) => field('greetings.0.text').onTextChanged('Bye'));
  // Changes are counted by top-level field, so one edited row puts the whole list here.
  expect(form().changes).toEqual({ greetings: [{ text: 'Bye' }, { id: 7, text: 'Hello' }] });

  const send = vi.fn();
  // Makes four rows, one more than the rule allows.
  await doing(({ greetings }) => greetings.append([{ text: 'a' }, { text: 'b' }]));
  await doing(({ submit }) => submit(send));
  expect([form().errorOf('greetings'), send.mock.calls]).toEqual(['Too many', []]);
});

// Gathers each pair of text and key that any render showed. If a render paired a key with another
// row's text, even briefly, there would be more than three pairs.
test('in every render, each row of a list has its own value', async () => {
  const rendered = new Set<string>();
  const { current: form } = await mountHook(() => {
    const given = useFolderForm({ greetings: [{ text: 'a' }, { text: 'b' }] });
    given.greetings.keys.forEach((key, i) => rendered.add(`${given.values.greetings[i]?.text} ${key}`));
    return given;
  });
  await act(async () => form().greetings.append({ text: 'c' }));
  await act(async () => form().greetings.move(0, 2));
  await act(async () => form().greetings.remove(0));
  expect([...rendered].map(row => row.split(' ')[0])).toEqual(['a', 'b', 'c']);
});

// A child's layout effect runs before that of the form, which is where the form subscribes to
// changes. The value set by then arrives only because the form reads its values once more after
// subscribing.
test.each([
  ['an effect', useEffect],
  ['a layout effect', useLayoutEffect],
])('a field can set its value at mount, in %s', async (_, useSomeEffect) => {
  function Country({ onChange }: { onChange: (code: string) => void }) {
    useSomeEffect(() => onChange('+82'), [onChange]);
    return null;
  }
  const shown = vi.fn();
  function Form() {
    const form = useCheckedForm({ phoneCode: '' }, {}, { isPassing: true });
    shown(form.values.phoneCode);
    return <Country onChange={form.change('phoneCode')} />;
  }
  await mount(<Form />);
  expect(shown).toHaveBeenLastCalledWith('+82');
});

// The record comes after the typing. Fields nobody typed in take its values, a null `isOpen` falls
// back to false, and the typed name counts as the only change.
test('a record fills the form once, without overwriting what was typed', async () => {
  const { form, update, doing } = await open();
  await doing(({ change, leave }) => [change('name')('Typed early'), leave('name')()]);
  await update({ ...valid, isOpen: null, greetings: [{ text: 'Hello' }] });
  const filled = { ...empty, ...valid, name: 'Typed early', greetings: [{ text: 'Hello' }] };
  expect([form().values, form().changes]).toEqual([filled, { name: 'Typed early' }]);
  expect(form().greetings.keys).toHaveLength(1);

  // A later record is ignored, because the form has already been filled.
  await update({ name: 'From another device', place: { city: 'Hanoi' } });
  expect(form().values).toEqual(filled);

  // The name was left before the form was reset to the record. Its error can show without a submit
  // only if the reset kept that mark.
  await doing(({ change }) => change('name')(''));
  expect(form().errorOf('name'), 'touched before the record came').toBe('Required');
});

/**
 * Both use one draft name. Nothing is submitted in this test, so `fetchNewest` is there only to
 * make the subject a stored one.
 */
const asNew = (start?: Folder) => ({ start, keptAs: 'SHOP' });
const asStored = (record?: Folder) => ({ record, fetchNewest: async () => record, keptAs: 'SHOP' });

test.each([
  ['something new starts with the same', asNew, 'Shop', 'Typed'],
  ['something new starts with another text', asNew, 'Shop at the corner', 'Typed'],
  ['the record is the same', asStored, 'Shop', 'Typed'],
  ['the record has been changed elsewhere', asStored, 'Shop at the corner', 'Typed'],
])('what was typed is there when the form opens again, if %s', async (_, subject, name, shown) => {
  const openKept = (record?: Folder) =>
    mountHook((given?: Folder) => useCheckedForm({ name: '', note: '' }, {}, subject(given)), record);
  const { current: before } = await openKept({ name: 'Shop' });
  await act(async () => before().change('name')('Typed'));

  // Here the text is known at mount. Below, the form opens with nothing and gets it later, which
  // restores the draft by another path.
  expect((await openKept({ name })).current().values.name).toBe(shown);
  const { current: form, update } = await openKept();
  await update({ name });
  expect([form().values.name, form().isChanged]).toEqual([shown, true]);
});

test.each([
  ['has it', [{ id: 1, text: 'New' }]],
  ['learns of it at the next save', []],
])('what was saved without an answer before the page went away is there once, if the device %s', async (_, known) => {
  let tags: object[] = [];
  // `fetchNewest` reads `tags` when it is called, so it returns what the server has by then.
  const openKept = (given?: { tags: object[] }) =>
    mountHook(
      (record?: { tags: object[] }) =>
        useCheckedForm({ tags: [] as object[] }, {}, { record, fetchNewest: async () => ({ tags }), keptAs: 'POST' }),
      given,
    );
  const { current: before } = await openKept({ tags: [] });
  await act(async () => before().change('tags')([{ text: 'New' }]));
  // The server stores the row and gives it an id, but `send` doesn't resolve to true. So the page
  // isn't ended, and the draft stays together with what was sent.
  await act(async () => before().submit(() => void (tags = [{ id: 1, text: 'New' }])));

  const { current: form, update } = await openKept();
  await update({ tags: known });
  const send = vi.fn();
  await act(async () => form().submit(send));
  // The typed row without an id is recognised as the stored one. Otherwise both would be sent.
  expect(send).toHaveBeenCalledWith({ tags });
});

test('what was typed survives a failed save, and a second press during a save sends nothing', async () => {
  const { form, doing } = await open(valid);
  await doing(({ change }) => change('name')('Typed'));
  // The rejection reaches the caller of `submit`, and the form can be submitted again.
  await doing(({ submit }) => expect(submit(() => Promise.reject(new Error('offline')))).rejects.toThrow('offline'));
  expect(form()).toMatchObject({ changes: { name: 'Typed' }, isSubmitting: false });

  let answer = () => {};
  const send = vi.fn(() => new Promise<void>(done => (answer = done)));
  // Not awaited, because this submit ends only when `answer` is called below.
  await doing(({ submit }) => void submit(send));
  await doing(({ submit }) => submit(send));
  expect([send.mock.calls.length, form().isSubmitting]).toEqual([1, true]);

  await doing(() => answer());
  expect(form().isSubmitting).toBe(false);
});

// Compares the old values with a deep copy taken before the change: a write in place would make
// them differ. The second round starts from values that the form itself has copied.
test('values are replaced, never changed in place: compiled components compare them by identity', async () => {
  const { form, doing } = await open({ ...valid, greetings: [{ text: '' }] });
  for (const text of ['a', 'b']) {
    const before = form().values;
    const copy = structuredClone(before);
    await doing(({ change }) => [change('place.city')(text), change('greetings.0.text')(text)]);
    await doing(({ greetings }) => greetings.append({ text }));
    expect(before).toEqual(copy);
  }
  const { greetings } = form().values;
  await doing(({ change }) => change('name')('Another'));
  // A part that didn't change has to stay the same object, not just an equal one.
  expect(form().values.greetings, 'unchanged').toBe(greetings);
});

describe('a form whose record is changed elsewhere while it is open', () => {
  const greetings = [{ id: 7, text: 'Hello' }];
  const opened = { ...valid, greetings };

  // Opens the record, types a name, adds a row and saves once, while `fetchNewest` plays the
  // server. `sent` is empty if `send` was never called.
  async function saveAfter(fetchNewest: () => Promise<Folder | undefined>) {
    const { current: form } = await mountHook((record?: Folder) => useFolderForm(record, fetchNewest), opened);
    await act(async () => [form().change('name')('Typed'), form().greetings.append({ text: 'Bye' })]);
    const send = vi.fn();
    await act(async () => form().submit(send));
    return { sent: send.mock.calls.flat(), form: form() };
  }

  // The name was changed on both sides, and the typed one wins. The city comes from the newest
  // record, and the list gets both new rows: 7, 8 and then "Bye".
  test('keeps both sides: what has been typed, and the rest as it is by now', async () => {
    const newest = { name: 'Shop 2', place: { city: 'Hue' }, greetings: [...greetings, { id: 8, text: 'Thanks' }] };
    const { sent, form } = await saveAfter(async () => newest);
    const merged = { ...newest, name: 'Typed', greetings: [...newest.greetings, { text: 'Bye' }] };
    expect(sent).toEqual([{ ...empty, ...merged }]);
    expect([form.values, form.greetings.keys.length]).toEqual([sent[0], 3]);
    expect(Object.keys(form.changes), 'counted from the newest record').toEqual(['name', 'greetings']);
  });

  test('adds nothing twice when it is saved again after an answer that was lost', async () => {
    // A copy, so that the save below can replace its list without changing `opened`.
    const stored = { ...opened, greetings };
    const { current: form } = await mountHook((record?: Folder) => useFolderForm(record, async () => stored), opened);
    await act(async () => form().greetings.append({ text: 'Bye…' }));
    // Plays a server that stores the row with its own id and dots, while the form never hears that
    // it worked. `inStoredForm` is what lets "Bye…" match "Bye..." at the next save.
    await act(async () =>
      form().submit(sent => void (stored.greetings = [sent.greetings[0]!, { id: 8, text: 'Bye...' }] as never)),
    );
    await act(async () => form().change('name')('Typed since'));
    const send = vi.fn();
    await act(async () => form().submit(send));
    const [hello, bye] = [greetings[0], { id: 8, text: 'Bye...' }];
    expect(send.mock.calls).toMatchObject([[{ name: 'Typed since', greetings: [hello, bye] }]]);
  });

  // Two rows pass the first check. The newest record brings three, and "Bye" makes four, so the
  // check after the merge stops the save.
  test('is checked again, and shows what no longer fits', async () => {
    const more = [8, 9].map(id => ({ id, text: 'Thanks' }));
    const { sent, form } = await saveAfter(async () => ({ ...opened, greetings: [...greetings, ...more] }));
    expect([sent, form.errorOf('greetings')]).toEqual([[], 'Too many']);
  });

  // `submit` doesn't reject here, or `saveAfter` would throw. The mocked toast is how the test
  // counts the messages.
  test('isn’t sent if the newest record can’t be fetched; that is told once, and the text stays', async () => {
    const told = vi.spyOn(feedback, 'showToast').mockImplementation(() => {});
    const { sent, form } = await saveAfter(() => Promise.reject(new Error('No connection')));
    expect([sent, form.values.name, told.mock.calls.length]).toEqual([[], 'Typed', 1]);
  });

  // There is nothing to merge with, so the checked values go out unchanged.
  test('is sent as it is if the record is gone, so that the server says so', async () => {
    expect((await saveAfter(async () => undefined)).sent).toMatchObject([{ name: 'Typed' }]);
  });
});
