import { getCurrentCountry } from '@/core/i18n/currentCountry';
import i18n from '@/core/i18n/i18n';
import type { BusinessCard, CardAddress } from '@/core/network/answers/businessCards';
import type { BusinessCardFields } from '@/core/network/services/businessCard';
import { isOnMap } from '@/core/platform/map/geometry';
import type { Rules } from '@/core/ui/forms/useCheckedForm';
import { isLocalUrl } from '@/core/utils/files/mediaUrls';
import { yupRequired } from '@/core/utils/formRules';
import { convertFileModelToFileSelected } from '@/core/utils/objects';
import { getCorrectPhone, isValidPhone, parsePhoneFromString } from '@/core/utils/phone';
import { isDeepEqual, isEmpty } from '@/core/utils/values';
import { FileDataModel } from '@/features/chat/functions/messageModel';
import type { FileList, FileSelectedModel } from '@/features/media/functions/selectedFile';
import type { PickedLocation } from '@/features/places/functions/pickedLocation';
import { phonesOf } from './cardTexts';

export const MOST_PHONES = 3;
export const MOST_ADDRESSES = 3;
export const MOST_CARD_IMAGES = 2;
export const MOST_PRODUCT_IMAGES = 10;

/** The two halves are one value, so that a merge never puts one country's code before another's number. */
export interface PhoneRow {
  number: { phoneCode: string; phone: string };
}

export interface AddressRow {
  /** What the owner calls it. */
  detail_address: string;
  /** Null until it is chosen on the map. */
  place: PickedLocation | null;
}

/** The form's fields have the names of the card's, so that a changed one is known by its name. */
export interface CardForm {
  /** None or one. */
  avatar: FileList;
  is_public_on_map: boolean;
  is_public_on_profile: boolean;
  company_name: string;
  company_industry: string;
  company_introduction: string;
  contact_person_name: string;
  contact_person_position: string;
  email: string;
  store_link: string;
  phone_numbers: PhoneRow[];
  addresses: AddressRow[];
  card_images: FileList;
  product_images: FileList;
}

/** What is sent, and shown before that. A picked avatar becomes its `avatar` once it is uploaded. */
export type CardDraft = BusinessCardFields & { avatarLocal?: FileSelectedModel };

/** With the country that its field would choose by itself, which is no change of the owner's. */
export const newPhone = (phone = ''): PhoneRow => ({
  number: { phoneCode: getCurrentCountry()?.dial_code ?? '', phone },
});
export const emptyAddress = (): AddressRow => ({ detail_address: '', place: null });

const phoneRow = (stored: string): PhoneRow => {
  const { phoneCode, phone } = parsePhoneFromString(stored);
  return phoneCode ? { number: { phoneCode, phone } } : newPhone(stored);
};

/** At least one row, for the first number to be typed into. */
export const phoneRows = (stored: readonly string[]) => (stored.length > 0 ? stored.map(phoneRow) : [newPhone()]);

const addressRow = ({ detail_address, ...place }: CardAddress): AddressRow => ({
  detail_address: detail_address ?? '',
  place: isOnMap(place) ? (place as PickedLocation) : null,
});

const pictures = (files: BusinessCard['card_images']) => convertFileModelToFileSelected(files) as FileList;

const newCard: Omit<BusinessCard, 'id'> = { is_public_on_map: true, is_public_on_profile: true };

/** The form as it starts: with the card to edit, or empty. */
export const cardForm = (card = newCard): CardForm => ({
  avatar: card.avatar ? [{ uri: card.avatar }] : [],
  is_public_on_map: !!card.is_public_on_map,
  is_public_on_profile: !!card.is_public_on_profile,
  company_name: card.company_name ?? '',
  company_industry: card.company_industry ?? '',
  company_introduction: card.company_introduction ?? '',
  contact_person_name: card.contact_person_name ?? '',
  contact_person_position: card.contact_person_position ?? '',
  email: card.email ?? '',
  store_link: card.store_link ?? '',
  phone_numbers: phoneRows(phonesOf(card)),
  addresses: card.addresses?.length ? card.addresses.map(addressRow) : [emptyAddress()],
  card_images: pictures(card.card_images),
  product_images: pictures(card.product_images),
});

const isPhoneGood = ({ number: { phoneCode, phone } }: PhoneRow) => !phone.trim() || isValidPhone(phoneCode, phone);

/** The form offers no more, but another device may have added some as well. */
const atMost = (most: number) => (list: readonly unknown[]) =>
  list.length <= most || i18n.t('error_image_choose_max_count').format(most);

/** A further address without a place isn't saved, so it needs none. */
export const cardRules: Rules<CardForm> = {
  company_name: yupRequired('invalid_business_card_create_name'),
  phone_numbers: atMost(MOST_PHONES),
  'phone_numbers.*': row => isPhoneGood(row) || i18n.t('invalid_phone_number_format'),
  addresses: rows => (rows[0]?.place ? atMost(MOST_ADDRESSES)(rows) : i18n.t('invalid_business_card_create_address')),
  card_images: atMost(MOST_CARD_IMAGES),
  product_images: atMost(MOST_PRODUCT_IMAGES),
};

/** Every field of the card: an empty one as an empty text or list. */
export function cardDraft({ avatar: [avatar], phone_numbers, addresses, ...form }: CardForm): CardDraft {
  const isPicked = isLocalUrl(avatar?.cropUri || avatar?.uri);
  return {
    ...form,
    avatar: isPicked ? '' : (avatar?.uri ?? ''),
    avatarLocal: isPicked ? avatar : undefined,
    company_name: form.company_name.trim(),
    company_introduction: form.company_introduction.trim(),
    phone_numbers: phone_numbers.flatMap(({ number }) => getCorrectPhone(number.phoneCode, number.phone) || []),
    addresses: addresses.flatMap(({ detail_address, place }) => (place ? { ...place, detail_address } : [])),
    card_images: form.card_images.map(FileDataModel.generateFileDataFromSelectedFile),
    product_images: form.product_images.map(FileDataModel.generateFileDataFromSelectedFile),
  };
}

const pick = <Fields extends object>(fields: Fields, isWanted: (field: keyof Fields) => boolean) =>
  Object.fromEntries(Object.entries(fields).filter(([field]) => isWanted(field as keyof Fields))) as Partial<Fields>;

/** A new card goes without what is empty. */
export const filledFields = (fields: BusinessCardFields) => pick(fields, field => !isEmpty(fields[field]));

/**
 * What an edit sends: the changed fields, each whole. One that was emptied is sent empty, or it would stay public.
 * `unsettled` are the fields of an earlier try. The server may have taken them although no answer came, so they are sent
 * again, even if they are as at the start by now.
 */
export function changedFields(start: CardForm, form: CardForm, unsettled?: ReadonlySet<string>): CardDraft {
  const [before, after] = [cardDraft(start), cardDraft(form)];
  const isChanged = (field: keyof CardDraft) =>
    field === 'avatarLocal'
      ? !!after.avatarLocal
      : unsettled?.has(field) ||
        (!isDeepEqual(start[field], form[field]) && !(isEmpty(before[field]) && isEmpty(after[field])));
  return pick(after, isChanged);
}
