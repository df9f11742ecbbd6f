/*
 * Tells whether a business from the person's own list is in the hotel category.
 */
import { useAppSelector } from '@/core/store/store';
import { myBusinessSelector } from '../data/selectors';
import { isHotelBusiness } from '../functions/categories';

export const useIsHotel = (businessId?: string): boolean =>
  isHotelBusiness(useAppSelector(myBusinessSelector(businessId)));
