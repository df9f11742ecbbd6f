/*
 * Builds the create functions for things a shop offers, so that saving a form again after a lost
 * answer doesn't leave two copies. `creation` takes three calls per kind (list, create, update)
 * and hands `createOnce` the ids of existing namesakes and a way to find a newer one. When such a
 * copy is found, the form's present fields are sent to it as an update. The kinds differ in how
 * their answers hold the list and in what the update request needs.
 */
import { createOnce } from '@/core/network/createOnce';
import type { NewMenuItem, NewProduct, OfShop } from '@/core/network/services/businessRequests';
import { businessApis } from '@/core/network/services/laterRegistry';
import { DEFAULT_PAGE_COUNT_ALL, DEFAULT_PAGE_NUMBER } from '@/core/utils/globalVariable';
import { removeNullValue } from '@/core/utils/objects';
import { StatusVoucher } from '../constants/vouchers';

const ALL = { page_number: DEFAULT_PAGE_NUMBER, page_count: DEFAULT_PAGE_COUNT_ALL };

interface Named {
  id: string;
  name?: string | null;
}

interface Kind<Request extends OfShop, Answer> {
  /** An answer without data comes as the server's message. */
  list: (business_id: string, name: string) => Promise<readonly Named[] | string | undefined>;
  create: (request: Request) => Promise<Answer>;
  /** Gives what was made to the form's present state: it may have been changed since. */
  update: (id: string, fields: Omit<Request, 'business_id'>, business_id: string) => Promise<Answer>;
}

/** If the answer to the first try was lost, the second one changes what it has made. Other things may have that name too. */
const creation =
  <Request extends OfShop, Answer>(kind: string, { list, create, update }: Kind<Request, Answer>) =>
  (request: Request) => {
    const { business_id, ...fields } = request;
    // Names are compared trimmed on both sides, so "Breakfast " from the form matches a stored
    // "Breakfast". A missing name counts as an empty one and matches entries without a name.
    const name = String(request.name ?? '').trim();
    async function fetchNamesakes() {
      const listed = await list(business_id, name);
      return typeof listed === 'string' ? [] : (listed ?? []).filter(one => (one.name ?? '').trim() === name);
    }
    return createOnce({
      what: `${kind} of ${business_id}: ${name}`,
      // Lets entries that had this name beforehand be told from the one that the first try made.
      readKnown: async () => (await fetchNamesakes()).map(({ id }) => id),
      create: () => create(request),
      // Lists again, since the copy may have appeared after the first listing. Gives undefined
      // when no namesake is new; otherwise the update's answer stands in for that of the create.
      async find(isNew) {
        const copy = (await fetchNamesakes()).find(one => isNew(one));
        return copy && update(copy.id, fields, business_id);
      },
    });
  };

const partOf = <Answer extends object, Field extends keyof Answer>(answer: Answer | string, field: Field) =>
  typeof answer === 'string' ? undefined : answer[field];

export const createProductOnce = creation('product', {
  // The name goes along as a keyword here; the other kinds list without it and leave the choice to
  // the filter in `creation`.
  list: async (business_id, keyword) =>
    partOf(await businessApis.fetchBusinessProductList({ business_id, keyword, ...ALL }), 'products'),
  create: (product: NewProduct) => businessApis.createProduct(product),
  // Without the empty fields, it would keep pictures that have been removed.
  update: (product_id, fields) => businessApis.updateProduct({ images: [], avatar: '', ...fields, product_id }),
});

export const createEventOnce = creation('event', {
  list: async business_id => partOf(await businessApis.fetchListEvent({ business_id, ...ALL }), 'events'),
  create: (request: OfShop) => businessApis.createProductEvent(request),
  // The empty pictures come before the fields, so that pictures in the form replace them. The ids
  // come last, so no field can overwrite them.
  update: (event_id, fields, business_id) =>
    businessApis.updateEvent({ images: [], avatar: '', ...removeNullValue(fields), event_id, business_id }),
});

export const createVoucherOnce = creation('voucher', {
  /** What is new may be running already, or still to come. */
  async list(business_id) {
    const fetchOf = async (status: StatusVoucher) =>
      partOf(await businessApis.fetchListVoucher({ business_id, status, ...ALL }), 'vouchers') ?? [];
    // Pending ones are read first: a voucher that starts between the two requests is then still
    // found among the active ones, while the other order could miss it.
    return [...(await fetchOf(StatusVoucher.pending)), ...(await fetchOf(StatusVoucher.active))];
  },
  create: (request: OfShop) => businessApis.createVoucher(request),
  update: (voucher_id, fields) => businessApis.updateVoucher({ ...fields, voucher_id }),
});

export const createMenuGroupOnce = creation('menu group', {
  list: async business_id => partOf(await businessApis.fetchMenuItemCategory({ business_id }), 'category') ?? undefined,
  create: (request: OfShop) => businessApis.menuGroupCreate(request),
  update: (category_id, fields) => businessApis.menuGroupUpdate({ ...fields, category_id }),
});

export const createMenuItemOnce = creation('menu item', {
  list: business_id => businessApis.fetchMenuList({ business_id }),
  create: (request: NewMenuItem) => businessApis.createMenuItem(request),
  update: (menu_item_id, fields) => businessApis.updateMenuItem({ ...fields, menu_item_id }),
});

export const createMenuOptionOnce = creation('menu option', {
  list: business_id => businessApis.fetchMenuOptions({ business_id }),
  create: (request: OfShop) => businessApis.createMenuOption(request),
  update: (option_id, fields) => businessApis.updateMenuOption({ ...fields, option_id }),
});

export const createStampOnce = creation('stamp card', {
  list: async business_id =>
    partOf(await businessApis.adminFetchStampList({ business_id, ...ALL }), 'stamps') ?? undefined,
  create: (request: OfShop) => businessApis.adminCreateStamp(request),
  update: (stamp_id, fields, business_id) => businessApis.adminUpdateStamp({ ...fields, stamp_id, business_id }),
});
