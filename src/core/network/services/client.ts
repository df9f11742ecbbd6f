/*
 * Binds the customer-side paths to typed calls on `Service`: the caller's object is posted, and
 * the answer passes through the shape named in `answers`. How much a caller learns from the result
 * depends on that shape. `anything` names no record, so the screen has to interpret the content
 * itself, while the record shapes stand inside `orMessage` or `ofChange`, apart from the menu
 * list. The class adds no state, and its calls don't rely on each other.
 */
import { BusinessModel, ShopRecord } from '../answers/business';
import {
  CustomerHomeAnswer,
  FranchisesAnswer,
  ProductDetailAnswer,
  SavedReview,
  ShopSearchAnswer,
} from '../answers/customers';
import { CustomerMenuAnswer } from '../answers/menus';
import { ProductsAnswer } from '../answers/products';
import { VoucherModel } from '../answers/vouchers';
import { anything, ofChange, orMessage, unread } from '../shapes';
import { BusinessPath } from './business';
import type { Fields, Page } from './businessRequests';
import { ClientPath } from './clientPath';
import { Service } from './Service';

/**
 * `Fields` accepts any key with any value, so a request typed with it alone is hardly checked by
 * the compiler. In `Page & Fields` the two page fields have to be numbers, but a misspelled
 * `page_nubmer` still compiles, as it counts as one more free field.
 */
export class ClientApisImpl extends Service {
  // --- Home, feed and announcements ---

  fetchHomeData = this.post<Fields>(ClientPath.CLIENT_HOME_DATA).answers(orMessage(CustomerHomeAnswer));
  fetchAdvertiseBanner = this.call(ClientPath.CLIENT_HOME_ADVERTISE_BANNER).answers(anything);
  fetchAdvertiseFeatured = this.post<Fields>(ClientPath.CLIENT_HOME_ADVERTISE_FEATURED).answers(anything);
  fetchNewFeedData = this.post<Page & Fields>(ClientPath.FETCH_CLIENT_NEW_FEED_DATA).answers(anything);
  fetchUserNewFeedData = this.post<Page & Fields>(ClientPath.FETCH_CLIENT_USER_NEW_FEED_DATA).answers(anything);
  clientLikeNewFeed = this.post<{ review_id: string }>(ClientPath.CLIENT_LIKE_NEW_FEED).answers(unread);
  /**
   * Liking and unliking are separate paths and not one toggle, so the caller must know which state
   * the review is in.
   */
  clientUnLikeNewFeed = this.post<{ review_id: string }>(ClientPath.CLIENT_UN_LIKE_NEW_FEED).answers(unread);
  clientFetchAnnouncementDetail = this.post<Fields>(ClientPath.CLIENT_ANNOUNCEMENT_DETAIL).answers(anything);

  // --- Businesses, products, menus and search ---

  clientGetDetailBusiness = this.post<Fields>(ClientPath.CLIENT_GET_BUSINESS_DETAIL).answers(orMessage(BusinessModel));
  fetchProductsInBusiness = this.post<Fields>(ClientPath.CLIENT_FETCH_PRODUCT_LIST_IN_BUSINESS).answers(anything);
  fetchProductDetail = this.post<Fields>(ClientPath.CLIENT_FETCH_PRODUCT_DETAIL).answers(
    orMessage(ProductDetailAnswer),
  );
  fetchBookingProductDetail = this.post<Fields>(ClientPath.CLIENT_FETCH_BOOKING_PRODUCT_DETAIL).answers(anything);
  /**
   * This list and the three that follow share `ProductsAnswer`, so a change to that shape reaches
   * all four.
   */
  fetchProductDiscountList = this.post<Page & Fields>(ClientPath.CLIENT_PRODUCT_DISCOUNTING_LIST).answers(
    orMessage(ProductsAnswer),
  );
  fetchProductSuggestionList = this.post<Page & Fields>(ClientPath.CLIENT_PRODUCT_SUGGESTION_LIST).answers(
    orMessage(ProductsAnswer),
  );
  fetchHomeProductList = this.post<Page & Fields>(ClientPath.CLIENT_HOME_PRODUCT_LIST).answers(
    orMessage(ProductsAnswer),
  );
  fetchProductByVoucherId = this.post<Page & Fields>(ClientPath.CLIENT_FETCH_PRODUCT_BY_VOUCHER).answers(
    orMessage(ProductsAnswer),
  );
  requestProductViewed = this.post<{ product_id: string }>(ClientPath.CLIENT_PRODUCT_VIEW).answers(anything);
  /**
   * The path comes from `BusinessPath`, not `ClientPath`, so a change to that constant for the
   * business side also moves this call.
   */
  fetchProductPrice = this.post(BusinessPath.FETCH_PRICE_ADJUSTMENT_LIST);
  /**
   * `CustomerMenuAnswer` stands without `orMessage`, unlike the product and search answers around
   * it, so the caller's handling of those results can't simply be copied here.
   */
  fetchMenuList = this.post<{ business_id: string }>(ClientPath.CLIENT_FETCH_MENU_LIST).answers(CustomerMenuAnswer);
  fetchMenuDetail = this.post(ClientPath.CLIENT_FETCH_MENU_DETAIL);
  fetchFacilityList = this.post(ClientPath.FETCH_FACILITY_LIST);
  searchProduct = this.post<Page & Fields>(ClientPath.CLIENT_SEARCH_ADVANCE).answers(orMessage(ShopSearchAnswer));
  searchSuggestion = this.post<Fields>(ClientPath.CLIENT_SEARCH_SUGGESTION).answers(anything);
  searchNearBy = this.post(ClientPath.CLIENT_SEARCH_NEAR_BY);

  // --- Bookings and queues ---

  clientCheckCanBook = this.post(ClientPath.CLIENT_CHECK_CAN_BOOK);
  createBooking = this.post<Fields>(ClientPath.CLIENT_BOOKING_CREATE).answers(anything);
  fetchBookingDetail = this.post<{ booking_id: string }>(ClientPath.CLIENT_BOOKING_DETAIL).answers(anything);
  /**
   * The shape inside `ofChange` is `ShopRecord` and not a booking. A screen that shows the
   * cancelled booking has to read it with `fetchBookingDetail`.
   */
  clientCancelBooking = this.post<Fields>(ClientPath.CLIENT_BOOKING_CANCEL).answers(ofChange(ShopRecord));
  fetchClientProductBookingTimes = this.post(ClientPath.CLIENT_PRODUCT_BOOKING_TIMES);
  fetchQueueList = this.post(ClientPath.QUEUE_FETCH_LIST);
  fetchQueueDetail = this.post(ClientPath.QUEUE_FETCH_DETAIL);
  createQueue = this.post(ClientPath.QUEUE_CREATE);
  cancelQueue = this.post(ClientPath.QUEUE_CANCEL);
  delayQueue = this.post(ClientPath.QUEUE_DELAY);

  // --- Reviews ---

  fetchClientBookRatedList = this.post<Page>(ClientPath.CLIENT_BOOK_RATED_LIST).answers(anything);
  createBookRateComment = this.post<Fields>(ClientPath.CLIENT_CREATE_BOOK_RATE_COMMENT).answers(ofChange(SavedReview));
  /**
   * The answer has the same shape as for `createBookRateComment`, so a form can treat both results
   * alike. With `Fields` as the request type, the compiler doesn't ask for the id of the review
   * that is to change.
   */
  updateBookRateComment = this.post<Fields>(ClientPath.CLIENT_UPDATE_BOOK_RATE_COMMENT).answers(ofChange(SavedReview));
  deleteBookRateComment = this.post<{ review_id: string }>(ClientPath.CLIENT_DELETE_BOOK_RATE_COMMENT).answers(unread);
  fetchClientBusinessRateList = this.post<Fields>(ClientPath.CLIENT_FETCH_BUSINESS_RATE_LIST).answers(anything);
  /**
   * Rated and not yet rated bookings are two lists, each paged on its own, so a new rating can
   * make both of them stale.
   */
  fetchClientBookNotRatedYetList = this.post<Page>(ClientPath.CLIENT_BOOK_NOT_RATED_YET_LIST).answers(anything);
  fetchClientProductRateList = this.post<Fields>(ClientPath.CLIENT_PRODUCT_RATE_LIST).answers(anything);

  // --- Vouchers, rewards, payment and benefits ---

  fetchVoucherList = this.post<Fields>(ClientPath.CLIENT_VOUCHER_LIST).answers(anything);
  getVoucherByCode = this.post<Fields>(ClientPath.CLIENT_GET_VOUCHER_BY_CODE).answers(anything);
  /**
   * Fetched by id, the voucher is decoded with `VoucherModel`, while `getVoucherByCode` leaves its
   * answer as `anything`. Code that handles both can't rely on the same checks.
   */
  fetchVoucherDetail = this.post<{ voucher_id: string }>(ClientPath.CLIENT_FETCH_VOUCHER_DETAIL).answers(
    orMessage(VoucherModel),
  );
  clientFetchListVoucherOrder = this.post<Fields>(ClientPath.CLIENT_VOUCHER_ORDER_LIST).answers(anything);
  fetchStampList = this.post<Fields>(ClientPath.CLIENT_GET_STAMP_LIST).answers(anything);
  clientFetchBusinessRewards = this.post(ClientPath.CLIENT_FETCH_REWARDS_BUSINESS);
  fetchPaymentMethodList = this.post<Fields>(ClientPath.CLIENT_FETCH_PAYMENT_METHOD_LIST).answers(anything);
  clientUserBenefitSettingDetail = this.call(ClientPath.USER_BENEFIT_SETTING_DETAIL);
  updateUserBenefitSetting = this.post(ClientPath.USER_UPDATE_BENEFIT_SETTING);

  // --- Franchise brands, posts, news, banners and the goods mall ---

  fetchFollowingFranchiseBusinessList = this.post<object>(ClientPath.FETCH_FOLLOWING_FRANCHISE_BUSINESS_LIST).answers(
    orMessage(FranchisesAnswer),
  );
  /**
   * From here to the end of the section the lines give only a path. With no request type and no
   * answer shape, they don't show what to send or what comes back, so that has to be known before
   * one of them is called from a new place.
   */
  fetchFranchiseDashboardData = this.post(ClientPath.FETCH_FRANCHISE_DASHBOARD_DATA);
  fetchFranchiseHomeData = this.post(ClientPath.FETCH_FRANCHISE_HOME_DATA);
  fetchHomeFranchiseHotPlaceList = this.post(ClientPath.FETCH_FRANCHISE_HOME_BRAND_HOT_PLACE_LIST);
  fetchHomeFranchiseNationWideList = this.post(ClientPath.FETCH_FRANCHISE_HOME_BRAND_NATION_WIDE_LIST);
  fetchGoodsMall = this.post(ClientPath.FETCH_GOODS_MALL_DATA);
  fetchGoodsMallCategory = this.post(ClientPath.FETCH_GOODS_MALL_CATEGORY_DATA);
  fetchFranchisePostList = this.post(ClientPath.FETCH_FRANCHISE_BUSINESS_LIST);
  fetchHomeFranchisePostList = this.post(ClientPath.FETCH_FRANCHISE_HOME_POST_LIST);
  fetchFranchisePostDetail = this.post(ClientPath.FETCH_FRANCHISE_POST_DETAIL);
  fetchHomeFranchisePostDetail = this.post(ClientPath.FETCH_FRANCHISE_HOME_POST_DETAIL);
  fetchHomeFranchiseNewsList = this.post(ClientPath.FETCH_FRANCHISE_HOME_NEWS_LIST);
  fetchHomeFranchiseNewsDetail = this.post(ClientPath.FETCH_FRANCHISE_HOME_NEWS_DETAIL);
  fetchHomeFranchiseBannerList = this.post(ClientPath.FETCH_FRANCHISE_HOME_BANNER_LIST);
  fetchGoodsMallBannerList = this.post(ClientPath.FETCH_GOODS_MALL_BANNER_LIST);
  fetchHomeFranchiseBannerDetail = this.post(ClientPath.FETCH_FRANCHISE_HOME_BANNER_DETAIL);
  fetchGoodsMallBannerDetail = this.post(ClientPath.FETCH_GOODS_MALL_BANNER_DETAIL);

  // --- Votes and reports ---

  fetchClientVoteList = this.post(ClientPath.FETCH_CLIENT_VOTE_LIST);
  fetchClientVoteListBusinessByType = this.post(ClientPath.FETCH_CLIENT_VOTE_LIST_BY_TYPE);
  clientVoteBusiness = this.post(ClientPath.CLIENT_VOTE_BUSINESS);
  /**
   * Unlike `reportGroup` of the chat service, whose request type lists its fields, this call
   * accepts any fields, so the screen alone decides what a report holds.
   */
  clientReport = this.post<Fields>(ClientPath.CLIENT_REPORT).answers(anything);
}
