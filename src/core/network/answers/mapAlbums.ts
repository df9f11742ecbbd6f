import { code, id, label, list, listOrNone, number, openRecord, record, text, time, type Decoded } from '../shapes';
import { MapImage } from './map';
import { UserRecord } from './profiles';

/** The person's pictures of one place. The server makes the albums and names them. */
export const MapAlbum = record({}, { name: label, images: list(MapImage), uri: text });
export type MapAlbum = Decoded<typeof MapAlbum>;

export const MapAlbumsAnswer = record({ albums: listOrNone(MapAlbum) });
export type MapAlbumsAnswer = Decoded<typeof MapAlbumsAnswer>;

export const MapMediaInfo = record({
  media: openRecord({}, { url: text, created_at: time, captured_by: UserRecord, modified_by: UserRecord }),
});
export type MapMediaInfo = Decoded<typeof MapMediaInfo>;

/** `ratio` is the width divided by the height, times 100. */
export const MapEventDetail = record({
  map_event: openRecord({ id }, { media: openRecord({}, { url: text, ratio: number }) }),
});
export type MapEventDetail = Decoded<typeof MapEventDetail>;

// --- Suggestions of the search on the map ---

export const SuggestedBusiness = openRecord(
  { id },
  {
    name: label,
    avatar: text,
    address: openRecord({}, { full_address: text, latitude: number, longitude: number }),
  },
);
export type SuggestedBusiness = Decoded<typeof SuggestedBusiness>;

export const SuggestedPlace = record({}, { place_id: code, description: text });
export type SuggestedPlace = Decoded<typeof SuggestedPlace>;

export const SuggestedCard = openRecord(
  { id, business_card_id: id },
  {
    latitude: number,
    longitude: number,
    business_card: openRecord(
      {},
      {
        avatar: text,
        company_name: label,
        company_industry: code,
        company_introduction: text,
        user_id: code,
        support_link: text,
        card_id: code,
      },
    ),
  },
);
export type SuggestedCard = Decoded<typeof SuggestedCard>;

export const NearbySuggestionsAnswer = record({
  businesses: listOrNone(SuggestedBusiness),
  address_suggestions: listOrNone(SuggestedPlace),
  address_cards: listOrNone(SuggestedCard),
});
export type NearbySuggestionsAnswer = Decoded<typeof NearbySuggestionsAnswer>;
