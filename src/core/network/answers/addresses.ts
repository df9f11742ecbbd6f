import { flag, idAsSent, label, listOrMessage, listOrNone, number, record, text, type Decoded } from '../shapes';

/** What the courier is asked to do. */
export const ShippingNote = record(
  {},
  {
    /** A `DeliverType`. */
    deliverType: text,
    note: text,
    needPassCode: flag,
    /** Opens the building's door. It must reach nobody but the server. */
    passCode: text,
  },
);
export type ShippingNote = Decoded<typeof ShippingNote>;

/** A place on the map, with the server's ids of its regions. */
export const placeFields = {
  name: text,
  detail_address: text,
  country: idAsSent,
  province: idAsSent,
  district: idAsSent,
  ward: idAsSent,
  latitude: number,
  longitude: number,
};

/** A place as the server's search and its reverse geocoding describe it. */
export const PlaceDetail = record(
  {},
  {
    name: text,
    latitude: number,
    longitude: number,
    country_id: idAsSent,
    province_id: idAsSent,
    district_id: idAsSent,
    ward_id: idAsSent,
  },
);
export type PlaceDetail = Decoded<typeof PlaceDetail>;

const PlaceSuggestion = record({}, { place_id: text, description: text });
export type PlaceSuggestion = Decoded<typeof PlaceSuggestion>;

export const PlaceSuggestionsAnswer = listOrMessage(PlaceSuggestion);

export const UserAddress = record(
  { id: idAsSent },
  {
    ...placeFields,
    full_name: label,
    /** "+", calling code and national number. */
    phone_number: text,
    /** One line, put together by the server. */
    display_address: text,
    is_default: flag,
    note: ShippingNote,
  },
);
export type UserAddress = Decoded<typeof UserAddress>;

export const AddressListAnswer = record({ addresses: listOrNone(UserAddress) });
export type AddressListAnswer = Decoded<typeof AddressListAnswer>;

export const AddressAnswer = record({ address: UserAddress });
export type AddressAnswer = Decoded<typeof AddressAnswer>;
