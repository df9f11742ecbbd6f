/*
 * Lists the ways a product can be offered, with one set for hotels and another for all other
 * businesses. The rows keep translation keys, which become texts when a list is asked for, and the
 * caller's `renderLeft` decides how they are drawn.
 */
import i18n from '@/core/i18n/i18n';
import type { TextKey } from '@/core/i18n/tables';
import { ProductType } from '../constants/productType';

type Row = readonly [ProductType, title: TextKey, description: TextKey];

/**
 * Shared by both sets, and last in each.
 */
const NOT_SERVED: Row = [ProductType.INACTIVE, 'title_product_create_no_serve', 'title_product_create_no_serve_des'];
const HOTEL_TYPES: readonly Row[] = [
  [ProductType.RENT_AND_STAY, 'title_product_type_hotel_rent_and_stay', 'title_product_type_hotel_rent_and_stay_desc'],
  [ProductType.STAY_ONLY, 'title_product_type_hotel_stay', 'title_product_type_hotel_stay_desc'],
  [ProductType.RENT_ONLY, 'title_product_type_hotel_rent', 'title_product_type_hotel_rent_desc'],
  NOT_SERVED,
];
/**
 * The order of the rows is the order of the choices.
 */
const OTHER_TYPES: readonly Row[] = [
  [ProductType.ALLOW_BOOKING, 'title_product_create_serve', 'title_product_create_serve_des'],
  [ProductType.NOT_ALLOW_BOOKING, 'title_product_create_onsite_serve', 'title_product_create_onsite_serve_des'],
  NOT_SERVED,
];

/** The choices of how a product is served. `renderLeft` draws a choice's title and description. */
export const getProductTypeList = <Element>(
  isHotel: boolean,
  renderLeft: (title: string, description: string) => Element,
) =>
  (isHotel ? HOTEL_TYPES : OTHER_TYPES).map(([id, titleKey, descriptionKey]) => {
    // The title serves twice, as the choice's name and inside its drawn part.
    const name = i18n.t(titleKey);
    return { id, name, leftComponent: renderLeft(name, i18n.t(descriptionKey)) };
  });
