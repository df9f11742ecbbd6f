/** `value` is a link or the id of a business, depending on the type. */
export interface ShoppingMallChange {
  visible_shopping_mall: string;
  type: string;
  value?: string;
}

/** The dates are "YYYY-MM-DD". */
export interface TovikOrderFilter {
  bill_statuses: readonly string[];
  from_date: string;
  to_date: string;
}
