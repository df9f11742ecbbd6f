/*
 * Checks where pictures turn up on the map and in a person's albums, and who gets to see them. One
 * server without demo data serves both tests, and each brings its own newcomers, so that exact
 * lists can be expected. A picture counts at its own coordinates, or else at the address of its
 * offer, and what others see follows the present settings of its post.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startServer, type RunningServer } from '../start';
import { Crew } from './device';

let server: RunningServer;
let crew: Crew;
beforeAll(async () => {
  server = await startServer({ quiet: true, seed: false });
  crew = new Crew(server);
});
afterAll(async () => {
  crew.close();
  await server.close();
});

const MINE = 101;
const daNang = { latitude: 16.06, longitude: 108.24 };
const seoul = { latitude: 37.56, longitude: 126.97 };

test('an offer is on the map at its address, unless its picture was taken somewhere', async () => {
  const [seller, buyer] = [await crew.newcomer('Cy', '+821055550013'), await crew.newcomer('Di', '+821055550014')];
  // The sofa has no coordinates and so takes those of the offer's address. The lamp brings its own
  // and must not show up in Seoul.
  const images = [{ url: 'sofa.svg' }, { url: 'lamp.svg', ...daNang }];
  const offer = { images, enable_type_tag: true, address: { name: 'Mapo-gu', ...seoul } };
  const { post } = await seller.call('social/map/post/create-v2', offer);
  const near = async (place: object) =>
    (await buyer.call('social/map/image/get-near', { ...place, radius: 1 })).images.map(
      (image: any) => image.file_data,
    );
  expect(await near(seoul)).toMatchObject([{ url: 'sofa.svg', ...seoul }]);
  expect(await near(daNang)).toMatchObject([{ url: 'lamp.svg' }]);
  // Without the tag the post no longer lends its address to the sofa, which then has no place at
  // all.
  await seller.call('social/map/post/update', { post_id: post.id, enable_type_tag: false });
  expect(await near(seoul)).toEqual([]);
});

test('a person’s pictures by place and by day, and those that they like as long as they may see them', async () => {
  const [ada, bo] = [await crew.newcomer('Ada', '+821055550011'), await crew.newcomer('Bo', '+821055550012')];
  // The default of 100 lets Bo see the pictures, as his like further down requires.
  const post = async (images: object[], privacy_settings = [100]) =>
    (await ada.call('social/map/post/create-v2', { images, privacy_settings })).post;
  const beach = await post([{ url: 'beach.svg', ...daNang }, { url: 'soup.svg' }]);
  await post([
    { url: 'latte.svg', ...seoul },
    { url: 'crab.svg', ...daNang },
  ]);

  const urls = (images: any[]) => images.map(image => image.file_data.url);
  const { albums } = await ada.call('social/map/get-album-by-user');
  // The newest come first. Crab and beach share an album although they are from two posts, as they
  // have the same place, and soup is in none because it has no place.
  expect(albums.map(({ images }: any) => urls(images))).toEqual([['latte.svg'], ['crab.svg', 'beach.svg']]);
  expect(albums[0]).toMatchObject({ name: 'Seoul', images: [{ creator: { name: 'Ada' } }] });
  // Ungrouped, the list has soup too: the newer post comes first, and within a post the pictures
  // keep their order.
  const { images } = await ada.call('social/map/image/get-by-user', { not_collect_by_address: true });
  expect(urls(images)).toEqual(['latte.svg', 'crab.svg', 'beach.svg', 'soup.svg']);

  await bo.call('social/map/image/like', { image_id: beach.files[0].id });
  const liked = async () => (await bo.call('social/map/image/get-liked-by-user')).images;
  expect(await liked()).toMatchObject([{ id: beach.files[0].id, is_like: true, creator: { name: 'Ada' } }]);
  const info = { file_id: beach.files[0].id };
  expect((await bo.call('social/map/media/info', info)).media).toMatchObject({ captured_by: { name: 'Ada' } });

  // Bo doesn't take back his like. The narrower setting alone empties his list, and the picture is
  // then answered as not found instead of forbidden.
  await ada.call('social/map/post/update', { post_id: beach.id, privacy_settings: [MINE] });
  expect(await liked()).toEqual([]);
  await expect(bo.call('social/map/media/info', info)).rejects.toMatchObject({ code: 404 });
});
