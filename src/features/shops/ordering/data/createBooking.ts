import { ProductType } from '@/features/shops/business/constants/productType';
import { openShopScreen } from '@/features/shops/business/data/shopScreens';
import { isHotelBusiness } from '@/features/shops/business/functions/categories';
import { ProductViewSource } from '@/features/shops/catalogue/constants/products';
import { HotelBookingType } from '../constants/bookings';
import type { MenuSelection } from '../functions/menuSelection';

/** The table or room to book. */
export interface BookedProduct {
  id?: string;
  type?: string | null;
  is_business_member?: boolean | null;
  business?: { id?: string; business_areas?: string[] | null } | null;
}

export interface CreateBookingParams {
  product?: BookedProduct | null;
  productId?: string;
  businessId?: string;
  source?: ProductViewSource;
  rentType?: HotelBookingType;
  queryData?: { booking_type?: HotelBookingType };
  /** What the cart adds: its entries, not yet the lines of a request. */
  order_data?: readonly MenuSelection[];
  totalPrice?: number;
  is_pre_payment?: boolean;
}

export const getProductViewSource = (product?: BookedProduct | null): ProductViewSource =>
  product?.is_business_member === true ? ProductViewSource.BUSINESS_MEMBER : ProductViewSource.CUSTOMER;

const rentOf = new Map<unknown, HotelBookingType>([
  [ProductType.STAY_ONLY, HotelBookingType.RENT_BY_DAY],
  [ProductType.RENT_ONLY, HotelBookingType.RENT_BY_HOUR],
]);

/** Opens the form for a booking. A hotel's has its own, which also knows how the room is rented. */
export function navigateToCreateBooking(params: CreateBookingParams): void {
  const { product, source = getProductViewSource(product), rentType, queryData } = params;
  const booking = { ...params, source, businessId: product?.business?.id ?? params.businessId };
  if (!isHotelBusiness(product?.business)) return openShopScreen('CLIENT_BOOKING_CREATE', booking);
  openShopScreen('CLIENT_BOOKING_CREATE_NEW', {
    ...booking,
    rentType: rentOf.get(product?.type) ?? rentType ?? queryData?.booking_type,
  });
}
