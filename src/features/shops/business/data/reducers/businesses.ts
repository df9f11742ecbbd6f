/*
 * Reducers for the businesses themselves: the person's own list, the details by id, and the
 * remembered state of each. The same business may stand in `myBusinessList` and in `business`,
 * with its state also in `businessState`, so a change has to be written to several places.
 * `rememberState` takes the state from a business that came with an answer. Several failures share
 * one reducer, which ends the loading and keeps the message.
 */
import type { PayloadAction } from '@reduxjs/toolkit';
import type { BusinessModel } from '@/core/network/answers/business';
import type { BusinessCategory } from '@/core/network/answers/nearby';
import { BusinessStatus } from '../../constants/businessStatus';
import { RoleType } from '../../constants/roles';
import type { BusinessState } from '../businessReducer';
import { changeEntry, knownBusiness, removeEntry, withPage, type OfBusiness, type OfBusinessId } from './lists';

type Failure = PayloadAction<string | undefined>;

function fail(state: BusinessState, { payload }: Failure) {
  state.loading = false;
  // A failure without a message clears the previous one.
  state.errorMessage = payload ?? '';
}

/**
 * A business that comes without a state drops the remembered one, so that no outdated state is
 * left behind.
 */
function rememberState({ businessState }: BusinessState, { id, state }: BusinessModel) {
  if (state) businessState[id] = state;
  else delete businessState[id];
}

export const businesses = {
  setErrorMessage(state: BusinessState, { payload }: PayloadAction<string>) {
    if (state.errorMessage) state.loading = false;
    state.errorMessage = payload;
  },
  createBusinessError: fail,
  getAllBusinessError: fail,
  getAllMemberManagerError: fail,
  addBusinessMemberError: fail,
  deleteBusinessMemberError: fail,
  updateBusinessMemberRoleError: fail,
  createEventError: fail,

  createBusinessSuccess(state: BusinessState, { payload }: PayloadAction<BusinessModel>) {
    // The role is set over whatever role the answer carries: whoever creates a business owns it.
    const created = { ...payload, role: RoleType.OWNER };
    state.loading = false;
    state.myBusinessList.unshift(created);
    state.business[created.id] = created;
    rememberState(state, created);
  },

  getAllBusinessSuccess(
    state: BusinessState,
    { payload }: PayloadAction<{ myBusinessList?: BusinessModel[]; isRefresh?: boolean }>,
  ) {
    state.loading = false;
    state.myBusinessList = withPage(state.myBusinessList, payload.myBusinessList ?? [], !!payload.isRefresh);
    // Goes through the whole resulting list, not just the new page, so states from earlier pages
    // are set again from their entries.
    for (const business of state.myBusinessList) rememberState(state, business);
  },

  fetchBusinessDetailSuccess(state: BusinessState, { payload }: PayloadAction<BusinessModel>) {
    const listed = state.myBusinessList.find(({ id }) => id === payload.id);
    state.loading = false;
    state.business[payload.id] = payload;
    // Merging keeps the entry's place in the list and the fields that the details lack, whereas
    // the entry by id above is replaced as a whole.
    if (listed) Object.assign(listed, payload);
    else state.myBusinessList.push(payload);
    rememberState(state, payload);
  },

  deleteBusinessSuccess(state: BusinessState, { payload: { business_id } }: OfBusinessId) {
    if (!business_id) return;
    removeEntry(state.myBusinessList, business_id);
    state.businessState[business_id] = BusinessStatus.DELETED;
  },

  updateBusinessState(state: BusinessState, { payload }: OfBusiness<{ businessState: BusinessStatus }>) {
    const { businessId, businessState } = payload;
    if (!businessId) return;
    // If the details aren't loaded, the change lands in a throwaway object; the remembered state
    // below is set in either case.
    Object.assign(state.business[businessId] ?? {}, { state: businessState });
    changeEntry(state.myBusinessList, businessId, { state: businessState });
    state.businessState[businessId] = businessState;
  },

  updateBusinessInfo(state: BusinessState, { payload: { business } }: PayloadAction<{ business?: BusinessModel }>) {
    if (!business) return;
    const { id, avatar, name } = business;
    // Just the id, avatar and name are taken from the payload; the other fields come from
    // `knownBusiness`.
    state.business[id] = { ...knownBusiness(state, id), id, avatar, name };
    changeEntry(state.myBusinessList, id, { avatar, name });
    rememberState(state, business);
  },

  /** The person has left the business. */
  clearBusinessSuccess(state: BusinessState, { payload: { business_id } }: OfBusinessId) {
    if (!business_id) return;
    state.members[business_id] = [];
    state.productList[business_id] = { total: 0, products: [] };
    removeEntry(state.myBusinessList, business_id);
    // The details stay, without the person's role. Nothing happens here if they aren't loaded.
    delete state.business[business_id]?.role;
  },

  updateCurrentWorkingTime(
    { myBusinessList }: BusinessState,
    { payload }: OfBusiness<{ response: BusinessModel['current_working_time'] }>,
  ) {
    changeEntry(myBusinessList, payload.businessId, { current_working_time: payload.response });
  },

  /** In the person's language. */
  fetchBusinessCategoriesSuccess(state: BusinessState, { payload }: PayloadAction<BusinessCategory[]>) {
    state.businessCategories = payload;
  },

  updateBankListSuccess(state: BusinessState, { payload }: PayloadAction<{ data: BusinessState['bankList'] }>) {
    state.bankList = payload.data;
  },
};
