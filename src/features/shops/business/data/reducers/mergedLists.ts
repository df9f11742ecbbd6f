import type { PayloadAction } from '@reduxjs/toolkit';
import type { BusinessModel, BusinessRole, ShopRecord } from '@/core/network/answers/business';
import type { BusinessState } from '../businessReducer';
import { putEntry, type OfBusiness } from './lists';

type Merged<Entry> = OfBusiness<{ dataList?: readonly Entry[]; isOverriding?: boolean }>;

const roles = ({ roles }: BusinessState) => roles;
const benefits = ({ benefits }: BusinessState) => benefits;
const facilities = ({ facilities }: BusinessState) => facilities;
const franchises = ({ franchiseList }: BusinessState) => franchiseList;
const banners = ({ goodsMallList }: BusinessState) => goodsMallList;
const customerRanks = ({ customerRanks }: BusinessState) => customerRanks;

type ListsOf<Entry> = (state: BusinessState) => Record<string, Entry[]>;

/** With `isOverriding`, the list becomes the given one. */
const merge =
  <Entry extends ShopRecord>(listsOf: ListsOf<Entry>) =>
  (state: BusinessState, { payload: { businessId, dataList = [], isOverriding } }: Merged<Entry>) => {
    if (!businessId) return;
    const lists = listsOf(state);
    if (isOverriding) lists[businessId] = [...dataList];
    else for (const entry of dataList) putEntry((lists[businessId] ??= []), entry);
  };

const remove =
  <Entry extends ShopRecord>(listsOf: ListsOf<Entry>) =>
  (state: BusinessState, { payload: { businessId, id } }: OfBusiness<{ id?: string | null }>) => {
    const lists = listsOf(state);
    const list = lists[businessId ?? ''];
    if (list && id) lists[businessId!] = list.filter(entry => entry.id !== id);
  };

export const mergedLists = {
  createOrUpdateRoleSuccess: merge<BusinessRole>(roles),
  deleteRoleSuccess: remove<BusinessRole>(roles),
  createOrUpdateBenefitSuccess: merge(benefits),
  deleteBenefitSuccess: remove(benefits),
  createOrUpdateFacilitySuccess: merge(facilities),
  deleteFacilitySuccess: remove(facilities),
  createOrUpdateFranchiseSuccess: merge(franchises),
  deleteFranchiseSuccess: remove(franchises),
  createOrUpdateGoodsMallBannerSuccess: merge(banners),
  deleteGoodsMallSuccess: remove(banners),
  createOrUpdateCustomerRankSuccess: merge(customerRanks),

  updateFranchiseBusinessList(state: BusinessState, { payload }: PayloadAction<BusinessModel[] | undefined>) {
    if (payload) state.franchiseBusinessList = payload;
  },

  updateFranchiseSetting(
    { franchiseBrandSetting }: BusinessState,
    { payload }: PayloadAction<{ businessId?: string; setting?: object | null }[] | undefined>,
  ) {
    for (const { businessId, setting } of payload ?? []) {
      if (businessId && setting) franchiseBrandSetting[businessId] = setting;
    }
  },
};
