/*
 * Declares the requests for business and personal wallets, renewals, payment methods, cards and
 * the point mall. Just two fields, the business wallet's detail and its top-up, have a specific
 * answer shape. The rest either accept `anything` or declare no shape, so their callers must check
 * what they read. No field depends on another, and no balance is kept here.
 */
import { BusinessDepositAnswer, BusinessWalletAnswer } from '../answers/wallet';
import { anything } from '../shapes';
import { Service } from './Service';

/**
 * Some paths begin with a slash and others don't, even within the point mall group. Check how the
 * client joins them before making them alike.
 */
export const WalletPath = {
  BUSINESS_WALLET_DETAIL: 'wallet/detail',
  BUSINESS_WALLET_SETTING: 'wallet/setting',
  BUSINESS_WALLET_TOP_UP_POINT: 'wallet/business-deposit',
  CLIENT_WALLET_TOP_UP_POINT: 'wallet/personal-deposit',
  FETCH_WALLET_PREVIEW_POINT_DEPOSIT: 'wallet/preview-point-deposit',
  BUSINESS_WALLET_EXCHANGE_RATE: 'wallet/exchange-rate',
  PREVIEW_RENEW_BUSINESS: 'wallet/preview-renew-business',
  RENEW_BUSINESS: 'wallet/business-renewal',
  PREVIEW_RENEW_QR_BUSINESS: 'wallet/preview-renew-business-qr',
  RENEW_BUSINESS_QR: 'wallet/business-qr-renewal',
  BUSINESS_WALLET_HISTORY_LIST: 'history/list',
  BUSINESS_WALLET_HISTORY_DETAIL: 'history/detail',
  BUSINESS_WALLET_PAYMENT_METHODS: 'payment/methods',
  FETCH_PAYMENT_SUPPORT_CURRENCY_LIST: '/payment/support-currencies',
  FETCH_PAYMENT_VAN_WEBHOOK: 'payment/van-webhook',
  FETCH_PAYMENT_VANJT_WEBHOOK: 'payment/van-jt-webhook',
  CLIENT_REGISTER_CARD: 'card/add',
  CLIENT_FETCH_CARD_LIST: 'card/list',
  POINT_MALL_FETCH_GIFT_LIST: 'point-mall/gift/list',
  POINT_MALL_FETCH_GIFT_DETAIL: 'point-mall/gift/detail',
  POINT_MALL_REGISTER_GIFT: '/point-mall/gift/registry',
  POINT_MALL_REGISTER__MANY_GIFT: '/point-mall/gift/registry-many',
  POINT_MALL_FETCH_GIFT_HISTORY: 'point-mall/gift/registry/history',
} as const;

/** The method and the card are absent until the person has chosen one. */
export interface BusinessDeposit {
  /**
   * Every field is optional, so the compiler also accepts an empty deposit. Whether the business,
   * amount and method are complete has to be checked before `businessTopUpPoints` is called.
   */
  business_id?: string;
  amount?: number | null;
  parent_payment_method?: string;
  payment_method?: string;
  card_id?: string;
  pincode?: string;
}

export class WalletApiImpl extends Service {
  // --- Wallet, top-up and renewal ---

  fetchBusinessWalletDetail = this.post<{ business_id: string; wallet_type?: string }>(
    WalletPath.BUSINESS_WALLET_DETAIL,
  ).answers(BusinessWalletAnswer);
  businessWalletSetting = this.post(WalletPath.BUSINESS_WALLET_SETTING);
  businessTopUpPoints = this.post<BusinessDeposit>(WalletPath.BUSINESS_WALLET_TOP_UP_POINT).answers(
    BusinessDepositAnswer,
  );
  /**
   * The request can be any object and the answer is `anything`, so unlike for the business top-up,
   * a misspelt field goes unnoticed by the compiler.
   */
  clientTopUpPoints = this.post<object>(WalletPath.CLIENT_WALLET_TOP_UP_POINT).answers(anything);
  fetchWalletPreviewPointDeposit = this.post(WalletPath.FETCH_WALLET_PREVIEW_POINT_DEPOSIT);
  /**
   * The only request in this class made with `get`; the others use `post` or `call`.
   */
  fetchWalletExchangeRate = this.get(WalletPath.BUSINESS_WALLET_EXCHANGE_RATE);
  previewRenewBusiness = this.post(WalletPath.PREVIEW_RENEW_BUSINESS);
  renewBusiness = this.post(WalletPath.RENEW_BUSINESS);
  previewQrRenewBusiness = this.post(WalletPath.PREVIEW_RENEW_QR_BUSINESS);
  renewBusinessQR = this.post(WalletPath.RENEW_BUSINESS_QR);

  // --- History ---

  fetchBusinessWalletHistoryList = this.post<object>(WalletPath.BUSINESS_WALLET_HISTORY_LIST).answers(anything);
  fetchBusinessWalletHistoryDetail = this.post(WalletPath.BUSINESS_WALLET_HISTORY_DETAIL);

  // --- Payment and cards ---

  fetchWalletPaymentMethods = this.call(WalletPath.BUSINESS_WALLET_PAYMENT_METHODS).answers(anything);
  fetchPaymentSupportCurrencyList = this.call(WalletPath.FETCH_PAYMENT_SUPPORT_CURRENCY_LIST);
  paymentVanWebhook = this.post(WalletPath.FETCH_PAYMENT_VAN_WEBHOOK);
  paymentVanJtWebhook = this.post(WalletPath.FETCH_PAYMENT_VANJT_WEBHOOK);
  /**
   * Made with `call`, so no request type is declared and no card details are passed in here.
   */
  clientRegisterCard = this.call(WalletPath.CLIENT_REGISTER_CARD);
  clientFetchCardList = this.call(WalletPath.CLIENT_FETCH_CARD_LIST);

  // --- Point mall ---

  pointMallFetchGiftList = this.post(WalletPath.POINT_MALL_FETCH_GIFT_LIST);
  pointMallFetchGiftDetail = this.post(WalletPath.POINT_MALL_FETCH_GIFT_DETAIL);
  pointMallRegisterGift = this.post(WalletPath.POINT_MALL_REGISTER_GIFT);
  pointMallRegisterManyGift = this.post(WalletPath.POINT_MALL_REGISTER__MANY_GIFT);
  /**
   * Uses `call` where the other point mall requests use `post`, so there is no place for a page or
   * a filter.
   */
  pointMallFetchGiftHistory = this.call(WalletPath.POINT_MALL_FETCH_GIFT_HISTORY);
}
