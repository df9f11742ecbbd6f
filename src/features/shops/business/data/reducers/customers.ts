/*
 * Reducers for a shop's customers: pages of them as they are fetched, and a new type set for one
 * of them. The booked customers are kept as a whole answer with counts, the loyal, restricted and
 * boom customers as plain lists by business id. `listsOf` picks among those three; when a page
 * arrives with a screen type it doesn't know, the page belongs to the booked customers. A customer
 * can be in two lists at once, so a change of type is written to both.
 */
import type { PayloadAction } from '@reduxjs/toolkit';
import type { CustomerModel, CustomersAnswer } from '@/core/network/answers/shopPeople';
import { DEFAULT_PAGE_NUMBER } from '@/core/utils/globalVariable';
import { CustomerScreenType, MyCustomerType } from '../../constants/customers';
import type { BusinessState } from '../businessReducer';
import { withPage, type OfBusiness } from './lists';

/** The three lists beside the booked customers, by the screen that shows them. */
const listsOf = ({ loyalCustomer, limitedCustomer, boomCustomer }: BusinessState, screenType?: string | null) =>
  new Map<unknown, Record<string, CustomerModel[]>>([
    [CustomerScreenType.RANK, loyalCustomer],
    // A caller may name the list after its customers' type.
    [MyCustomerType.LOYAL, loyalCustomer],
    [CustomerScreenType.RESTRICTED, limitedCustomer],
    [CustomerScreenType.BOOM, boomCustomer],
  ]).get(screenType);

interface TypeChange {
  businessId?: string | null;
  uid?: string | null;
  old_customer_type?: string | null;
  new_customer_type?: string | null;
  screen_type?: string | null;
}

export const customers = {
  fetchBookedCustomerSuccess(
    state: BusinessState,
    { payload }: OfBusiness<{ pageNumber?: number; screenType?: string | null; data: CustomersAnswer }>,
  ) {
    const { businessId, pageNumber, screenType, data } = payload;
    if (!businessId) return;
    const isFirst = pageNumber === DEFAULT_PAGE_NUMBER;
    const lists = listsOf(state, screenType);
    if (lists) {
      lists[businessId] = withPage(lists[businessId], data.customers, isFirst);
      return;
    }
    const booked = state.bookedCustomer[businessId];
    // The first page replaces the whole answer and thereby the counts; later pages add just their
    // customers.
    if (isFirst || !booked) state.bookedCustomer[businessId] = data;
    else booked.customers.push(...data.customers);
  },

  /** An owner has set another type for a customer. The counts are those of the booked customers. */
  setCustomerTypeSuccess(state: BusinessState, { payload }: PayloadAction<TypeChange>) {
    const { businessId, uid, old_customer_type, new_customer_type, screen_type } = payload;
    const booked = state.bookedCustomer[businessId ?? ''];
    if (!booked) return;

    // From LOYAL to RESTRICTED, counts of 5 and 2 become 4 and 3. Other types change neither
    // count, and a missing count starts at 0.
    const count = (type: string | null | undefined, change: number) => {
      if (type === MyCustomerType.LOYAL) booked.loyal_customers = (booked.loyal_customers ?? 0) + change;
      if (type === MyCustomerType.RESTRICTED) booked.restricted_customers = (booked.restricted_customers ?? 0) + change;
    };
    count(old_customer_type, -1);
    count(new_customer_type, 1);

    // The normal screen needs no list of its own, as the booked customers are gone through below
    // anyway. A screen type that `listsOf` doesn't know falls back to the boom customers.
    const shown = screen_type === CustomerScreenType.NORMAL ? [] : (listsOf(state, screen_type) ?? state.boomCustomer);
    for (const customer of [...(Array.isArray(shown) ? shown : (shown[businessId!] ?? [])), ...booked.customers]) {
      if (customer.user.id === uid) customer.customer_type = new_customer_type || MyCustomerType.NORMAL;
    }
  },
};
