import { afterAll, beforeAll, expect, test } from 'vitest';
import type { MapImage, StickerTab } from '@/core/network/answers/map';
import type { NearbyBusiness } from '@/core/network/answers/nearby';
import { startServer, type RunningServer } from '../start';
import { Device } from './device';

let server: RunningServer;
beforeAll(async () => {
  server = await startServer({ port: 0, quiet: true });
});
afterAll(() => server.close());

const yeonnam = { latitude: 37.56, longitude: 126.92, user_latitude: 37.56, user_longitude: 126.92 };

test('shops come nearest first, within the distance and of the chosen categories', async () => {
  const guest = new Device(server);
  const names = async (more: object) =>
    (await guest.call<NearbyBusiness[]>('social/map/search/near-by-business', { ...yeonnam, ...more })).map(
      ({ name }) => name,
    );
  expect(await names({ distance: 2 })).toEqual(['카페 온다']);
  const inSeoul = await names({ distance: 30 });
  expect(inSeoul[0]).toBe('카페 온다');
  expect(inSeoul).toContain('도산 꽃집');
  expect(await names({ distance: 30, business_areas: ['002', '005'] })).toEqual(['압구정 손칼국수', '봄 헤어']);
});

test('the pages of a shop’s pictures leave none out and repeat none', async () => {
  const guest = new Device(server);
  const medias = (page_number: number) =>
    guest.call<{ medias: MapImage[]; total: number }>('social/map/business/medias', {
      business_id: 'shop-onda',
      page_number,
      page_count: 20,
    });
  const [first, second] = [await medias(1), await medias(2)];
  const ids = [...first.medias, ...second.medias].map(({ id }) => id);
  expect(first.medias).toHaveLength(20);
  expect(new Set(ids).size).toBe(first.total);
  expect(ids).toHaveLength(first.total);
});

test('both lists of tags describe the same tabs, so that either can be merged over the other', async () => {
  const emma = await new Device(server).signInAs('emma');
  const forFilter = await emma.call<StickerTab[]>('social/sticker/filter-sticker/list');
  const { items } = await emma.call<{ items: StickerTab[] }>('social/sticker/user-sticker/list');
  const common = ({ sticker_type, categories }: StickerTab) => ({ sticker_type, categories });
  expect(items.map(common)).toEqual(forFilter.map(common));
  expect(forFilter[0]?.categories?.[0]).toMatchObject({ id: expect.any(String), key: 'FURNITURE', name: 'Furniture' });
});
