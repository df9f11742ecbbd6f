import { expect, test } from 'vitest';
import { headingIndexOf, inDaySections } from './daySections';
import { mediaToSave } from './mediaToSave';

const image = (url: string, origin_name?: string, size?: number, owner = 'emma') => ({ url, origin_name, size, owner });

test.each([
  ['different ones of the same name', [image('1.jpg', 'a.jpg'), image('2.jpg', 'a.jpg')], [], [], '1.jpg 2.jpg'],
  ['all that have no name', [image('1.jpg'), image('2.jpg'), image('1.jpg')], [undefined, ''], [], '1.jpg 2.jpg'],
  [
    'none that the gallery has',
    [image('1.jpg', 'a.jpg'), image('x/2.jpg'), image('3.jpg')],
    ['a.jpg', '2.jpg'],
    [],
    '3.jpg',
  ],
  [
    'somebody else’s that is called like one’s own',
    [image('1.jpg', 'a.jpg', 9), image('2.jpg', 'a.jpg', 9, 'daniel'), image('3.jpg', 'a.jpg', 7, 'daniel')],
    ['a.jpg'],
    [],
    '2.jpg',
  ],
  ['none that were just saved', [image('1.jpg'), image('2.jpg')], [], ['https://media.example/photo/1.jpg'], '2.jpg'],
])('of an album are saved: %s', (_, images, onDevice, saved, urls) => {
  const files = onDevice.map(name => ({ name, size: 7 }));
  expect(mediaToSave(images, files, saved, 'emma').map(({ url }) => url)).toEqual(urls.split(' '));
});

test('an item joins the section of its day, wherever it stands in the list', () => {
  const items = [5, 5, 5, 3, 5].map((day, id) => ({ id, sentAt: new Date(2024, 2, day, 12) }));
  const rows = inDaySections(items, 3);
  expect(rows.map(row => (row.items ? row.items.map(({ id }) => id).join('') : row.day))).toEqual([
    '03/05/2024',
    '012',
    '4',
    '03/03/2024',
    '3',
  ]);
  expect([4, 3, 9].map(wanted => headingIndexOf(rows, ({ id }) => id === wanted))).toEqual([0, 3, -1]);
});
