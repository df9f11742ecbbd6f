/*
 * Checks the way of an address from the server into the form and back, the rules that a form must
 * pass before it is saved, and the texts and order in which addresses are shown. The functions are
 * called directly, without a store or a screen.
 */
import { beforeEach, expect, test } from 'vitest';
import type { Translate } from '@/core/i18n/i18n';
import { saveLanguage } from '@/core/storage/settings';
import { findErrors } from '@/core/utils/formRules';
import { DeliverType } from '../constants/deliverType';
import { describeDelivery, getSortAddressList } from './addressBook';
import { addressForm, addressRules, addressToSave, type AddressForm } from './addressForm';

/**
 * Returns the key itself, so the expected texts below are keys. A key has no placeholder, which is
 * why the code "#4711" doesn't appear in the result.
 */
const t = ((key: string) => key) as Translate;
beforeEach(() => saveLanguage('en'));

const regions = { country: 3, province: 82, district: 5701, ward: 7 };
const place = { name: 'Wattle Street', latitude: -37.7, longitude: 144.9, ...regions };
const stored = { full_name: 'Noor', phone_number: '+821055550001', ...place, detail_address: 'Flat 7' };

test.each(['+821055550001', '+84846123456', '+61491570006'])(
  'an address with the number %s is still the same after the form',
  phone_number => {
    const address = { ...stored, phone_number };
    expect(addressToSave(addressForm(address, ''))).toMatchObject(address);
  },
);

// The stored number has no plus sign, yet "821055550001" has to be split into "+82" and
// "1055550001".
test('a new address begins with the profile, the front door, and no code', () => {
  const form = addressForm({ ...place, phone_number: '821055550001' }, 'Noor');
  expect(form).toMatchObject({ full_name: 'Noor', phoneCode: '+82', phone: '1055550001', deliverType: 'DELIVER' });
  expect(form).toMatchObject({ is_default: false, needPassCode: null, place });
  // Without a number the field chooses a country, and nobody is asked whether to drop that.
  expect(addressForm({}, 'Noor').phoneCode).toMatch(/^\+\d/);
});

// Each row changes a valid form in one respect and names the fields that must fail. The comparison
// is exact, so an additional error fails the test as well. Texts of spaces count as missing.
test.each<[string, Partial<AddressForm>, string[]]>([
  ['all is there', {}, []],
  ['no name', { full_name: ' ' }, ['full_name']],
  ['no number', { phone: '' }, ['phone']],
  ['a number of another country', { phoneCode: '+61', phone: '1055550001' }, ['phone']],
  ['no place', { place: {} }, ['place']],
  ['a request of one’s own, not written yet', { deliverType: DeliverType.OTHER, note: ' ' }, ['note']],
  ['a code, not written yet', { needPassCode: true }, ['passCode']],
  ['a code that isn’t needed', { needPassCode: false, passCode: '' }, []],
])('%s', (_, change, missing) => {
  const form = { ...addressForm(stored, ''), ...change };
  expect([...findErrors(form, addressRules as never).keys()]).toEqual(missing);
});

// In the fourth row there is no note, so the text would begin with the line break before the code;
// the trim in describeDelivery removes it.
test.each([
  [{ deliverType: 'DELIVER' }, 'title_shipping_note_deliver'],
  [{ deliverType: 'OTHER', note: 'Ring twice' }, 'Ring twice'],
  [{ deliverType: 'OTHER', note: 'Ring', needPassCode: false, passCode: '#4711' }, 'Ring'],
  [{ deliverType: 'OTHER', needPassCode: true, passCode: '#4711' }, 'title_shipping_info_passcode'],
  [{}, ''],
])('%o reads "%s"', (note, text) => expect(describeDelivery(note, t)).toBe(text));

// The others keep their order behind the default: a, b, c becomes b, a, c.
test('the default address comes first, and the server’s list stays as it is', () => {
  const list = [{ id: 'a' }, { id: 'b', is_default: true }, { id: 'c' }];
  expect(getSortAddressList(list)?.map(({ id }) => id)).toEqual(['b', 'a', 'c']);
  expect(list[0]).toEqual({ id: 'a' });
  expect(getSortAddressList([])).toBeUndefined();
});
