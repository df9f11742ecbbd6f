/*
 * Answers what the links and the type of a product allow: its places for codes, and renting by
 * night or hour.
 */
import { ProductType } from '@/features/shops/business/constants/productType';

// --- The four QR codes of a product ---

type Links = readonly (string | null | undefined)[];

/**
 * A new array each time, so filling one form leaves others alone.
 */
export const getInitQrCodeDataList = (): (string | null)[] => [null, null, null, null];

export const getDynamicLinkProduct = <List extends Links>(links?: List | null) =>
  links?.length ? links : getInitQrCodeDataList();

/**
 * Four nulls count as empty, just like no list.
 */
export const isTableEmptyQr = (links?: Links | null): boolean => !links?.some(Boolean);

// --- What a room is rented for ---

type Type = string | null | undefined;

export const canRentByNight = (type: Type) => type === ProductType.RENT_AND_STAY || type === ProductType.STAY_ONLY;
export const canRentByHour = (type: Type) => type === ProductType.RENT_AND_STAY || type === ProductType.RENT_ONLY;
