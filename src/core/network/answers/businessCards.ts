import {
  code,
  flag,
  id,
  label,
  list,
  listOrNone,
  number,
  openRecord,
  record,
  text,
  time,
  undecoded,
  type Decoded,
} from '../shapes';
import { deviceFields, fileFields, remoteAddress } from './files';

/** `name` is the place on the map, `detail_address` what the owner calls it. */
const CardAddress = openRecord({}, { name: label, detail_address: label, latitude: number, longitude: number });
export type CardAddress = Decoded<typeof CardAddress>;

const CardPicture = openRecord(
  { url: remoteAddress },
  { ...fileFields, ...deviceFields, width: number, height: number },
);
export type CardPicture = Decoded<typeof CardPicture>;

/** All but the id. The map has it under another name. */
export const cardFields = {
  /** Who made it. */
  user_id: id,
  company_name: label,
  company_introduction: text,
  /** A `CompanyIndustry`. */
  company_industry: code,
  avatar: remoteAddress,
  is_public_on_map: flag,
  is_public_on_profile: flag,
  /** Texts, or records with the `number`. */
  phone_numbers: list(undecoded),
  email: label,
  store_link: label,
  contact_person_name: label,
  contact_person_position: label,
  addresses: list(CardAddress),
  card_images: list(CardPicture),
  product_images: list(CardPicture),
  /** A `CardLimitType`. */
  card_limit_type: code,
  is_expired: flag,
  expired_at: time,
  /** Opens the chat in which the business answers its customers. */
  support_link: text,
};

export const BusinessCard = record({ id }, cardFields);
export type BusinessCard = Decoded<typeof BusinessCard>;

export const BusinessCardListAnswer = record({ items: listOrNone(BusinessCard) });
export type BusinessCardListAnswer = Decoded<typeof BusinessCardListAnswer>;
