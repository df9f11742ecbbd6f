import {
  code,
  id,
  label,
  list,
  listOrMessage,
  listOrNone,
  notEmpty,
  number,
  openRecord,
  orElse,
  record,
  text,
  type Decoded,
} from '../shapes';
import { cardFields } from './businessCards';
import { MapImage } from './map';

/** What stands on the map beside posts. A place without a position gets no marker. */
const BusinessAddress = openRecord(
  {},
  {
    latitude: number,
    longitude: number,
    name: text,
    short_address: text,
    full_address: text,
    detail_address: text,
  },
);

const BusinessMedia = openRecord({}, { id, file_data: openRecord({}, { url: text }) });

export const NearbyBusiness = openRecord(
  { id },
  {
    name: label,
    avatar: text,
    address: BusinessAddress,
    medias: list(BusinessMedia),
    post_media: BusinessMedia,
    /** Codes of business categories. */
    business_areas: list(code),
    reviews: openRecord({}, { avg_star: number }),
  },
);
export type NearbyBusiness = Decoded<typeof NearbyBusiness>;

export const NearbyBusinessesAnswer = listOrMessage(NearbyBusiness);

/** The pictures of the posts that were made at a business. */
export const BusinessMediasAnswer = record({ medias: listOrNone(MapImage), total: orElse(number, 0) });
export type BusinessMediasAnswer = Decoded<typeof BusinessMediasAnswer>;

/** `like` is there when the picture is now liked. */
export const ImageLikeAnswer = record({}, { image: openRecord({}, { total_likes: number }), like: notEmpty });

export const BusinessCategory = record({ type: code }, { name: label, avatar_active: text });
export type BusinessCategory = Decoded<typeof BusinessCategory>;

export const BusinessCategoriesAnswer = record({ business_areas: listOrNone(BusinessCategory) });
export type BusinessCategoriesAnswer = Decoded<typeof BusinessCategoriesAnswer>;

export const PersonOnMap = openRecord(
  { id },
  {
    distance: number,
    location: openRecord({}, { latitude: number, longitude: number }),
    user: openRecord({}, { id, name: label, avatar: text }),
  },
);
export type PersonOnMap = Decoded<typeof PersonOnMap>;

/** One address of a business card. */
export const CardOnMap = openRecord(
  { id, business_card_id: id },
  {
    address: BusinessAddress,
    business_card: openRecord({}, { ...cardFields, card_id: code }),
  },
);
export type CardOnMap = Decoded<typeof CardOnMap>;

export const CardsOnMapAnswer = record({ address_cards: listOrNone(CardOnMap) });
export type CardsOnMapAnswer = Decoded<typeof CardsOnMapAnswer>;
