import { links } from '@/core/platform/links';

/** Banks and card companies, by the scheme of their app's links: the app's number in the store. */
const paymentApps: Record<string, number> = {
  'kftc-bankpay': 398456030,
  ispmobile: 369125087,
  hdcardappcardansimclick: 702653088,
  'shinhan-sr-ansimclick': 572462317,
  'kb-acp': 695436326,
  'mpocket.online.ansimclick': 535125356,
  lottesmartpay: 668497947,
  lotteappcard: 688047200,
  cloudpay: 847268987,
  citimobileapp: 1179759666,
  payco: 924292102,
  kakaotalk: 362057947,
  lpayapp: 1036098908,
  nhallonepayansimclick: 1177889176,
  hanawalletmembers: 1038288833,
  shinsegaeeasypayment: 666237916,
  naversearchthirdlogin: 393499958,
  'lguthepay-xpay': 760098906,
  lmslpay: 473250588,
  liivbank: 1126232922,
  supertoss: 839333328,
  newsmartpib: 1470181651,
  ukbanksmartbanknonloginpay: 1178872627,
  wooripay: 1201113419,
  'com.wooricard.wcard': 1499598869,
};

/** The store's page of the app that a payment link belongs to, or the link itself. */
export const getMarketUrl = (url: string, scheme: string): string =>
  Object.hasOwn(paymentApps, scheme) ? `https://apps.apple.com/app/id${paymentApps[scheme]}` : url;

/** The payment page comes from outside: it must not run code, nor read files. */
const FORBIDDEN = /^\s*(?:javascript|file|data|content|blob):/i;

/** Opens the payment app that a payment page asks for, or where it can be had. */
export async function openAppIOSWithIntent(url: string): Promise<void> {
  if (FORBIDDEN.test(url)) return;
  if (await links.open(url)) return;
  const market = getMarketUrl(url, url.split('://')[0] ?? '');
  if (!(await links.open(market))) console.warn('CheckPayment: nothing here opens the payment app');
}
