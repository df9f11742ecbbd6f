import { SourceScreenFrom } from '../constants/businessScreens';

/**
 * Screens that orders, products and reviews lead to. They are those of the shops' own platform, not of this app: opening
 * one changes nothing here, and a button that could do nothing else is left out or disabled. The workshop registers a
 * way there, and shows what would be opened.
 */
export type ShopScreen =
  // For whoever runs a shop:
  | 'ADMIN_REWARD_LIST_SCREEN'
  | 'ADMIN_WAITING_PAYMENT_VIA_VAN_SCREEN'
  | 'BUSINESS_ADMIN_DETAIL_SCREEN'
  | 'BUSINESS_CHOOSE_UTILITIES'
  | 'HOLIDAY_PAY_LIST_SCREEN'
  | 'PRODUCT_CATEGORY_LIST'
  | 'PRODUCT_PRICE_PER_WEEK_DAY_SCREEN'
  | 'VOUCHER_ADS_SETTING_SCREEN'
  | 'VOUCHER_CREATE'
  // For its customers:
  | 'BUSINESS_CLIENT_DETAIL_SCREEN'
  | 'CLIENT_BOOKING_CREATE'
  | 'CLIENT_BOOKING_CREATE_NEW'
  | 'CLIENT_BUSINESS_QUEUE_REGISTER_SCREEN'
  | 'CLIENT_KIOSK_WAITING_TIME_SCREEN'
  | 'CLIENT_MENU_DETAIL_SCREEN'
  | 'CLIENT_PRODUCT_BY_TEM'
  | 'CLIENT_VOUCHER_LIST_BY_BUSINESS'
  | 'CREAT_BOOK_RATE_SCREEN'
  | 'KIOSK_PRE_PAYMENT_SCREEN'
  | 'KIOSK_REQUEST_STAY_SCREEN'
  | 'MAP_NEAR_BY_ADDRESS'
  | 'MESSAGE_ORDER_SCREEN'
  | 'PAYMENT_SUCCESS_SCREEN'
  | 'PAYMENT_WITH_WEBVIEW_SCREEN'
  | 'PRODUCT_DETAIL'
  | 'PRODUCT_SELECT_BOOKING_SCREEN'
  | 'QR_LOCKED_SCREEN'
  | 'SEARCH_PRODUCT'
  | 'USER_INFORMATION_FEED_SCREEN';

/** `push` opens another one, even if such a screen is open already. */
type Opening = 'navigate' | 'push' | 'replace';
type WayToShops = (screen: ShopScreen, params: object, opening: Opening) => void;

let wayToShops: WayToShops | undefined;

export const registerShopScreens = (way: WayToShops | undefined) => void (wayToShops = way);
export const hasShopScreens = () => wayToShops !== undefined;

export const openShopScreen = (screen: ShopScreen, params: object = {}, opening: Opening = 'navigate') =>
  wayToShops?.(screen, params, opening);

export const navigateToBusinessDetail = ({ id }: { id?: string | null }) =>
  openShopScreen('BUSINESS_ADMIN_DETAIL_SCREEN', { businessId: id });

/** A business that has just been created takes the place of its form. */
export function onBackPressAfterCreateBusiness(
  navigation: { goBack: () => void },
  sourceScreen?: SourceScreenFrom,
  businessId?: string,
): void {
  if (hasShopScreens() && sourceScreen === SourceScreenFrom.CREATE_BUSINESS) {
    openShopScreen('BUSINESS_ADMIN_DETAIL_SCREEN', { businessId, sourceScreen }, 'replace');
  } else {
    navigation.goBack();
  }
}
