import type { MapImage } from '@/core/network/answers/map';
import type { BusinessCategoriesAnswer, BusinessMediasAnswer, NearbyBusiness } from '@/core/network/answers/nearby';
import { includeText } from '@/core/utils/text';
import { forVisitors, type Call, type Routes } from '../../kernel/calls';
import { fromJson } from '../../kernel/database';
import { optionalNumber, optionalText, page, place, text, type Body } from '../../kernel/reading';
import { badRequest } from '../../kernel/refusal';
import { say, type TextKey } from '../../kernel/texts';
import { distanceKm } from '../distance';
import { picturesOfPosts } from '../mapImages';
import { wantedAreas, type ShopRow } from './store';

const categories: readonly (readonly [type: string, sign: string, name: TextKey])[] = [
  ['001', 'shop-cafe.svg', 'shops_cafe'],
  ['002', 'shop-noodles.svg', 'shops_restaurant'],
  ['003', 'film.svg', 'shops_entertainment'],
  ['004', 'shop-bed.svg', 'shops_hotel'],
  ['005', 'shop-scissors.svg', 'shops_beauty'],
  ['006', 'shop-house.svg', 'shops_estate_agent'],
  ['007', 'shop-books.svg', 'shops_retail'],
  ['008', 'market.svg', 'shops_wholesale'],
  ['009', 'shop-building.svg', 'shops_company'],
  ['010', 'shop-cross.svg', 'shops_health'],
  ['999', 'shop-flowers.svg', 'kind_other'],
];

const categoryList = ({ language }: Call): BusinessCategoriesAnswer => ({
  business_areas: categories.map(([type, avatar_active, name]) => ({
    type,
    name: say(name, language),
    avatar_active,
  })),
});

/** The pictures of the posts that were made at a shop, newest first. */
function picturesOf(call: Call, shopId: string): MapImage[] {
  const posts = call.db.all<{ id: string }>(
    "SELECT id FROM map_posts WHERE extra ->> '$.business_id' = ? ORDER BY created_at DESC",
    shopId,
  );
  return picturesOfPosts(
    call,
    posts.map(({ id }) => id),
  );
}

/** Its newest picture is its face in a list. */
const shopRecord = (call: Call, { id, name, avatar, areas, address, stars }: ShopRow): NearbyBusiness => ({
  id,
  name,
  avatar,
  post_media: picturesOf(call, id)[0],
  address: fromJson(address, {}),
  business_areas: fromJson<string[]>(areas, []),
  reviews: { avg_star: stars },
});

/** Nearest first. */
function near(body: Body, call: Call): NearbyBusiness[] {
  const centre = place(body.latitude, body.longitude);
  if (!centre) throw badRequest();
  const within = optionalNumber(body.distance) ?? 10;
  const wanted = wantedAreas(body);
  const words = optionalText(body.keyword);
  return call.db
    .all<ShopRow & { latitude: number; longitude: number }>(
      "SELECT * FROM shops WHERE state = 'validated' AND latitude IS NOT NULL",
    )
    .filter(({ areas }) => !wanted.length || fromJson<string[]>(areas, []).some(area => wanted.includes(area)))
    .filter(({ name }) => includeText(name, words))
    .map(row => ({ row, away: distanceKm(centre, row) }))
    .filter(({ away }) => away <= within)
    .toSorted((one, other) => one.away - other.away)
    .map(({ row }) => shopRecord(call, row));
}

/** The app's first page has 9 pictures, and all others 20. */
const FIRST_PAGE_COUNT = 9;

/** Whatever the first page's size was, the second begins where it has ended, or earlier: none may be left out. */
function medias(body: Body, call: Call): BusinessMediasAnswer {
  const pictures = picturesOf(call, text(body.business_id));
  const { limit, offset } = page(body);
  const start = offset && offset - limit + Math.min(limit, FIRST_PAGE_COUNT);
  return { medias: pictures.slice(start, start + limit), total: pictures.length };
}

export const mapRoutes: Routes = {
  'map/business/business-areas': forVisitors((_, call) => categoryList(call)),
  'map/business/medias': forVisitors(medias),
  'map/search/near-by-business': forVisitors(near),
};
