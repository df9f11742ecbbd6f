/*
 * Maps each kind of empty state to a picture and two translation keys. `looks` holds one entry per
 * enum member, built by `look` from full keys or by `own` from a shared stem. The three getters
 * read it through `lookOf`, which puts the default entry in place of an unknown or absent type.
 * Keys are returned untranslated, so the caller has to pass them to `t`.
 */
import type { EmptyPicture } from '../pictures/emptyPictures';

/** The kinds of empty state. */
export enum EmptyScreenType {
  /**
   * Members are numbered from 0 in this order, so inserting one in the middle shifts the values of
   * those after it.
   */
  DEFAULT,
  PRODUCT_MANAGER,
  LOYAL_CUSTOMERS,
  VOUCHER,
  BOOKING_HISTORY,
  MY_BOOKING,
  FLOWING,
  FAVOURITE,
  REVIEW,
  EVENT,
  REVIEW_BUSINESS,
  SEARCH_RESULT,
  MENU_GROUP_CREATE,
  NOT_PERMISSION,
  FRANCHISE_POST,
  BUSINESS,
  TOVIK_POS,
  FRANCHISE_NATION_WIDE,
  FRANCHISE_HOT_PLACE,
  GOODS_MALL_BANNER,
  NOT_BUSINESS_VOTE,
  POINT_MALL_BANNER,
  FOLDER,
  FOLDER_MYSELF,
  VERERIZI,
  IMAGES,
  SEARCH,
}

interface EmptyLook {
  picture: EmptyPicture;
  /** Translation keys; an empty key shows no text. */
  title: string;
  description: string;
}

/**
 * With a picture alone, only the general description shows: look('box') has the title '' and the
 * description 'title_app_empty'.
 */
const look = (picture: EmptyPicture, title = '', description = 'title_app_empty'): EmptyLook => ({
  picture,
  title,
  description,
});

/** A look whose title and description keys are both derived from `key`. */
const own = (picture: EmptyPicture, key: string, ending = '_description') =>
  look(picture, `title_empty_screen_${key}`, `title_empty_screen_${key}${ending}`);

/**
 * Also the key that `own` builds for FOLDER from 'folder' and '_des', so rewording its translation
 * changes four looks.
 */
const FOLDER_DESCRIPTION = 'title_empty_screen_folder_des';

/**
 * The Record type makes the compiler demand an entry for each member. The ending has to match the
 * translation tables: own('businesses', 'business', '_des') gives 'title_empty_screen_business'
 * and 'title_empty_screen_business_des'.
 */
const looks: Record<EmptyScreenType, EmptyLook> = {
  [EmptyScreenType.DEFAULT]: look('box'),
  [EmptyScreenType.PRODUCT_MANAGER]: own('products', 'product_manager'),
  [EmptyScreenType.LOYAL_CUSTOMERS]: own('loyalCustomers', 'loyal_customers'),
  [EmptyScreenType.VOUCHER]: own('vouchers', 'voucher'),
  [EmptyScreenType.BOOKING_HISTORY]: own('bookingHistory', 'booking_history'),
  [EmptyScreenType.MY_BOOKING]: own('myBookings', 'my_booking'),
  [EmptyScreenType.FLOWING]: own('followed', 'following'),
  [EmptyScreenType.FAVOURITE]: own('favourites', 'favourite'),
  [EmptyScreenType.REVIEW]: look('reviews', 'title_empty_screen_review', FOLDER_DESCRIPTION),
  [EmptyScreenType.EVENT]: own('events', 'event'),
  [EmptyScreenType.REVIEW_BUSINESS]: look('businessReviews', 'title_empty_screen_review_business', FOLDER_DESCRIPTION),
  [EmptyScreenType.SEARCH_RESULT]: look('searchResults', 'title_empty_screen_search_result', FOLDER_DESCRIPTION),
  [EmptyScreenType.MENU_GROUP_CREATE]: look('menuGroups'),
  [EmptyScreenType.NOT_PERMISSION]: look('noPermission', '', ''),
  [EmptyScreenType.FRANCHISE_POST]: own('franchisePosts', 'franchise_post'),
  [EmptyScreenType.BUSINESS]: own('businesses', 'business', '_des'),
  [EmptyScreenType.TOVIK_POS]: look('pointOfSale'),
  [EmptyScreenType.FRANCHISE_NATION_WIDE]: own('nationwide', 'nationwide', '_des'),
  [EmptyScreenType.FRANCHISE_HOT_PLACE]: own('hotPlaces', 'franchise_hot_place', '_des'),
  [EmptyScreenType.GOODS_MALL_BANNER]: look('box', '', 'title_empty_screen_goods_mall_description'),
  [EmptyScreenType.NOT_BUSINESS_VOTE]: own('businesses', 'business_vote', '_des'),
  [EmptyScreenType.POINT_MALL_BANNER]: own('pointMall', 'point_mall', '_des'),
  [EmptyScreenType.FOLDER]: own('customerChats', 'folder', '_des'),
  [EmptyScreenType.FOLDER_MYSELF]: own('memoFolder', 'folder_myself', '_des'),
  [EmptyScreenType.VERERIZI]: look('planner', 'msg_app_feature_developing'),
  [EmptyScreenType.IMAGES]: look('images', 'title_empty_screen_image'),
  [EmptyScreenType.SEARCH]: look('search', 'title_empty_screen_search'),
};

/** A value outside the table counts as the default. */
const lookOf = (type?: number): EmptyLook => looks[type as EmptyScreenType] ?? looks[EmptyScreenType.DEFAULT];

export const getPictureName = (type?: number) => lookOf(type).picture;
/**
 * With `||` instead of `??`, an empty title also gives way to the title of the type.
 */
export const getTitle = (title?: string, type?: number) => title || lookOf(type).title;
export const getDes = (type?: number) => lookOf(type).description;
