import { replaceWith } from '@/core/navigation/navigation';
import { hasScreen, openScreenToCome, routeOf } from '@/core/navigation/screensToCome';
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

export const hasOwnerScreen = (screen: OwnerScreen) => hasScreen(screen);
export const openOwnerScreen = (screen: OwnerScreen, params: object) => openScreenToCome(screen, params);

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
