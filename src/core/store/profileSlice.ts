import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { UserAddress } from '@/core/network/answers/addresses';
import type { SettlementAccount } from '@/core/network/answers/bankAccounts';
import { isPersonLeaving } from '@/core/store/personalData';

type Id = string | number;

interface Defaultable {
  id: Id;
  is_default?: boolean | null;
}

interface ProfileState {
  profileWithPhone: object;
  addressList: UserAddress[];
  /** Absent until it has been fetched: a list of one new account would pass for the whole. */
  settlementAccountList?: SettlementAccount[];
  /** The newest build that the server has spoken of. */
  versionCode?: number;
  /** Of the own profile, only what is written here: whether there is a payment PIN. The rest lies in the database. */
  profile?: { has_set_pincode?: boolean; user?: object; phone?: string };
}

const initialState: ProfileState = { profileWithPhone: {}, addressList: [] };

/** An id may be a number here and its text there. */
const positionOf = (list: Defaultable[], id: Id) => list.findIndex(record => String(record.id) === String(id));

const clearDefault = (list: Defaultable[]) => list.forEach(record => (record.is_default = false));

function remove(list: Defaultable[], id: Id) {
  const position = positionOf(list, id);
  if (position >= 0) list.splice(position, 1);
}

function add<T extends Defaultable>(list: T[], record: T) {
  if (record.is_default) clearDefault(list);
  // A list that was fetched after a lost answer has it already.
  remove(list, record.id);
  list.push(record);
}

export const profileSlice = createSlice({
  name: 'profile',
  initialState,
  reducers: {
    fetchProfileWithPhoneSuccess(state, { payload }: PayloadAction<object>) {
      state.profileWithPhone = payload;
    },

    fetchAddressListSuccess(state, { payload }: PayloadAction<UserAddress[]>) {
      state.addressList = payload;
    },
    createAddressSuccess: (state, { payload }: PayloadAction<UserAddress>) => add(state.addressList, payload),
    updateAddressSuccess({ addressList }, { payload }: PayloadAction<UserAddress>) {
      const position = positionOf(addressList, payload.id);
      if (position < 0) return;
      if (payload.is_default && !addressList[position]!.is_default) clearDefault(addressList);
      addressList[position] = payload;
    },
    deleteAddressSuccess: (state, { payload }: PayloadAction<{ address_id: Id }>) =>
      remove(state.addressList, payload.address_id),

    fetchSettlementAccountListSuccess(state, { payload }: PayloadAction<SettlementAccount[]>) {
      state.settlementAccountList = payload;
    },
    createSettlementAccountSuccess({ settlementAccountList }, { payload }: PayloadAction<SettlementAccount>) {
      if (settlementAccountList) add(settlementAccountList, payload);
    },
    updateSettlementAccountSuccess({ settlementAccountList }, { payload }: PayloadAction<SettlementAccount>) {
      const position = positionOf(settlementAccountList ?? [], payload.id);
      if (settlementAccountList && position >= 0) settlementAccountList[position] = payload;
    },
    deleteSettlementAccountSuccess({ settlementAccountList }, { payload }: PayloadAction<{ bank_account_id: Id }>) {
      if (settlementAccountList) remove(settlementAccountList, payload.bank_account_id);
    },

    updateHasSetPinCodeSuccess(state, { payload }: PayloadAction<boolean>) {
      state.profile = { ...state.profile, has_set_pincode: payload };
    },
    updateVersionCode(state, { payload }: PayloadAction<number | string>) {
      state.versionCode = Number.parseInt(String(payload), 10);
    },
  },
  // The next person must not find addresses and bank accounts of this one. The newest build is nobody's.
  extraReducers: builder =>
    builder.addMatcher(isPersonLeaving, ({ versionCode }) => ({ ...initialState, versionCode })),
});

export const {
  fetchProfileWithPhoneSuccess,
  fetchAddressListSuccess,
  createAddressSuccess,
  updateAddressSuccess,
  deleteAddressSuccess,
  fetchSettlementAccountListSuccess,
  createSettlementAccountSuccess,
  updateSettlementAccountSuccess,
  deleteSettlementAccountSuccess,
  updateHasSetPinCodeSuccess,
  updateVersionCode,
} = profileSlice.actions;
export const profileReducer = profileSlice.reducer;
