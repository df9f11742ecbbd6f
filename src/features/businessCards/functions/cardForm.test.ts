/*
 * Checks the way of a card through its form: from the stored record to the fields, from the fields
 * to what an edit or a new card sends, and which fields the rules reject. The edit cases share one
 * stored card. `edited` builds the form from it twice, lays the change over the second and returns
 * the difference, so a case names only what the owner touched.
 */
import { expect, test } from 'vitest';
import { findErrors, type RulesByPath } from '@/core/utils/formRules';
import { cardDraft, cardForm, cardRules, changedFields, filledFields, type CardForm } from './cardForm';

const place = { latitude: 37.56, longitude: 126.92, name: '227-15 Yeonnam-dong', floor_id: 3 };
/**
 * One number is a text, the other a record without a plus. Both must come out alike: the second is
 * expected back as '+84900000102'.
 */
const stored = {
  company_name: 'Café Onda',
  avatar: 'onda.png',
  phone_numbers: ['+821000000101', { number: '84900000102' }],
  email: 'minji@vemochat.example',
  addresses: [{ ...place, detail_address: 'Shop' }],
  card_images: [{ id: 'f1', url: 'front.png', ratio: 66 }],
};
const picked = { uri: 'blob:new', name: 'new.png', type: 'image/png' };

const edited = (change: Partial<CardForm>) => changedFields(cardForm(stored), { ...cardForm(stored), ...change });

// A field that had a value and lost it is expected as '' or [], not left out. A new avatar gives
// two fields: `avatar` goes from 'onda.png' to '', and the picked file goes along as
// `avatarLocal`.
test.each<[string, Partial<CardForm>, object]>([
  ['nothing', {}, {}],
  ['a text that was emptied', { email: '' }, { email: '' }],
  ['a switch', { is_public_on_map: true }, { is_public_on_map: true }],
  ['a number that was taken off the card', { phone_numbers: [cardForm(stored).phone_numbers[1]!] }, { phone_numbers: ['+84900000102'] }],
  ['all numbers taken off', { phone_numbers: [{ number: { phoneCode: '+82', phone: '' } }] }, { phone_numbers: [] }],
  ['the avatar taken off', { avatar: [] }, { avatar: '' }],
  ['a new avatar', { avatar: [picked] }, { avatar: '', avatarLocal: picked }],
  ['another name for an address', { addresses: [{ place, detail_address: 'Bar' }] }, { addresses: [{ ...place, detail_address: 'Bar' }] }],
  ['all pictures taken off', { card_images: [] }, { card_images: [] }],
])('an edit sends %s', (_, change, sent) => {
  expect(edited(change)).toEqual(sent);
}); // prettier-ignore

test('what an unanswered edit may have changed is sent again, also as it was before', () => {
  const form = cardForm(stored);
  const { phone_numbers } = cardDraft(form);
  // Start and form are the same object, so only the unsettled names can bring a field in.
  // `avatarLocal` still stays out, because no file is picked.
  expect(changedFields(form, form, new Set(['phone_numbers', 'avatarLocal']))).toEqual({ phone_numbers });
});

test('an edit of one picture sends the whole list, the stored one as it was', () => {
  const before = cardForm(stored).card_images;
  const { card_images } = edited({ card_images: [...before, picked] });
  // Compares just the named properties, but the list must have exactly these two pictures in this
  // order.
  expect(card_images).toMatchObject([{ id: 'f1', url: 'front.png' }, { url: 'blob:new' }]);
});

test('a new card goes without blank numbers, addresses without a place, and other empty fields', () => {
  const form: CardForm = {
    ...cardForm(),
    company_name: ' Café Onda ',
    phone_numbers: [{ number: { phoneCode: '+82', phone: ' ' } }],
    addresses: [
      { place, detail_address: 'Shop' },
      { place: null, detail_address: 'Not on the map' },
    ],
  };
  expect(filledFields(cardDraft(form))).toEqual({
    company_name: 'Café Onda',
    is_public_on_map: true,
    is_public_on_profile: true,
    addresses: [{ ...place, detail_address: 'Shop' }],
  });
});

test('a number without its country gets the one that its field would choose, so an untouched card is unchanged', () => {
  // No country code can be read from this number, so its row falls back to the current country's.
  // The pattern below leaves open which one that is.
  const { number } = cardForm({ phone_numbers: ['0491570156'] }).phone_numbers[0]!;
  expect(number).toEqual({ phoneCode: expect.stringMatching(/^\+\d/), phone: '0491570156' });
});

test('a stored card is public only if it says so; a new one is', () => {
  const isPublic = ({ is_public_on_map, is_public_on_profile }: CardForm) => [is_public_on_map, is_public_on_profile];
  // One switch is null and the other is missing; both must count as off.
  expect(isPublic(cardForm({ is_public_on_map: null }))).toEqual([false, false]);
  expect(isPublic(cardForm())).toEqual([true, true]);
});

test.each<[string, Partial<CardForm>, string[]]>([
  ['blanks for a name', { company_name: '   ' }, ['company_name']],
  ['no place', { addresses: [{ place: null, detail_address: 'Shop' }] }, ['addresses']],
  ['a further address without a place', { addresses: [{ place, detail_address: '' }, { place: null, detail_address: 'x' }] }, []],
  ['half a number beside a good one', { phone_numbers: [{ number: { phoneCode: '+82', phone: '1000000101' } }, { number: { phoneCode: '+82', phone: '12' } }] }, ['phone_numbers.1']],
  ['more numbers than a card has room for', { phone_numbers: Array(4).fill(cardForm(stored).phone_numbers[0]) }, ['phone_numbers']],
  ['no number', { phone_numbers: [{ number: { phoneCode: '+82', phone: '' } }] }, []],
])('the form with %s', (_, change, wrong) => {
  // The stored card passes all rules, so an error can come only from the change. Comparing the
  // whole list of keys also catches an error at a field that should be fine; 'phone_numbers.1' is
  // the second row.
  const errors = findErrors({ ...cardForm(stored), ...change }, cardRules as RulesByPath<CardForm>);
  expect([...errors.keys()]).toEqual(wrong);
}); // prettier-ignore
