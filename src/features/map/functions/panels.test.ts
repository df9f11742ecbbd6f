/*
 * Checks what the panels show: the order and number of a cluster's tiles, a shop's pictures after
 * a post has changed, and the picture and kind of a single tile. All of it is plain data in and
 * out, with tiles compared by their ids joined into one string.
 */
import { expect, test } from 'vitest';
import { MapPostSortType } from '../constants/posts';
import { clusterTiles } from './clusterRows';
import { kindOfItem, urlOfItem } from './gridItem';
import { withPostFiles } from './withPostFiles';

/**
 * The day goes behind a fixed 0, so it must be a single digit to give a valid date.
 */
const picture = (id: string, day: number, total_likes?: number) => ({
  id,
  post_id: id,
  created_at: `2026-03-0${day}T00:00:00Z`,
  total_likes,
});
/**
 * The entry in `posList` is the column of the shop: 0 puts it at the start of the first row in
 * either order.
 */
const cluster = {
  radomPosList: [{ id: 'shop' }],
  sortList: [picture('old', 1, 5), picture('unliked', 2), picture('new', 3, 1)],
  otherList: [{ id: 'chat' }],
  posList: [0],
};
const idsOf = (tiles: readonly { id: string }[]) => tiles.map(({ id }) => id).join(' ');

test('a cluster is sorted by time or by likes, and the shop keeps its column', () => {
  const [latest, liked] = [MapPostSortType.CREATED_AT, MapPostSortType.LIKE].map(sort =>
    idsOf(clusterTiles(cluster, sort, false).tiles),
  );
  // By time the days run 3, 2, 1. By likes it is 5, then 1, and the picture without a count comes
  // last.
  expect(latest).toBe('shop new unliked old chat');
  expect(liked).toBe('shop old new unliked chat');
});

// Two rows of three columns hold six tiles, so a seventh is only counted as remaining until the
// whole cluster is asked for.
test.each([
  ['six are all shown', 6, false, 6, 0],
  ['of seven, one waits', 7, false, 6, 1],
  ['then all are shown', 7, true, 7, 0],
])('the first two rows of a cluster: %s', (_, count, isWhole, shown, remaining) => {
  const sortList = Array.from({ length: count }, (_, i) => picture(String(i), 1));
  const found = clusterTiles({ ...cluster, radomPosList: [], otherList: [], sortList }, 'created_at', isWhole);
  expect([found.total, found.tiles.length, found.remaining]).toEqual([count, shown, remaining]);
});

// In the exchange, c is unknown and goes to the front, a is among the files and stays, and b
// belongs to the post but not to its files, so it drops out. Files left undefined count as none,
// which removes every picture of the post.
test.each([
  ['a new post comes first', 'new', ['c', 'd'], 'c d a b other'],
  ['a picture was taken out', 'post', ['b'], 'b other'],
  ['one was exchanged', 'post', ['c', 'a'], 'c a other'],
  ['the post was deleted', 'post', undefined, 'other'],
])('the pictures of a shop when %s', (_, postId, files, left) => {
  const images = [
    { id: 'a', post_id: 'post' },
    { id: 'b', post_id: 'post' },
    { id: 'other', post_id: 'other' },
  ];
  expect(
    idsOf(
      withPostFiles(
        images,
        postId,
        files?.map(id => ({ id })),
      ),
    ),
  ).toBe(left);
});

test.each([
  ['its newest picture', { post_media: { file_data: { url: 'a' } }, avatar: 'b' }, 'a'],
  ['its avatar', { avatar: 'b', address: {} }, 'b'],
  ['the file itself', { file_data: { url: 'c' } }, 'c'],
  ['nothing', { id: 'x' }, undefined],
])('a tile shows %s', (_, item, url) => {
  expect(urlOfItem(item)).toBe(url);
});

// The kind is told from the fields alone. The chat has an address key that holds null, so the
// key's mere presence must not make it a business.
test.each([
  [
    'a shop',
    { id: '1', name: 'Bakery', address: { name: 'Brunswick' }, post_media: { file_data: { url: 'a' } } },
    'business',
  ],
  ['an open chat', { id: '1', name: 'Walkers', info: {}, address: null }, 'community'],
  ['a picture', { id: '1', file_data: { url: 'a' } }, 'media'],
])('a tile opens %s', (_, item, kind) => {
  expect(kindOfItem(item)).toBe(kind);
});
