/*
 * Checks what a form shows when the answer to a save was lost and the record then comes back in a
 * newer version. Each table row becomes a record with the single field `it` and goes through
 * followRecord twice: from the state before the save, and then with the first result as the form's
 * state, which must not change it. Photos are matched through names that noteUploads stores while
 * the module loads, so that call has to come before the tests.
 */
import { expect, test } from 'vitest';
import { forgetPersonal } from '@/core/storage/personal';
import { followRecord } from './followRecord';
import { noteUploads } from './upload/uploadedAs';

const option = (id: string, text: string) => ({ id, text });
const [tea, coffee, milk] = [option('1', 'Tea'), option('2', 'Coffee'), option('3', 'Milk')];
/**
 * Entries as typed into a form, still without an id. `newMilk` has the text of `milk`, which links
 * the two once the server has given the entry the id 3.
 */
const [newMilk, rum] = [{ text: 'Milk' }, { text: 'Rum' }];

/**
 * Both picked photos are called image.jpg and differ in their uri alone, so a match by file name
 * would mix them up.
 */
const picked = (name: string) => ({ uri: `file:///${name}/image.jpg`, name: 'image.jpg' });
const stored = (url: string) => ({ id: url, uri: url, url, name: 'image.jpg' });
const [sea, hill] = [picked('sea'), picked('hill')];
// `hill` gets no such note. That is why it stays beside other.jpg in the row about another photo
// of that name, while `sea` gives way to sea.jpg.
noteUploads([sea], [{ url: 'sea.jpg' }]);

// After the label come the values before the save, as sent, as in the form now, as returned by the
// server, and as expected. If Milk and Rum were sent and the server's version has Milk alone,
// `shows` misses Rum, so the whole field counts as not arrived: the form keeps its own Milk and
// Rum beside the server's Milk.
test.each<[string, unknown, unknown, unknown, unknown, unknown]>([
  ['an option that is there by now', [tea], [tea, newMilk], [tea, newMilk], [tea, milk], [tea, milk]],
  ['one that had an id of this device’s own', [tea], [tea, option('new', 'Milk')], [tea, option('new', 'Milk')], [tea, milk], [tea, milk]],
  ['one with a blank at its end', [tea], [tea, { text: 'Milk ' }], [tea, { text: 'Milk ' }], [tea, milk], [tea, milk]],
  ['one that is there, beside another that has been typed since', [tea], [tea, newMilk], [tea, newMilk, rum], [tea, milk], [tea, milk, rum]],
  ['another option, added elsewhere', [tea], [tea, newMilk], [tea, newMilk], [tea, coffee], [tea, coffee, newMilk]],
  ['one of two options', [tea], [tea, newMilk, rum], [tea, newMilk, rum], [tea, milk], [tea, milk, newMilk, rum]],
  ['no option that has been taken out again', [tea], [tea, newMilk], [tea], [tea, milk], [tea]],
  ['no option of this device’s own id that has been taken out again', [tea], [tea, option('new', 'Milk')], [tea], [tea, milk], [tea]],
  ['one of two equal options', [tea], [tea, newMilk, newMilk], [tea, newMilk], [tea, milk, option('4', 'Milk')], [tea, milk]],
  ['an option once, as it has been reworded since', [tea], [tea, newMilk], [tea, { text: 'Oat milk' }], [tea, milk], [tea, { text: 'Oat milk' }]],
  ['an option of this device’s own id in its place, as it has been reworded since', [tea], [tea, option('new', 'Milk')], [tea, option('new', 'Oat milk')], [tea, milk], [tea, option('3', 'Oat milk')]],
  ['an entry and its options in their places, as one has been reworded since', [], [{ id: 'p', text: 'Drinks', options: [option('n', 'Milk'), option('o', 'Rum')] }], [{ id: 'p', text: 'Drinks', options: [option('n', 'Oat milk'), option('o', 'Rum')] }], [{ id: '7', text: 'Drinks', options: [milk, option('4', 'Rum')] }], [{ id: '7', text: 'Drinks', options: [option('3', 'Oat milk'), option('4', 'Rum')] }]],
  ['a new entry, although another one with the same text is gone by now', [milk, { ...tea, note: 'Milk' }], [milk, { ...newMilk, note: 'Oat' }], [{ ...newMilk, note: 'Oat' }], [{ ...option('4', 'Milk'), note: 'Oat' }], [{ ...option('4', 'Milk'), note: 'Oat' }]],
  ['none of a vote’s options that has been taken out again', [{ id: '7', options: [tea] }], [{ id: '7', options: [tea, newMilk] }], [{ id: '7', options: [tea] }], [{ id: '7', options: [tea, milk] }], [{ id: '7', options: [tea] }]],
  ['a removal', [tea, milk], [tea], [tea], [tea], [tea]],
  ['no photo that has been taken out again', [stored('other.jpg')], [stored('other.jpg'), sea], [stored('other.jpg')], [stored('other.jpg'), stored('sea.jpg')], [stored('other.jpg')]],
  ['no photo of a paragraph that has been taken out again', [], [{ content: 'Sea', images: [sea] }], [{ content: 'Sea', images: [] }], [{ content: 'Sea', images: [stored('sea.jpg')] }], [{ content: 'Sea', images: [] }]],
  ['a photo that has been uploaded, although its paragraph has been reworded since', [], [{ content: 'Sea', images: [sea] }], [{ content: 'Lake', images: [sea] }], [{ content: 'Sea', images: [stored('sea.jpg')] }], [{ content: 'Lake', images: [stored('sea.jpg')] }]],
  ['a photo that has been uploaded', [], [sea], [sea], [stored('sea.jpg')], [stored('sea.jpg')]],
  ['a photo beside another one of that name', [], [hill], [hill], [stored('other.jpg')], [stored('other.jpg'), hill]],
  ['a second photo of one name', [stored('other.jpg')], [stored('other.jpg'), sea], [stored('other.jpg'), sea], [stored('other.jpg'), stored('sea.jpg')], [stored('other.jpg'), stored('sea.jpg')]],
  ['a switch that has been switched back', false, true, false, true, false],
  ['a switch that was switched elsewhere', false, false, false, true, true],
])('after a save without an answer, the form shows %s', (_, before, sent, mine, fresh, shown) => {
  const sending = { before: { it: before }, sent: { it: sent } };
  const first = followRecord({ it: before }, { it: mine }, { it: fresh }, sending);
  expect(first).toEqual({ it: shown });
  // The next version brings nothing new, and so changes nothing.
  expect(followRecord({ it: fresh }, first, { it: fresh }, sending)).toEqual({ it: shown });
}); // prettier-ignore

test('a number that comes back in another form is known by what it is there, and can be taken out again', () => {
  const [none, typed, fresh] = [[], ['0491 570 156'], ['491570156']].map(it => ({ it }));
  // Drops a leading 0 and the spaces: '0491 570 156' becomes '491570156', which equals the fresh
  // value. Compared as typed, the number would count as not arrived.
  const asStored = ({ it }: { it: string[] }) => ({ it: it.map(number => number.replaceAll(/^0| /g, '')) });
  const follow = (mine: { it: string[] }) =>
    followRecord(none!, mine, fresh!, { before: none!, sent: typed!, asStored });
  // In the first call the form still has the number, and ends with it once. In the second the form
  // is empty: the sent number counts as known by then, so its absence is a removal and the merge
  // doesn't bring it back.
  expect([follow(typed!), follow(none!)]).toEqual([fresh, none]);
});

test('a photo whose name on the server was noted before the app ended is still known', () => {
  // What is only in memory is gone after a restart.
  forgetPersonal();
  const [none, sent, fresh] = [[], [sea], [stored('sea.jpg')]].map(it => ({ it: it as object[] }));
  // The two photos have different uris, so they match just as long as `uploadedAs` can still name
  // `sea`.
  expect(followRecord(none!, sent!, fresh!, { before: none!, sent: sent! })).toEqual(fresh);
});
