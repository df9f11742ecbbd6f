/*
 * Defines the rows of the owner's action sheets as pairs of an id and a text key. `rowsOf` only
 * stores the pairs and returns a function, so a sheet must call it when it opens to get translated
 * names. Rows appear in the order in which the pairs are written.
 */
import i18n from '@/core/i18n/i18n';
import type { TextKey } from '@/core/i18n/tables';
import { TypeVoucher, UpdateVoucherType } from '@/features/shops/business/constants/vouchers';
import { ProductMenuType } from '../constants/products';

/** The rows of an action sheet, in the language of the moment. */
const rowsOf =
  <Id extends string | number>(...rows: readonly (readonly [Id, TextKey])[]) =>
  () =>
    rows.map(([id, key]) => ({ id, name: i18n.t(key) }));

/**
 * Shared by two lists, so that their rows for deleting can't drift apart. `as const` keeps it a
 * pair, which `rowsOf` demands.
 */
const DELETE = [UpdateVoucherType.DELETE, 'title_voucher_manager_delete_voucher'] as const;

export const getUpdateVoucherMenuList = rowsOf<UpdateVoucherType>(
  [UpdateVoucherType.EDIT, 'title_voucher_manager_edit_voucher'],
  DELETE,
  [UpdateVoucherType.SHARE, 'title_voucher_manager_share_voucher'],
);
export const getDeleteVoucherMenuList = rowsOf<UpdateVoucherType>(DELETE);
export const getCreateVoucherMenuList = rowsOf<TypeVoucher>(
  [TypeVoucher.VoucherForBusiness, 'title_voucher_manager_voucher_all_business'],
  [TypeVoucher.VoucherForProduct, 'title_voucher_manager_voucher_product'],
);

const EDIT = [ProductMenuType.EDIT, 'menu_product_edit'] as const;

/**
 * A product on display can be hidden, and a hidden one displayed; editing is offered for both.
 */
export const getProductDisplayMenuList = rowsOf<ProductMenuType>([ProductMenuType.HIDDEN, 'menu_product_hidden'], EDIT);
export const getProductHiddenMenuList = rowsOf<ProductMenuType>(
  [ProductMenuType.DISPLAY, 'menu_product_display'],
  EDIT,
);
export const getProductMenuList = rowsOf<ProductMenuType>([ProductMenuType.DUPLICATE, 'menu_product_duplicate']);
