import { navigate, push } from '@/core/navigation/navigation';
import { ScreenConstant, type ScreenName } from '@/core/navigation/screenConstant';

/** The customers' screens, with their parameters. The app has none of them yet, and opening one does nothing. */
interface ShopScreens {
  PRODUCT_DETAIL: { productId: string; voucher?: unknown };
  CLIENT_PRODUCT_BY_TEM: { businessId?: string };
  BUSINESS_CLIENT_DETAIL_SCREEN: { businessId?: string; viewSource?: string };
  USER_INFORMATION_FEED_SCREEN: { uid?: string };
  CREAT_BOOK_RATE_SCREEN: { id: string; item: object };
  SEARCH_PRODUCT: { is_from_home: boolean };
}

type Open = (name: string, params: object) => void;

export const openWith =
  (open: Open) =>
  <Name extends keyof ShopScreens>(screen: Name, params: ShopScreens[Name]): void => {
    const name = (ScreenConstant as Partial<Record<string, ScreenName>>)[screen];
    if (name) open(name, params);
    else console.info('CheckNavigation: there is no screen', screen);
  };

export const navigateToShop = openWith(navigate as Open);
/** On top, even if such a screen is open already. */
export const pushShop = openWith(push as Open);
