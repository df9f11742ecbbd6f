/*
 * Checks the pure functions behind the post editor, the post cards and the category lists. Blocks
 * are written in a short notation, so that each case shows the state before and after an edit.
 */
import { expect, test } from 'vitest';
import { getCategoryEntries } from './categoryEntries';
import { getBlockRatio, getCountText, getImages } from './postDisplay';
import { addDocuments, addPicture, newDraft, postRules, removePicture, withoutEmptyEnd } from './postForm';

/** "a*" is a block with the text "a" and a picture. */
const blocks = (...written: string[]) =>
  written.map(each => ({
    content: each.replace('*', ''),
    images: each.endsWith('*') ? [{ uri: 'file:///a.jpg' }] : [],
  }));

// In the last case the picture's block goes, which moves the empty block to position 1, where it
// is dropped as well. What is left ends in a picture, so a new empty block is added.
test.each([
  ['a block without text goes with it', ['a', '*', 'b'], 1, ['a', 'b']],
  ['a text stays, and the empty block after it goes', ['a*', ''], 0, ['a']],
  ['a block to write in is left', ['*', ''], 0, ['']],
  ['so it is below another picture, which the next one would replace', ['*', '*', ''], 0, ['*', '']],
])('removing a picture: %s', (_, before, position, after) => {
  expect(removePicture(blocks(...before), position)).toEqual(blocks(...after));
});

// Only empty blocks at the end are cut; the one put in front stays.
test('a picture closes the last block, and the empty one after it is not sent', () => {
  const added = addPicture(blocks('a*', 'b'), blocks('*')[0]!.images);
  expect(added).toEqual(blocks('a*', 'b*', ''));
  expect(withoutEmptyEnd([...blocks(''), ...added])).toEqual(blocks('', 'a*', 'b*'));
});

// A broken rule returns its message, which is truthy, hence the comparison with `true`.
test('the first block needs a text or a picture, and the title a text', () => {
  const isAllowed = (...written: string[]) => postRules.content_list(blocks(...written)) === true;
  expect([isAllowed('*'), isAllowed('a')]).toEqual([true, true]);
  expect([isAllowed('', 'b'), isAllowed(' '), isAllowed()]).toEqual([false, false, false]);
  expect(['Fair', ' ', ''].map(title => postRules.title(title) === true)).toEqual([true, false, false]);
});

// The stored "c" comes first and wins over the picked one, though its name is in `origin_name`.
// That leaves a to f, and "f" is cut as the sixth. A shared message's files aren't cut: all twelve
// stay.
test('documents: the first of each name, five at most; of a message’s pictures, ten', () => {
  const stored = [...'abc'].map(name => ({ id: name, origin_name: name }));
  const picked = [...'cdef'].map(name => ({ name }));
  expect(addDocuments<{ name?: string; origin_name?: string }>(stored, picked)).toEqual([
    ...stored,
    { name: 'd' },
    { name: 'e' },
  ]);
  const twelve = Array.from({ length: 12 }, (_, id) => ({ id }));
  expect(newDraft('club', { imageFiles: twelve, files: twelve })).toMatchObject({
    images: twelve.slice(0, 10),
    attachment_files: twelve,
  });
});

// Counts turn into "99+" at 99 already. A ratio of 75 means 0.75, but next to a `localPath` 1.5 is
// taken as it is; with no measures at all, 16 / 9 is used. A `content_list` that isn't an array
// counts as empty.
test('what a card shows', () => {
  expect([undefined, 98, 99].map(getCountText)).toEqual([0, 98, '99+']);
  const post = { content: { images: [{ url: 'loose' }] }, content_list: [{}, { image: { url: 'block' } }] };
  expect(getImages(post).map(({ url }) => url)).toEqual(['block', 'loose']);
  expect(getImages({ content: {}, content_list: {} })).toEqual([]);
  const shared = { ratio: 1.5, localPath: 'file:///a.jpg' };
  expect([{ ratio: 75 }, shared, { width: 2, height: 1 }, {}].map(getBlockRatio)).toEqual([0.75, 1.5, 2, 16 / 9]);
});

// `generalOnlyAfterAll` leaves out the add entry even when `withAdd` asks for it.
test.each([
  ['the owner’s feed', { withAdd: true }, ['ALL', 'general', 'news', 'ADD']],
  ['the editor', { generalOnly: true }, ['general']],
  ['several groups', { generalOnlyAfterAll: true, withAdd: true }, ['general']],
])('categories of %s', (_, choice, ids) => {
  const stored = [{ id: 'general', type: 'GENERAL' }, { id: 'news' }];
  expect(getCategoryEntries(stored, choice).map(({ id }) => id)).toEqual(ids);
});
