/*
 * Shapes for what a customer gets to see: the home page, products, search results, reviews,
 * vouchers and followed shops. They mostly combine the product, business and voucher shapes of the
 * neighbouring modules, so a change to one of those reaches several answers here. Nearly all
 * fields are optional, and callers must cope with their absence.
 */
import { code, id, label, list, listOrNone, number, openRecord, record, text, type Decoded } from '../shapes';
import { BusinessModel } from './business';
import { UploadedFile } from './files';
import { BusinessCategory } from './nearby';
import { ProductModel } from './products';
import { VoucherModel } from './vouchers';

export const CustomerHomeAnswer = openRecord(
  {},
  {
    categories: list(BusinessCategory),
    suggestion_products: list(ProductModel),
    discounting_products: list(ProductModel),
  },
);
export type CustomerHomeAnswer = Decoded<typeof CustomerHomeAnswer>;

/**
 * Even `product` is optional, so an answer can be decoded and still have nothing to show.
 */
export const ProductDetailAnswer = openRecord({}, { product: ProductModel, related_products: list(ProductModel) });
export type ProductDetailAnswer = Decoded<typeof ProductDetailAnswer>;

export const ShopSearchAnswer = openRecord({}, { products: list(ProductModel), businesses: list(BusinessModel) });
export type ShopSearchAnswer = Decoded<typeof ShopSearchAnswer>;

/** What has been stored of a review. `booking` is the id of the booking that it is about. */
export const SavedReview = openRecord(
  {},
  { booking: code, review_id: code, star_number: number, images: list(UploadedFile), message: text },
);
export type SavedReview = Decoded<typeof SavedReview>;

/**
 * `total` may be missing although vouchers are there, so it can't be relied on as their count.
 */
export const SavedVouchersAnswer = openRecord({}, { vouchers: list(VoucherModel), total: number });
export type SavedVouchersAnswer = Decoded<typeof SavedVouchersAnswer>;

export const FollowedShopsAnswer = record({}, { following_business: listOrNone(BusinessModel) });
export type FollowedShopsAnswer = Decoded<typeof FollowedShopsAnswer>;

/** The same field holds a record here, and a list above. */
export const FavouritesAnswer = openRecord(
  {},
  {
    favorite_products: openRecord({}, { products: list(ProductModel) }),
    following_business: openRecord({}, { businesses: list(BusinessModel) }),
  },
);
export type FavouritesAnswer = Decoded<typeof FavouritesAnswer>;

export const StampShopsAnswer = openRecord({}, { businesses: list(BusinessModel) });

/** The brands that everybody is offered, and those that the person follows. */
export const FranchisesAnswer = openRecord(
  {},
  { default_businesses: list(BusinessModel), following_businesses: list(BusinessModel) },
);
export type FranchisesAnswer = Decoded<typeof FranchisesAnswer>;

/**
 * `id` is among the optional fields here, unlike in the business shapes, so a guest may be decoded
 * without one.
 */
export const GuestProfileAnswer = openRecord({}, { user: openRecord({}, { id, name: label }) });
export type GuestProfileAnswer = Decoded<typeof GuestProfileAnswer>;
