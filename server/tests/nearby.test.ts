/*
 * Checks what the map shows around a point in the demo data: shops, their pictures, the tags to
 * filter by and business cards. The tests only read, so they can share one server in any order.
 * Several use a device that hasn't signed in, since guests may look at the map as well.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { MapImage, StickerTab } from '@/core/network/answers/map';
import type { CardsOnMapAnswer, NearbyBusiness } from '@/core/network/answers/nearby';
import { startServer, type RunningServer } from '../start';
import { Device } from './device';

let server: RunningServer;
beforeAll(async () => {
  server = await startServer({ port: 0, quiet: true });
});
afterAll(() => server.close());

/**
 * The centre of the map and the user stand at the same point, so it makes no difference here from
 * which of them a distance is measured.
 */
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
  // The categories only filter, and the order by distance stays.
  expect(await names({ distance: 30, business_areas: ['002', '005'] })).toEqual(['압구정 손칼국수', '봄 헤어']);
});

// The page size may change from one page to the next. With 9 and then 20, an offset of
// (page_number - 1) * page_count would start the second page at 20 and leave out the pictures 10
// to 20.
test.each([[[9, 20]], [[20, 20]], [[5, 5, 5, 5, 5]]])('pages of %j leave out no picture of a shop', async counts => {
  const guest = new Device(server);
  const ask = (page_count: number, i: number) =>
    guest.call<{ medias: MapImage[]; total: number }>('social/map/business/medias', {
      business_id: 'shop-onda',
      page_number: i + 1,
      page_count,
    });
  const pages = await Promise.all(counts.map(ask));
  // Only the last page may be shorter than asked for.
  expect(pages.map(({ medias }) => medias.length).slice(0, -1)).toEqual(counts.slice(0, -1));
  // Counts distinct ids: pages may overlap, but together they have to reach the total.
  expect(new Set(pages.flatMap(({ medias }) => medias.map(({ id }) => id))).size).toBe(pages[0]!.total);
});

test('both lists of tags describe the same tabs, so that either can be merged over the other', async () => {
  const emma = await new Device(server).signInAs('emma');
  const forFilter = await emma.call<StickerTab[]>('social/sticker/filter-sticker/list');
  const { items } = await emma.call<{ items: StickerTab[] }>('social/sticker/user-sticker/list');
  const common = ({ sticker_type, categories }: StickerTab) => ({ sticker_type, categories });
  // Compares the order of the tabs as well, not just their content.
  expect(items.map(common)).toEqual(forFilter.map(common));
  expect(forFilter[0]?.categories?.[0]).toMatchObject({ id: expect.any(String), key: 'FURNITURE', name: 'Furniture' });
});

test('the phone number and the e-mail address on a business card are for its owner alone', async () => {
  const seenBy = async (device: Device) => {
    const { address_cards } = await device.call<CardsOnMapAnswer>('social/account/business-card/by-location', {
      ...yeonnam,
      radius: 2,
    });
    const card = address_cards.find(({ business_card_id }) => business_card_id === 'card-onda')?.business_card;
    // The company's name is returned too, because a card that wasn't found would also give an
    // empty list of known fields.
    return { company: card?.company_name, knows: ['phone_numbers', 'email'].filter(field => card && field in card) };
  };
  const [minji, emma] = [await new Device(server).signInAs('minji'), await new Device(server).signInAs('emma')];
  expect(await seenBy(minji)).toEqual({ company: '카페 온다', knows: ['phone_numbers', 'email'] });
  // Somebody else who is signed in and a guest get the same card without these fields.
  for (const other of [emma, new Device(server)])
    expect(await seenBy(other)).toEqual({ company: '카페 온다', knows: [] });
});
