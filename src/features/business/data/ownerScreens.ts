import { replaceWith, returnTo } from '@/core/navigation/navigation';
import { ScreenConstant, type ScreenName } from '@/core/navigation/screenConstant';
import { SourceScreenFrom } from '../constants/businessScreens';

/** The screens on which owners work. The app has none of them yet. */
export type OwnerScreen =
  | 'BUSINESS_ADMIN_DETAIL_SCREEN'
  | 'BUSINESS_CHOOSE_UTILITIES'
  | 'PRODUCT_CATEGORY_LIST'
  | 'PRODUCT_PRICE_PER_WEEK_DAY_SCREEN'
  | 'HOLIDAY_PAY_LIST_SCREEN'
  | 'VOUCHER_CREATE'
  | 'VOUCHER_ADS_SETTING_SCREEN'
  | 'ADMIN_REWARD_LIST_SCREEN';

const routeOf = (screen: OwnerScreen) => (ScreenConstant as Partial<Record<string, ScreenName>>)[screen];

/** A button that would lead to a missing screen is better left out. */
export const hasOwnerScreen = (screen: OwnerScreen) => routeOf(screen) !== undefined;

/** Without the screen, it only writes to the log. */
export function openOwnerScreen(screen: OwnerScreen, params: object): void {
  const name = routeOf(screen);
  if (name) returnTo({ name, params });
  else console.info('CheckNavigation: there is no screen', screen);
}

export const navigateToBusinessDetail = ({ id }: { id?: string | null }) =>
  openOwnerScreen('BUSINESS_ADMIN_DETAIL_SCREEN', { businessId: id });

interface Leaving {
  dispatch: (action: ReturnType<typeof replaceWith>) => void;
  goBack: () => void;
}

/** A business that has just been created takes the place of its form. */
export function onBackPressAfterCreateBusiness(
  navigation: Leaving,
  sourceScreen?: SourceScreenFrom,
  businessId?: string,
): void {
  const name = routeOf('BUSINESS_ADMIN_DETAIL_SCREEN');
  if (name && sourceScreen === SourceScreenFrom.CREATE_BUSINESS) {
    navigation.dispatch(replaceWith(name, { businessId, sourceScreen } as never));
  } else {
    navigation.goBack();
  }
}
