import { expect, test } from 'vitest';
import { logout } from '@/core/store/personalData';
import * as slice from './profileSlice';

const { profileReducer } = slice;
type Action = Parameters<typeof profileReducer>[1];

const after = (...actions: Action[]) => actions.reduce(profileReducer, profileReducer(undefined, { type: '' }));
const [home, work] = [
  { id: '1', is_default: true },
  { id: '2', is_default: false },
];
const defaults = (list: { id: unknown; is_default?: boolean | null }[] = []) =>
  list.map(({ id, is_default }) => [id, is_default]);

test('of all addresses one is the default', () => {
  const both = [slice.createAddressSuccess(home), slice.createAddressSuccess(work)];
  expect(defaults(after(...both).addressList)).toEqual([['1', true], ['2', false]]); // prettier-ignore
  const swapped = after(...both, slice.updateAddressSuccess({ id: '2', is_default: true }));
  expect(defaults(swapped.addressList)).toEqual([['1', false], ['2', true]]); // prettier-ignore
  expect(defaults(after(...both, slice.deleteAddressSuccess({ address_id: '1' })).addressList)).toEqual([['2', false]]);
});

test('a single new bank account doesn’t pass for the whole list', () => {
  expect(after(slice.createSettlementAccountSuccess(home)).settlementAccountList).toBeUndefined();
  const fetched = after(slice.fetchSettlementAccountListSuccess([home]), slice.createSettlementAccountSuccess(work));
  expect(defaults(fetched.settlementAccountList)).toEqual([['1', true], ['2', false]]); // prettier-ignore
});

test('the next person finds nothing of this one but the newest version', () => {
  const own = [slice.createAddressSuccess(home), slice.updateHasSetPinCodeSuccess(true), slice.updateVersionCode('12')];
  expect(after(...own, logout({}))).toEqual({ ...after(), versionCode: 12 });
});
