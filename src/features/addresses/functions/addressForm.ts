import { getCurrentCountry } from '@/core/i18n/currentCountry';
import type { UserAddress } from '@/core/network/answers/addresses';
import type { AddressFields } from '@/core/network/services/social';
import type { Rules } from '@/core/ui/forms/useCheckedForm';
import { yupRequired } from '@/core/utils/formRules';
import type { Together } from '@/core/utils/mergeChanges';
import { getCorrectPhone, parsePhoneFromString, yupPhone } from '@/core/utils/phone';
import { DeliverType } from '../constants/deliverType';

/** Where an address lies. The regions are the server's ids. */
export type AddressPlace = Pick<
  UserAddress,
  'name' | 'country' | 'province' | 'district' | 'ward' | 'latitude' | 'longitude'
>;

export interface AddressForm {
  full_name: string;
  phoneCode: string;
  phone: string;
  place: AddressPlace;
  detail_address: string;
  is_default: boolean;
  deliverType: string;
  note: string;
  /** Null until it is chosen. */
  needPassCode: boolean | null;
  passCode: string | null;
}

export const EMPTY_ADDRESS: AddressForm = {
  full_name: '',
  phoneCode: '',
  phone: '',
  place: {},
  detail_address: '',
  is_default: false,
  deliverType: DeliverType.DELIVER,
  note: '',
  needPassCode: null,
  passCode: null,
};

/** Somebody who moves changes both, and a code says nothing about another door. */
export const addressParts: Together<AddressForm> = [
  ['phoneCode', 'phone'],
  ['place', 'detail_address'],
  ['deliverType', 'note'],
  ['needPassCode', 'passCode'],
];

/** What the picker gives. A field that it lacks becomes empty. */
export const placeOf = (found: AddressPlace = {}): AddressPlace => ({
  name: found.name,
  country: found.country,
  province: found.province,
  district: found.district,
  ward: found.ward,
  latitude: found.latitude,
  longitude: found.longitude,
});

type Known = Partial<UserAddress> & { phone_number?: string | null };

export function addressForm(known: Known, ownName: string): AddressForm {
  const { phoneCode, phone } = parsePhoneFromString(known.phone_number);
  const { note } = known;
  return {
    full_name: known.full_name || ownName,
    // What the field would choose by itself, which is no change of the person's.
    phoneCode: phoneCode || (getCurrentCountry()?.dial_code ?? ''),
    phone,
    place: placeOf(known),
    detail_address: known.detail_address ?? '',
    is_default: known.is_default ?? false,
    deliverType: note?.deliverType || DeliverType.DELIVER,
    note: note?.note ?? '',
    needPassCode: note?.needPassCode ?? null,
    passCode: note?.passCode ?? null,
  };
}

const isPresent = yupRequired('invalid_create_address_phone_required');
const isNumber = yupPhone();

export const addressRules: Rules<AddressForm> = {
  full_name: yupRequired('invalid_create_address_name_required'),
  phone(phone, form) {
    const presence = isPresent(phone);
    return presence === true ? isNumber(phone, form) : presence;
  },
  place: ({ name }) => yupRequired('invalid_create_address_address_required')(name),
  note: (note, { deliverType }) =>
    deliverType !== DeliverType.OTHER || yupRequired('invalid_shipping_note_other')(note),
  passCode: (code, { needPassCode }) => !needPassCode || yupRequired('invalid_shipping_note_pass_code')(code),
};

/** A note or a code that is switched off goes along: switched on again, it is still there. */
export const addressToSave = ({ phoneCode, phone, place, ...form }: AddressForm): AddressFields => ({
  ...place,
  full_name: form.full_name,
  phone_number: getCorrectPhone(phoneCode, phone),
  detail_address: form.detail_address,
  is_default: form.is_default,
  note: {
    deliverType: form.deliverType,
    note: form.note,
    needPassCode: form.needPassCode ?? undefined,
    passCode: form.passCode ?? undefined,
  },
});

/** The form as it comes back from the server, which writes a number in its own way. */
export const asStored = (form: AddressForm) => addressForm(addressToSave(form), form.full_name);
