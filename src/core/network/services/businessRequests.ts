/** What else belongs to a request is up to the screen that sends it. */
export type Fields = Record<string, unknown>;

export interface Page {
  page_number?: number;
  page_count?: number;
}

export type OfShop<Known = unknown> = { business_id: string } & Known & Fields;

/** Records of uploaded files, which go back to the server as it sent them. */
type Files = readonly object[];

/** Fields that are absent stay as they are. */
export type BusinessChange = OfShop<{
  dynamic_link?: string;
  queue_link?: string;
  avatar?: string;
  images?: Files;
  attachment_files?: Files;
  tax_code_file?: Files;
}>;

export type MemberChange = {
  business_id: string;
  member_id: string;
  is_working?: boolean;
  /** A `RoleType`, or the id of a role that the owner has made. */
  business_role_id?: number | string;
};

interface WithPictures {
  images?: Files;
  /** The address of the first picture. */
  avatar?: string;
}

export type ProductChange = { product_id: string; dynamic_links?: readonly (string | null)[] } & WithPictures & Fields;
export type NewProduct = OfShop<WithPictures>;

export type MenuItemChange = { menu_item_id: string; dynamic_link?: string } & WithPictures & Fields;
export type NewMenuItem = OfShop<WithPictures>;

export type EventChange = OfShop<{ event_id: string } & WithPictures>;
export type QrExport = { business_id: string; template_id: string; items: readonly unknown[] };
