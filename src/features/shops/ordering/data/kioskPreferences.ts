/*
 * Keeps small choices of the kiosk in local storage, and picks from them and the store the
 * business whose benefit is offered. The stored id is only a hint: getBenefitBusinessId checks it
 * against the businesses that have a benefit now.
 */
import { getLocalStorageItem, setLocalStorageItem } from '@/core/storage/keyValue';
import { store } from '@/core/store/store';
import { hasBenefit } from '@/features/shops/business/functions/businessState';
import { KioskProductSortType } from '../constants/benefits';

export const KIOSK_FILTER = 'DARO_KIOSK_FILTER';
export const LAST_BUSINESS_BENEFIT_ID = 'DARO_LAST_BUSINESS_BENEFIT_ID';
export const LAST_IS_USED_BENEFIT = 'DARO_LAST_IS_USED_BENEFIT';

/**
 * Until a sort type is stored, TIME is the one in use.
 */
export const getKioskSortType = () =>
  getLocalStorageItem<KioskProductSortType>(KIOSK_FILTER) ?? KioskProductSortType.TIME;
export const setKioskSortType = (type: KioskProductSortType) => setLocalStorageItem(KIOSK_FILTER, type);

export const getLastBusinessBenefitId = () => getLocalStorageItem<string>(LAST_BUSINESS_BENEFIT_ID);
export const setLastBusinessBenefitId = (id: string) => setLocalStorageItem(LAST_BUSINESS_BENEFIT_ID, id);

export const isLastUsedBenefit = () => getLocalStorageItem<boolean>(LAST_IS_USED_BENEFIT);
export const setLastIsUsedBenefit = (isUsed: boolean) => setLocalStorageItem(LAST_IS_USED_BENEFIT, isUsed);

/** The person's businesses that pay for their staff. */
const benefitBusinesses = () => store.getState().business.myBusinessList.filter(business => hasBenefit(business));

/**
 * Without an id, or with one whose business has no benefit, this finds nothing, which lets
 * getBenefitBusinessId fall back to the first in the list.
 */
export const getBenefitBusiness = (businessId?: string) => benefitBusinesses().find(({ id }) => id === businessId);

/** The business whose benefit was used last, if it still has one; else the first that has. */
export const getBenefitBusinessId = (): string | undefined =>
  (getBenefitBusiness(getLastBusinessBenefitId() ?? undefined) ?? benefitBusinesses()[0])?.id;
