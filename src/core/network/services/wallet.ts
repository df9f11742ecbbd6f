import { Service } from './Service';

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

export class WalletApiImpl extends Service {
  // --- Wallet, top-up and renewal ---

  fetchBusinessWalletDetail = this.post(WalletPath.BUSINESS_WALLET_DETAIL);
  businessWalletSetting = this.post(WalletPath.BUSINESS_WALLET_SETTING);
  businessTopUpPoints = this.post(WalletPath.BUSINESS_WALLET_TOP_UP_POINT);
  clientTopUpPoints = this.post(WalletPath.CLIENT_WALLET_TOP_UP_POINT);
  fetchWalletPreviewPointDeposit = this.post(WalletPath.FETCH_WALLET_PREVIEW_POINT_DEPOSIT);
  fetchWalletExchangeRate = this.get(WalletPath.BUSINESS_WALLET_EXCHANGE_RATE);
  previewRenewBusiness = this.post(WalletPath.PREVIEW_RENEW_BUSINESS);
  renewBusiness = this.post(WalletPath.RENEW_BUSINESS);
  previewQrRenewBusiness = this.post(WalletPath.PREVIEW_RENEW_QR_BUSINESS);
  renewBusinessQR = this.post(WalletPath.RENEW_BUSINESS_QR);

  // --- History ---

  fetchBusinessWalletHistoryList = this.post(WalletPath.BUSINESS_WALLET_HISTORY_LIST);
  fetchBusinessWalletHistoryDetail = this.post(WalletPath.BUSINESS_WALLET_HISTORY_DETAIL);

  // --- Payment and cards ---

  fetchWalletPaymentMethods = this.call(WalletPath.BUSINESS_WALLET_PAYMENT_METHODS);
  fetchPaymentSupportCurrencyList = this.call(WalletPath.FETCH_PAYMENT_SUPPORT_CURRENCY_LIST);
  paymentVanWebhook = this.post(WalletPath.FETCH_PAYMENT_VAN_WEBHOOK);
  paymentVanJtWebhook = this.post(WalletPath.FETCH_PAYMENT_VANJT_WEBHOOK);
  clientRegisterCard = this.call(WalletPath.CLIENT_REGISTER_CARD);
  clientFetchCardList = this.call(WalletPath.CLIENT_FETCH_CARD_LIST);

  // --- Point mall ---

  pointMallFetchGiftList = this.post(WalletPath.POINT_MALL_FETCH_GIFT_LIST);
  pointMallFetchGiftDetail = this.post(WalletPath.POINT_MALL_FETCH_GIFT_DETAIL);
  pointMallRegisterGift = this.post(WalletPath.POINT_MALL_REGISTER_GIFT);
  pointMallRegisterManyGift = this.post(WalletPath.POINT_MALL_REGISTER__MANY_GIFT);
  pointMallFetchGiftHistory = this.call(WalletPath.POINT_MALL_FETCH_GIFT_HISTORY);
}
