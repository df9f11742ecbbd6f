import { expect, test } from 'vitest';
import { comparableContent, isSameContent } from './sameContent';

const isSame = (posted: object, stored: object) =>
  isSameContent(comparableContent({ ...posted }), comparableContent({ ...stored }));

test.each([
  [
    'a preview and translations added',
    { message: 'Hi' },
    { message: 'Hi', webContent: { url: 'a' }, vi: 'Chào' },
    true,
  ],
  ['a quoted number made a text', { message: 'Hi', quoteId: 7 }, { message: 'Hi', quoteId: '7' }, true],
  ['file details changed', { files: [{ url: 'a.png', ratio: 1 }] }, { files: [{ url: 'a.png', ratio: 2 }] }, true],
  ['fields added and nulls dropped', { data: { id: 1, note: null } }, { data: { owner: 'Ann', id: '1' } }, true],
  ['0 and false dropped', { data: { id: 1, floor: 0, is_default: false } }, { data: { id: 1 } }, true],
  ['texts trimmed', { message: ' Hi', contact: { name: 'Bo ' } }, { message: 'Hi', contact: { name: 'Bo' } }, true],
  [
    'a friend’s number hidden',
    { contact: { id: 'Bo', user: { id: 'Bo', name: 'Bo', phone: '+49123' } } },
    { contact: { id: 'Bo', user: { id: 'Bo', name: 'Bobby' } } },
    true,
  ],
  ['another friend', { contact: { user: { id: 'Bo', name: 'Bo' } } }, { contact: { user: { id: 'Cho' } } }, false],
  ['another floor', { data: { floor: 0 } }, { data: { floor: 2 } }, false],
  ['another text', { message: 'Hi' }, { message: 'Hi!' }, false],
  ['the same text as a reply', { message: 'Hi' }, { message: 'Hi', quoteId: 7 }, false],
  ['one more file', { files: [{ url: 'a.png' }] }, { files: [{ url: 'a.png' }, { url: 'b.png' }] }, false],
  ['another place', { location: { latitude: 1 } }, { location: { latitude: 2 } }, false],
  ['no contact', { contact: { name: 'Bo' } }, {}, false],
])('a copy with %s', (_, posted, stored, expected) => {
  expect(isSame(posted, stored)).toBe(expected);
});
