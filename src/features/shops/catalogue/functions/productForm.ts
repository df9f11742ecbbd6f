/*
 * Turns a stored product into the values of a form, checks them and builds the requests to save
 * them. `productForm` fills gaps with defaults, so the same function also starts a new product or
 * a copy. The two category functions return only the fields that a category changes, for the
 * caller to merge into the form. An update is worked out by comparing the form with the stored
 * product, so the caller has to keep that product until saving.
 */
import i18n from '@/core/i18n/i18n';
import type { ProductCategory, ProductModel, WeekdayPrice } from '@/core/network/answers/products';
import type { Rules } from '@/core/ui/forms/useCheckedForm';
import { yupRequired } from '@/core/utils/formRules';
import { convertFileModelToFileSelected } from '@/core/utils/objects';
import type { FileList } from '@/features/media/functions/selectedFile';
import { REGEX_BUSINESS_NAME } from '@/features/shops/business/constants/businessProfile';
import { DEFAULT_WEEK_DAY } from '@/features/shops/business/constants/dayOfWeek';
import { ProductTimeMode } from '../constants/products';
import { canRentByHour, canRentByNight, getDynamicLinkProduct, getInitQrCodeDataList } from './productRules';

/** A price on some days of the week. */
export interface PriceOfDays {
  price: number;
  days_of_week: number[];
}

export interface ChosenAmenity {
  id: string | number;
  name?: string | null;
  type?: string | null;
  is_default?: boolean | null;
  /**
   * Sorting by `sortUtility` puts the latest of these first.
   */
  selected_at: Date;
}

export interface ProductForm {
  imagesSelected: FileList;
  name: string;
  description: string;
  working_time: string;
  start_time: string;
  end_time: string;
  utilities: ChosenAmenity[];
  standard_num_of_person: number;
  capacity: number;
  type: string;
  /**
   * Null marks a place that has no code yet.
   */
  dynamic_links: (string | null)[];
  category_ids: string[];
  added_fee_per_person: number;
  price_per_day_settings: PriceOfDays[];
  price_per_hour_settings: PriceOfDays[];
  price_adjustments: string[];
}

export type FormProduct = Partial<ProductModel>;

export const ProductFormMode = { CREATE: 'CREATE', UPDATE: 'UPDATE', DUPLICATE: 'DUPLICATE' } as const;
export type ProductFormMode = (typeof ProductFormMode)[keyof typeof ProductFormMode];

/** A product without an id is a copy that is still to be created. */
export function getScreenType(product?: FormProduct): ProductFormMode {
  // The id is tested for truth here and for the links in `productForm`, so both agree on what a
  // copy is.
  if (!product) return ProductFormMode.CREATE;
  return product.id ? ProductFormMode.UPDATE : ProductFormMode.DUPLICATE;
}

/** One price for the whole week. */
export const sameEveryDay = (price?: number | null): PriceOfDays[] => [
  { price: price ?? 0, days_of_week: [...DEFAULT_WEEK_DAY] },
];

/**
 * The lists of days are copied, so editing the form does not change the stored product. A missing
 * price becomes 0 and missing days an empty list.
 */
const prices = (stored?: readonly WeekdayPrice[] | null): PriceOfDays[] =>
  (stored ?? []).map(({ price, days_of_week }) => ({ price: price ?? 0, days_of_week: [...(days_of_week ?? [])] }));

/** The form as it starts. */
export function productForm(product: FormProduct = {}, now = Date.now()): ProductForm {
  // Most gaps are filled only for null or undefined, but an empty `working_time` also becomes the
  // business hours. The amenities get dates one millisecond apart to keep them distinct: with
  // `now` at 1000, three of them get 1000, 1001 and 1002, and the last would lead under
  // `sortUtility`.
  return {
    imagesSelected: convertFileModelToFileSelected(product.images) as FileList,
    name: product.name ?? '',
    description: product.description ?? '',
    working_time: product.working_time || ProductTimeMode.BUSINESS_TIME,
    start_time: product.start_time ?? '',
    end_time: product.end_time ?? '',
    utilities: (product.utilities ?? []).map(({ id, name, type, is_default }, position) => ({
      id,
      name,
      type,
      is_default,
      selected_at: new Date(now + position),
    })),
    standard_num_of_person: product.standard_num_of_person ?? 2,
    capacity: product.capacity ?? 4,
    type: product.type ?? '',
    // A printed code leads to one product, so a copy starts without the codes of the original.
    dynamic_links: product.id
      ? [...getDynamicLinkProduct(product.dynamic_links as (string | null)[] | undefined)]
      : getInitQrCodeDataList(),
    category_ids: (product.categories ?? []).map(({ id }) => id),
    added_fee_per_person: product.added_fee_per_person ?? 0,
    price_per_day_settings: prices(product.price_per_day_settings),
    price_per_hour_settings: prices(product.price_per_hour_settings),
    price_adjustments: (product.price_adjustments ?? []).map(({ id }) => id),
  };
}

/**
 * One object shared by all who import it, so copy it before changing anything.
 */
export const EMPTY_PRODUCT = productForm({}, 0);

/** What a form without a category gets. Prices that the product has already are kept. */
export const withFirstCategory = (form: ProductForm, { id, price_per_day, price_per_hour }: ProductCategory) => ({
  category_ids: [id],
  price_per_day_settings: form.price_per_day_settings.length
    ? form.price_per_day_settings
    : sameEveryDay(price_per_day),
  price_per_hour_settings: form.price_per_hour_settings.length
    ? form.price_per_hour_settings
    : sameEveryDay(price_per_hour),
});

/** A category that the owner chooses brings its own prices. */
export const withCategory = (category_ids: string[], { price_per_day, price_per_hour }: ProductCategory) => ({
  category_ids,
  price_per_day_settings: sameEveryDay(price_per_day),
  price_per_hour_settings: sameEveryDay(price_per_hour),
});

/**
 * Makes a check that looks at the type of the product as well as at the list. An empty hourly list
 * passes for STAY_ONLY and fails for RENT_ONLY. The message is translated when the check fails,
 * not when the rules are built.
 */
const needsPrice =
  (isNeeded: (type: string) => boolean, message: string) =>
  (list: readonly PriceOfDays[], { type }: ProductForm): true | string =>
    !isNeeded(type) || list.length > 0 || i18n.t(message);

const hasName = yupRequired('invalid_product_create_name');

/**
 * The second argument of a rule is the whole form, which lets one field be judged by another.
 * `isHotel` comes from outside because the form does not hold it.
 */
export const productRules = (isHotel: boolean): Rules<ProductForm> => ({
  // Blanks around the name are ignored for the pattern, as the requests trim them anyway.
  name: name => (REGEX_BUSINESS_NAME.test(name.trim()) ? hasName(name) : i18n.t('invalid_product_name_number_text')),
  working_time: yupRequired('invalid_product_create_working_time'),
  // Equal numbers pass: a room for 2 may include 2 in its price.
  capacity: (most, { standard_num_of_person }) =>
    most >= standard_num_of_person || i18n.t('invalid_product_create_num_of_person'),
  type: yupRequired('invalid_product_create_type'),
  category_ids: ids => !isHotel || ids.length > 0 || i18n.t('invalid_product_category_select'),
  price_per_hour_settings: needsPrice(canRentByHour, 'invalid_product_hotel_price_per_hour_required'),
  price_per_day_settings: needsPrice(canRentByNight, 'invalid_product_hotel_price_per_day_required'),
});

/**
 * These are trimmed in both requests and compared in an update. A new text field that is missing
 * here would be created untrimmed and its changes left out of updates.
 */
const TEXTS = ['name', 'description', 'working_time', 'start_time', 'end_time'] as const;
/**
 * Compared as they stand, without a default for the stored side: a product without a capacity gets
 * the form's 4 sent.
 */
const VALUES = ['capacity', 'added_fee_per_person', 'standard_num_of_person', 'type'] as const;

const trimmed = (form: ProductForm) => Object.fromEntries(TEXTS.map(field => [field, form[field].trim()]));

/**
 * The trimmed texts must come after the form to replace the raw ones, and likewise the amenity ids
 * after the full amenities.
 */
export const getCreateRequest = (form: ProductForm, business_id: string) => ({
  ...form,
  ...trimmed(form),
  business_id,
  utilities: form.utilities.map(({ id }) => id),
});

/** Texts and numbers only if they have changed. */
export function getUpdateRequest(form: ProductForm, product: FormProduct, business_id: string) {
  const texts = trimmed(form);
  // A missing stored text counts as empty, so an untouched empty field is not sent. A missing
  // `working_time` is, because the form has filled it with 'business_time'.
  const changed = [
    ...TEXTS.filter(field => texts[field] !== (product[field] ?? '')).map(field => [field, texts[field]]),
    ...VALUES.filter(field => form[field] !== product[field]).map(field => [field, form[field]]),
  ];
  // The lists go along whether they have changed or not. `images` are the stored pictures,
  // `imagesSelected` those now in the form.
  return {
    ...(Object.fromEntries(changed) as Partial<ProductForm>),
    business_id,
    product_id: product.id ?? '',
    images: product.images ?? [],
    imagesSelected: form.imagesSelected,
    utilities: form.utilities.map(({ id }) => id),
    category_ids: form.category_ids,
    price_per_day_settings: form.price_per_day_settings,
    price_per_hour_settings: form.price_per_hour_settings,
    price_adjustments: form.price_adjustments,
    dynamic_links: form.dynamic_links,
  };
}
