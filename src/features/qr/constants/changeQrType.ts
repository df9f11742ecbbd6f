/** What a scanned link becomes. */
export const ChangeQrType = {
  ADMIN_CHANGE_BUSINESS_QR: 'ADMIN_CHANGE_BUSINESS_QR',
  ADMIN_CHANGE_QUEUE_QR: 'ADMIN_CHANGE_QUEUE_QR',
  ADMIN_CHANGE_BENEFIT_QR: 'ADMIN_CHANGE_BENEFIT_QR',
  ADMIN_CHANGE_PRODUCT_QR: 'ADMIN_CHANGE_PRODUCT_QR',
  ADMIN_CHANGE_MENU_QR: 'ADMIN_CHANGE_MENU_QR',
  /** Nothing is stored: the scanner only hands the text to its caller. */
  TAKE_QR_LINK: 'TAKE_QR_LINK',
} as const;
export type ChangeQrType = keyof typeof ChangeQrType;

/** The menu item or product whose QR code is changed. */
export interface QrTarget {
  id?: string;
  isUtility?: boolean;
  /** A product's four QR slots. */
  dynamic_links?: readonly string[];
  /** The slot to replace, from 0. */
  index?: number | string;
  /** A product that has no QR code yet. */
  productId?: string;
}
