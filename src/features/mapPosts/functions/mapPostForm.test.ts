import { expect, test } from 'vitest';
import {
  AUDIENCE_CHOICES,
  changeRequest,
  draftOf,
  getAudience,
  isForEverybody,
  newPostRequest,
  unsavedInput,
} from './mapPostForm';

const EVERY_AUDIENCE = [100, 101, 102, 103, 104, 105, 129];
const picture = { uri: 'file:///a.jpg', name: 'a.jpg' };
const file_data = { id: 'f1', url: 'a.jpg', origin_name: 'a.jpg', ratio: 133, latitude: 37.5, longitude: 127 };
const post = { id: 'p1', content: 'Lake', files: [{ id: 'i1', file_data }], privacy_settings: [105, 101] };

test.each([
  ['everybody', AUDIENCE_CHOICES, EVERY_AUDIENCE],
  ['nobody ticked, which the form shows as "All"', [], EVERY_AUDIENCE],
  ['friends, and always the writer', [105], [105, 101]],
])('a new post goes to %s', (_, privacy_settings, sent) => {
  const draft = { ...draftOf(undefined), privacy_settings };
  expect(getAudience(draft)).toEqual(sent);
  expect(isForEverybody(draft)).toBe(sent.length === 7);
});

test('a new post carries the tag and the business that it is for', () => {
  const draft = { ...draftOf(undefined, [picture]), content: 'Chair', enable_type_tag: true };
  expect(newPostRequest(draft, { stickers: ['SELL_OLD_STUFF'] }, 'b1')).toEqual({
    imagesSelected: [picture],
    content: 'Chair',
    enable_type_tag: true,
    privacy_settings: EVERY_AUDIENCE,
    stickers: ['SELL_OLD_STUFF'],
    business_id: 'b1',
  });
});

const before = draftOf(post);
test.each([
  ['nothing', {}, undefined],
  ['an emptied description', { content: '' }, { content: '' }],
  ['the audience', { privacy_settings: [102] }, { privacy_settings: [102, 101] }],
  [
    'every audience unticked, which the form shows as "All"',
    { privacy_settings: [] },
    { privacy_settings: EVERY_AUDIENCE },
  ],
  [
    'a further picture: the list goes whole',
    { imagesSelected: [...before.imagesSelected!, picture] },
    {
      imagesSelected: [expect.objectContaining({ uri: 'a.jpg', id: 'f1', ratio: 133 }), picture],
      picturesBefore: ['a.jpg'],
    },
  ],
])('an edit sends only what has changed: %s', (_, change, sent) => {
  expect(changeRequest(before, { ...before, ...change }, 'p1')).toEqual(sent && { ...sent, post_id: 'p1' });
});

test.each([
  ['an untouched new form', undefined, {}, false],
  ['a photo', undefined, { imagesSelected: [picture] }, true],
  ['the same audience in another order', undefined, { privacy_settings: [...AUDIENCE_CHOICES].reverse() }, false],
  ['an untouched edit', post, {}, false],
  ['an edit', post, { content: 'Sea' }, true],
])('leaving asks first only if something would be lost: %s', (_, edited, change, asks) => {
  const start = draftOf(edited);
  expect(!!unsavedInput(start, { ...start, ...change }, !edited)).toBe(asks);
});
