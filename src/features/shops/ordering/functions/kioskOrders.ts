import i18n from '@/core/i18n/i18n';
import { BusinessCategoryType } from '@/features/shops/business/constants/businessCategoryType';
import { ProductType } from '@/features/shops/business/constants/productType';
import { KioskOrderType } from '../constants/kioskOrderTypes';

/** One way to get an order, as a card of the popup. */
export interface OrderKind {
  type: KioskOrderType;
  title: string;
  description?: string;
  icon: 'store' | 'salon' | 'takeAway' | 'shipping';
}

const { RETAIL, WHOLESALE, BEAUTY_HAIRCUT } = BusinessCategoryType;

type Areas = readonly string[] | null;

export const isSalon = (areas?: Areas): boolean => areas?.includes(BEAUTY_HAIRCUT) ?? false;

/** How a business with these areas can be ordered from. */
export function kioskOrderData(areas?: Areas): OrderKind[] {
  const atStore = (icon: OrderKind['icon']): OrderKind => ({
    type: KioskOrderType.AT_STORE,
    title: i18n.t('title_kiosk_order_modal_title_at_store'),
    icon,
  });
  const takeAway: OrderKind = {
    type: KioskOrderType.TAKE_AWAY,
    title: i18n.t('title_kiosk_order_modal_title_take_away'),
    description: i18n.t('title_kiosk_order_modal_desc_take_away'),
    icon: 'takeAway',
  };
  const shipping: OrderKind = {
    type: KioskOrderType.SHIPPING,
    title: i18n.t('title_kiosk_order_modal_title_shipping'),
    icon: 'shipping',
  };

  const sells = [...(areas ?? [])].sort((one, other) => Number(one) - Number(other)).join();
  if (sells === WHOLESALE) return [shipping];
  if (sells === RETAIL || sells === [RETAIL, WHOLESALE].join()) return [takeAway, shipping];
  return isSalon(areas) ? [atStore('salon')] : [atStore('store'), takeAway, shipping];
}

export interface OrderCircumstances {
  /** The table or room that the order is for. */
  product?: { type?: string | null } | null;
  /** One of the chosen items can't be taken away. */
  notTakeAway?: boolean;
  isShipping?: boolean;
  isInWorkingTime?: boolean;
}

/** Why a kind can't be chosen now, although the business offers it. */
export function isKindDisabled(kind: KioskOrderType, circumstances: OrderCircumstances): boolean {
  const { product, notTakeAway, isShipping, isInWorkingTime } = circumstances;
  if (kind === KioskOrderType.RESERVATION) return !!product?.type && product.type !== ProductType.ALLOW_BOOKING;
  if (kind === KioskOrderType.TAKE_AWAY) return notTakeAway === true;
  return kind === KioskOrderType.SHIPPING && (isShipping === false || !isInWorkingTime);
}
