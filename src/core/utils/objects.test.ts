/*
 * Pins how the record and list helpers compare, merge, trim and copy, mostly through tables of a
 * case name, the inputs and the expected result. `toEqual` takes a field set to undefined for an
 * absent one, so tests that care about the difference compare `Object.keys` instead. Inputs that
 * must stay unchanged are frozen or copied first.
 */
import { expect, test } from 'vitest';
import {
  assignDeep,
  cloneObject,
  convertFileModelToFileSelected,
  getDif,
  groupByKey,
  hasEmptyField,
  insertAt,
  insertAtPosition,
  isDiffers,
  removeAllUnDefineFields,
  removeKey,
  removeNullValue,
  reorderList,
  uniqueArrayByKey,
  updateItemInArray,
  updateObject,
  withDefaults,
} from './objects';

const monday = new Date('2024-05-06');
const tuesday = new Date('2024-05-07');

// Lists of different length give the new list without its empty items, so [1] against [1, null]
// gives [1]. With equal lengths, one differing item brings back the whole list, and items that
// only lost or reordered fields give []. Inside a record that [] is replaced by the new list,
// which is why `l` keeps its item below.
test.each([
  ['nothing changed', { a: 1 }, { a: 1 }, undefined],
  ['one field changed', { name: 'A', age: 3 }, { name: 'A', age: 4 }, { age: 4 }],
  ['a field came', { a: 1 }, { a: 1, b: 2 }, { b: 2 }],
  ['a field went', { a: 1, b: 2 }, { a: 1 }, undefined],
  ['a field lost its value', { a: 1 }, { a: undefined }, undefined],
  ['a field was emptied', { a: 1 }, { a: null }, { a: null }],
  ['a switch was turned off', { on: true }, { on: false }, { on: false }],
  ['deep inside', { a: { b: 1, c: { d: 1 } } }, { a: { b: 1, c: { d: 2 } } }, { a: { c: { d: 2 } } }],
  ['the first record', null, { a: 1 }, { a: 1 }],
  ['the record was taken away', { a: 1 }, null, null],
  ['a text was emptied', 'x', '', ''],
  ['both are empty, each in its way', 0, '', undefined],
  ['the same list', [1, 2], [1, 2], undefined],
  ['another order', [1, 2], [2, 1], [2, 1]],
  ['one item of a list', { tags: [1, 2] }, { tags: [1, 3] }, { tags: [1, 3] }],
  ['a switch in a list', [true, true], [true, false], [true, false]],
  ['a longer list', [1, 2], [1, 2, 3], [1, 2, 3]],
  ['an empty item came', [1], [1, null], [1]],
  ['the last item went', { tags: [1] }, { tags: [] }, { tags: [] }],
  ['items keep their fields in another order', [{ a: 1, b: 2 }], [{ b: 2, a: 1 }], []],
  [
    'an item lost a field: the rest must not be sent as gone',
    { l: [{ a: 1, b: 2 }] },
    { l: [{ a: 1 }] },
    { l: [{ a: 1 }] },
  ],
  ['another day', { day: monday }, { day: tuesday }, { day: tuesday }],
])('difference: %s', (_, before, after, dif) => {
  expect(getDif(before, after)).toEqual(dif);
});

// A record merged onto 5 leaves the 5, because the inner call returns a target that is no record.
// Null is first replaced by {}, so there the record gets in. The sources null and [1] are skipped.
test.each([
  ['records field by field', { a: { x: 1 } }, [{ a: { y: 2 } }, { b: 3 }], { a: { x: 1, y: 2 }, b: 3 }],
  ['a number stays when a record comes', { a: 5 }, [{ a: { y: 2 } }], { a: 5 }],
  ['lists whole', { a: [1] }, [{ a: [2] }], { a: [2] }],
  ['nothing over a record', { a: { x: 1 } }, [{ a: null }, null, [1]], { a: null }],
  ['a record over nothing', { a: null }, [{ a: { x: 1 } }], { a: { x: 1 } }],
])('deep merge: %s', (_, target, sources, merged) => {
  // The same object must come back, since the merge writes into the target.
  expect(assignDeep(target, ...sources)).toBe(target);
  expect(target).toEqual(merged);
});

test.each([
  ['nothing', undefined, { a: { x: 1 }, l: [] }],
  ['an older form', { a: { y: 2 }, old: 3 }, { a: { x: 1, y: 2 }, l: [], old: 3 }],
  ['other values', { a: { x: null }, l: [{ z: 4 }] }, { a: { x: null }, l: [{ z: 4 }] }],
  ['another kind of value', { a: null, l: {} }, { a: { x: 1 }, l: [] }],
])('what was stored is completed: %s', (_, stored, completed) => {
  // A write to a frozen object throws in module code, so this also proves that the defaults aren't
  // changed.
  const defaults = Object.freeze({ a: Object.freeze({ x: 1 }), l: [] });
  expect(withDefaults(stored, defaults)).toEqual(completed);
});

test('records from outside cannot change how every object behaves', () => {
  // `JSON.parse` makes `__proto__` an ordinary field that `Object.entries` returns; in an object
  // literal it would set the prototype instead.
  const hostile = JSON.parse(
    '{"__proto__": {"isAdmin": true}, "constructor": {"prototype": {"isAdmin": true}}, "a": 1}',
  );
  const merged = assignDeep({}, hostile);
  expect(merged).toEqual({ a: 1 });
  expect(Object.keys(updateObject({ b: 2 }, hostile))).toEqual(['b', 'a']);
  expect(getDif({ a: 2 }, hostile)).toEqual({ a: 1 });
  // The group `toString` works because the groups have no prototype: on a plain object `??=` would
  // find the inherited function and `push` would fail.
  const groups = groupByKey([{ kind: '__proto__' }, { kind: 'constructor' }, { kind: 'toString' }], 'kind');
  expect(Object.keys(groups)).toEqual(['toString']);
  // A new object would show the field if any call above had reached the shared prototype.
  expect({}).not.toHaveProperty('isAdmin');
});

test('lists are copied, never changed', () => {
  const list = Object.freeze(['a', 'b', 'c']);
  // With -1, `insertAtPosition` puts x before the last item, while `insertAt` raises the index to
  // 0. In `reorderList` the target index counts after the removal: without a, the rest is bc, and
  // index 2 is its end.
  expect([
    insertAtPosition(list, 1, 'x').join(''),
    insertAtPosition(list, -1, 'x').join(''),
    insertAtPosition(list, 9, 'x').join(''),
    insertAt(list, -1, 'x').join(''),
    reorderList(list, 0, 2).join(''),
  ]).toEqual(['axbc', 'abxc', 'abcx', 'xabc', 'bca']);

  const rows = [{ id: 1, v: 'a' }, { id: 2 }, { id: 1, v: 'b' }];
  // A Map keeps the place of a key's first entry but the value of its last.
  expect(uniqueArrayByKey(rows, 'id')).toEqual([{ id: 1, v: 'b' }, { id: 2 }]);
  expect(groupByKey(rows, 'id')).toEqual({ 1: [rows[0], rows[2]], 2: [rows[1]] });
  // The cast selects the overload that accepts a missing list.
  expect(groupByKey(undefined as typeof rows | undefined, 'id')).toBeUndefined();
  expect(updateItemInArray(rows, 2, row => ({ ...row, v: 'c' }))[1]).toEqual({ id: 2, v: 'c' });
});

test('trimming and comparing records', () => {
  const record = { a: 1, b: null, c: undefined, d: 0 };
  // Deleting the absent field x succeeds silently.
  expect(removeKey({ ...record }, ['a', 'x'])).toEqual({ b: null, d: 0 });
  expect(Object.keys(removeNullValue({ ...record }))).toEqual(['a', 'd']);
  const trimmed = { ...record };
  removeAllUnDefineFields(trimmed);
  expect(Object.keys(trimmed)).toEqual(['a', 'b', 'd']);
  expect(removeNullValue(undefined)).toBeUndefined();

  // Zero counts as empty here, unlike in `removeNullValue` above.
  expect([hasEmptyField({ a: 1, b: 0 }), hasEmptyField({ a: 1, b: 0 }, ['b'])]).toEqual([true, false]);
  expect([isDiffers({ a: 1 }, { a: 1 }), isDiffers({ a: 1 }, {}), isDiffers({}, { a: 1 })]).toEqual([
    false,
    true,
    true,
  ]);

  // `JSON.stringify` throws on a circular record, and `cloneObject` then returns the original
  // itself, not a copy.
  const endless: { self?: unknown } = {};
  endless.self = endless;
  expect(cloneObject({ a: [monday], b: undefined })).toEqual({ a: [monday.toISOString()] });
  expect(cloneObject(endless)).toBe(endless);
});

test('files of the server look like picked ones', () => {
  const file = { id: 7, file_type: 'image', url: 'a.jpg', origin_name: 'Sea.jpg', latitude: 37.5, longitude: 127 };
  // The second file has latitude 0, which counts as having no location.
  const [there, nowhere] = convertFileModelToFileSelected([file, { ...file, latitude: 0 }]);
  expect(there).toMatchObject({ id: 7, type: 'image', uri: 'a.jpg', name: 'Sea.jpg', latitude: undefined });
  expect(there?.location).toEqual({ latitude: 37.5, longitude: 127 });
  expect(nowhere?.location).toBeUndefined();
});
