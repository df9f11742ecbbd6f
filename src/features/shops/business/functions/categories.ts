import { BusinessCategoryType } from '../constants/businessCategoryType';

type Business = { business_areas?: readonly string[] | null } | null | undefined;

const isOneOf =
  (...types: BusinessCategoryType[]) =>
  (business: Business): boolean =>
    !!business?.business_areas?.some(area => (types as string[]).includes(area));

const { COFFEE_BAKERY, RESTAURANT, HOTEL, BEAUTY_HAIRCUT, RETAIL, WHOLESALE, COMPANY, OTHER } = BusinessCategoryType;

export const isHotelBusiness = isOneOf(HOTEL);
export const isBookingBusiness = isOneOf(COFFEE_BAKERY, RESTAURANT, BEAUTY_HAIRCUT, OTHER);
export const isCoffeeAndRestaurant = isOneOf(COFFEE_BAKERY, RESTAURANT);
export const isCompanyBusiness = isOneOf(COMPANY);
export const isReTailOrWholeSaleBusiness = isOneOf(WHOLESALE, RETAIL);
export const isBeautyBusinessType = isOneOf(BEAUTY_HAIRCUT);

/** How many QR codes a product can have: a table has several sides, a room one door. */
export const getQrAmount = (business: Business) => (isHotelBusiness(business) ? 1 : 4);

/** The category of this type. Without a type, the first of the codes that is known. */
export function findArea<T extends { type: string }>(
  categories: readonly T[],
  codes?: readonly string[] | null,
  type?: string | null,
): T | undefined {
  const find = (code: string) => categories.find(category => category.type === code);
  if (type) return find(type);
  for (const code of codes ?? []) {
    const found = find(code);
    if (found) return found;
  }
  return undefined;
}

/** The business's categories that are among the wanted ones; all of them if none is. */
export function getCorrectDefaultArea(areas: readonly string[], wanted?: readonly string[]) {
  const common = areas.filter(area => wanted?.includes(area));
  return common.length > 0 ? common : areas;
}
