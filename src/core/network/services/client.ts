import { BusinessPath } from './business';
import { Service } from './Service';

export const ClientPath = {
  CLIENT_HOME_DATA: 'client/home/data',
  CLIENT_HOME_ADVERTISE_BANNER: 'client/advertise/banner',
  CLIENT_HOME_ADVERTISE_FEATURED: 'client/product/outstanding-list',
  FETCH_CLIENT_NEW_FEED_DATA: 'client/news-feed/v2',
  FETCH_CLIENT_USER_NEW_FEED_DATA: 'client/review/v2/user-reviews',
  CLIENT_LIKE_NEW_FEED: 'client/review/v2/like',
  CLIENT_UN_LIKE_NEW_FEED: 'client/review/v2/unlike',
  CLIENT_ANNOUNCEMENT_DETAIL: 'client/announcement/detail',
  CLIENT_GET_BUSINESS_DETAIL: 'client/profile/detail',
  CLIENT_FETCH_PRODUCT_LIST_IN_BUSINESS: 'client/product/list',
  CLIENT_FETCH_PRODUCT_DETAIL: 'client/product/detail',
  CLIENT_FETCH_BOOKING_PRODUCT_DETAIL: 'client/product/booking-product',
  CLIENT_PRODUCT_DISCOUNTING_LIST: 'client/product/discounting-list',
  CLIENT_PRODUCT_SUGGESTION_LIST: 'client/product/suggestion-list',
  CLIENT_HOME_PRODUCT_LIST: 'client/product/home-list',
  CLIENT_FETCH_PRODUCT_BY_VOUCHER: 'client/product/voucher-product-list',
  CLIENT_PRODUCT_VIEW: 'client/product/view',
  CLIENT_FETCH_MENU_LIST: 'client/menu/list',
  CLIENT_FETCH_MENU_DETAIL: 'client/menu/item/detail',
  FETCH_FACILITY_LIST: 'client/facility/list',
  CLIENT_SEARCH_ADVANCE: 'client/advance-search',
  CLIENT_SEARCH_SUGGESTION: 'client/search/suggestion',
  CLIENT_SEARCH_NEAR_BY: 'client/search/near-by-business',
  CLIENT_CHECK_CAN_BOOK: 'client/booking/check-can-book',
  CLIENT_BOOKING_CREATE: 'client/booking/create',
  CLIENT_BOOKING_DETAIL: 'client/booking/detail',
  CLIENT_BOOKING_CANCEL: '/client/booking/cancel',
  CLIENT_PRODUCT_BOOKING_TIMES: 'client/booking/product-booking-times',
  QUEUE_FETCH_LIST: 'client/queue/list',
  QUEUE_FETCH_DETAIL: 'client/queue/business',
  QUEUE_CREATE: 'client/queue/create',
  QUEUE_CANCEL: 'client/queue/cancel',
  QUEUE_DELAY: 'client/queue/delay',
  CLIENT_BOOK_RATED_LIST: 'client/review/list',
  CLIENT_CREATE_BOOK_RATE_COMMENT: 'client/review/create',
  CLIENT_UPDATE_BOOK_RATE_COMMENT: 'client/review/update',
  CLIENT_DELETE_BOOK_RATE_COMMENT: 'client/review/delete',
  CLIENT_FETCH_BUSINESS_RATE_LIST: 'client/review/business-review-list',
  CLIENT_VOUCHER_LIST: 'client/voucher/list',
  CLIENT_GET_VOUCHER_BY_CODE: 'client/voucher/get-by-code',
  CLIENT_FETCH_VOUCHER_DETAIL: 'client/voucher/detail',
  CLIENT_VOUCHER_ORDER_LIST: 'client/voucher/order-voucher-list',
  CLIENT_GET_STAMP_LIST: 'client/exchangeable-rewards',
  CLIENT_FETCH_REWARDS_BUSINESS: 'client/reward/user-business-reward-list',
  CLIENT_FETCH_PAYMENT_METHOD_LIST: 'client/payment/method/list',
  USER_BENEFIT_SETTING_DETAIL: 'client/user-benefit-setting/detail',
  USER_UPDATE_BENEFIT_SETTING: 'client/user-benefit-setting/update',
  FETCH_FOLLOWING_FRANCHISE_BUSINESS_LIST: 'client/franchise-brand/following-franchise-business-list',
  FETCH_FRANCHISE_DASHBOARD_DATA: 'client/franchise-brand/dashboard-data',
  FETCH_FRANCHISE_HOME_DATA: 'client/franchise-brand/business-home-data',
  FETCH_FRANCHISE_HOME_BRAND_HOT_PLACE_LIST: 'client/franchise-brand/hot-place-list',
  FETCH_FRANCHISE_HOME_BRAND_NATION_WIDE_LIST: 'client/franchise-brand/nationwide-branch-list',
  FETCH_GOODS_MALL_DATA: 'client/franchise-brand/goods-mall-data',
  FETCH_GOODS_MALL_CATEGORY_DATA: 'client/franchise-brand/menu-item-by-category',
  FETCH_FRANCHISE_BUSINESS_LIST: 'client/post/list',
  FETCH_FRANCHISE_HOME_POST_LIST: 'client/post/list',
  FETCH_FRANCHISE_POST_DETAIL: 'client/post/detail',
  FETCH_FRANCHISE_HOME_POST_DETAIL: 'client/post/detail',
  FETCH_FRANCHISE_HOME_NEWS_LIST: 'client/news/list',
  FETCH_FRANCHISE_HOME_NEWS_DETAIL: 'client/news/detail',
  FETCH_FRANCHISE_HOME_BANNER_LIST: 'client/home-banner/list',
  FETCH_GOODS_MALL_BANNER_LIST: 'client/home-banner/list',
  FETCH_FRANCHISE_HOME_BANNER_DETAIL: 'client/home-banner/detail',
  FETCH_GOODS_MALL_BANNER_DETAIL: 'client/home-banner/detail',
  FETCH_CLIENT_VOTE_LIST: 'client/vote-business/voted-data',
  FETCH_CLIENT_VOTE_LIST_BY_TYPE: 'client/vote-business/list-by-vote-type',
  CLIENT_VOTE_BUSINESS: 'client/vote-business/vote',
  CLIENT_REPORT: '/client/report/create/v2',
  CLIENT_PRODUCT_FAVORITE: 'favorite/product/favorite',
  CLIENT_PRODUCT_UNFAVORITE: 'favorite/product/unfavorite',
  CLIENT_FETCH_PRODUCT_FAVORITE: 'favorite/product/list',
  CLIENT_BOOK_NOT_RATED_YET_LIST: 'client/review/not-yet-reviewed-list',
  CLIENT_PRODUCT_RATE_LIST: 'client/review/product-review-list',
} as const;

export class ClientApisImpl extends Service {
  // --- Home, feed and announcements ---

  fetchHomeData = this.post(ClientPath.CLIENT_HOME_DATA);
  fetchAdvertiseBanner = this.call(ClientPath.CLIENT_HOME_ADVERTISE_BANNER);
  fetchAdvertiseFeatured = this.post(ClientPath.CLIENT_HOME_ADVERTISE_FEATURED);
  fetchNewFeedData = this.post(ClientPath.FETCH_CLIENT_NEW_FEED_DATA);
  fetchUserNewFeedData = this.post(ClientPath.FETCH_CLIENT_USER_NEW_FEED_DATA);
  clientLikeNewFeed = this.post(ClientPath.CLIENT_LIKE_NEW_FEED);
  clientUnLikeNewFeed = this.post(ClientPath.CLIENT_UN_LIKE_NEW_FEED);
  clientFetchAnnouncementDetail = this.post(ClientPath.CLIENT_ANNOUNCEMENT_DETAIL);

  // --- Businesses, products, menus and search ---

  clientGetDetailBusiness = this.post(ClientPath.CLIENT_GET_BUSINESS_DETAIL);
  fetchProductsInBusiness = this.post(ClientPath.CLIENT_FETCH_PRODUCT_LIST_IN_BUSINESS);
  fetchProductDetail = this.post(ClientPath.CLIENT_FETCH_PRODUCT_DETAIL);
  fetchBookingProductDetail = this.post(ClientPath.CLIENT_FETCH_BOOKING_PRODUCT_DETAIL);
  fetchProductDiscountList = this.post(ClientPath.CLIENT_PRODUCT_DISCOUNTING_LIST);
  fetchProductSuggestionList = this.post(ClientPath.CLIENT_PRODUCT_SUGGESTION_LIST);
  fetchHomeProductList = this.post(ClientPath.CLIENT_HOME_PRODUCT_LIST);
  fetchProductByVoucherId = this.post(ClientPath.CLIENT_FETCH_PRODUCT_BY_VOUCHER);
  requestProductViewed = this.post(ClientPath.CLIENT_PRODUCT_VIEW);
  fetchProductPrice = this.post(BusinessPath.FETCH_PRICE_ADJUSTMENT_LIST);
  fetchMenuList = this.post(ClientPath.CLIENT_FETCH_MENU_LIST);
  fetchMenuDetail = this.post(ClientPath.CLIENT_FETCH_MENU_DETAIL);
  fetchFacilityList = this.post(ClientPath.FETCH_FACILITY_LIST);
  searchProduct = this.post(ClientPath.CLIENT_SEARCH_ADVANCE);
  searchSuggestion = this.post(ClientPath.CLIENT_SEARCH_SUGGESTION);
  searchNearBy = this.post(ClientPath.CLIENT_SEARCH_NEAR_BY);

  // --- Bookings and queues ---

  clientCheckCanBook = this.post(ClientPath.CLIENT_CHECK_CAN_BOOK);
  createBooking = this.post(ClientPath.CLIENT_BOOKING_CREATE);
  fetchBookingDetail = this.post(ClientPath.CLIENT_BOOKING_DETAIL);
  clientCancelBooking = this.post(ClientPath.CLIENT_BOOKING_CANCEL);
  fetchClientProductBookingTimes = this.post(ClientPath.CLIENT_PRODUCT_BOOKING_TIMES);
  fetchQueueList = this.post(ClientPath.QUEUE_FETCH_LIST);
  fetchQueueDetail = this.post(ClientPath.QUEUE_FETCH_DETAIL);
  createQueue = this.post(ClientPath.QUEUE_CREATE);
  cancelQueue = this.post(ClientPath.QUEUE_CANCEL);
  delayQueue = this.post(ClientPath.QUEUE_DELAY);

  // --- Reviews ---

  fetchClientBookRatedList = this.post(ClientPath.CLIENT_BOOK_RATED_LIST);
  createBookRateComment = this.post(ClientPath.CLIENT_CREATE_BOOK_RATE_COMMENT);
  updateBookRateComment = this.post(ClientPath.CLIENT_UPDATE_BOOK_RATE_COMMENT);
  deleteBookRateComment = this.post(ClientPath.CLIENT_DELETE_BOOK_RATE_COMMENT);
  fetchClientBusinessRateList = this.post(ClientPath.CLIENT_FETCH_BUSINESS_RATE_LIST);
  fetchClientBookNotRatedYetList = this.post(ClientPath.CLIENT_BOOK_NOT_RATED_YET_LIST);
  fetchClientProductRateList = this.post(ClientPath.CLIENT_PRODUCT_RATE_LIST);

  // --- Vouchers, rewards, payment and benefits ---

  fetchVoucherList = this.post(ClientPath.CLIENT_VOUCHER_LIST);
  getVoucherByCode = this.post(ClientPath.CLIENT_GET_VOUCHER_BY_CODE);
  fetchVoucherDetail = this.post(ClientPath.CLIENT_FETCH_VOUCHER_DETAIL);
  clientFetchListVoucherOrder = this.post(ClientPath.CLIENT_VOUCHER_ORDER_LIST);
  fetchStampList = this.post(ClientPath.CLIENT_GET_STAMP_LIST);
  clientFetchBusinessRewards = this.post(ClientPath.CLIENT_FETCH_REWARDS_BUSINESS);
  fetchPaymentMethodList = this.post(ClientPath.CLIENT_FETCH_PAYMENT_METHOD_LIST);
  clientUserBenefitSettingDetail = this.call(ClientPath.USER_BENEFIT_SETTING_DETAIL);
  updateUserBenefitSetting = this.post(ClientPath.USER_UPDATE_BENEFIT_SETTING);

  // --- Franchise brands, posts, news, banners and the goods mall ---

  fetchFollowingFranchiseBusinessList = this.post(ClientPath.FETCH_FOLLOWING_FRANCHISE_BUSINESS_LIST);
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
  clientReport = this.post(ClientPath.CLIENT_REPORT);
}
