import i18n from '@/core/i18n/i18n';
import { getCorrectLanguage } from '@/core/i18n/languages';
import { push, navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { SUPPORT_URL } from '@/core/network/endpoints';
import { deepLinks } from '@/core/platform/deepLinks';
import { END_POINT } from '@/core/platform/endpoints';
import { links } from '@/core/platform/links';
import { phoneDialer } from '@/core/platform/phoneDialer';
import { isLoggedApp } from '@/core/storage/signInKeys';
import type { AlertButton, AlertOptions } from '@/core/ui/modals/alertOptions';
import { isPlaceInApp } from '../appLinks/dynamicLinkType';
import { extractPathData } from '../appLinks/pathData';
import { showAlertDialog, showError } from '../feedback';
import { getDownloadUrl } from '../files/mediaUrls';
import { laterCode } from '../laterCode';
import { isOwnLink } from './makeLinks';

const MAP_SERVICE_URL = process.env.EXPO_PUBLIC_MAP_SERVICE_URL || 'https://www.google.com';

const supportAddress = process.env.EXPO_PUBLIC_TOVIK_SUPPORT_URL || SUPPORT_URL;
/** A path lies on the back-end, whose address a browser learns only from the page. */
const CUSTOMER_SUPPORT_URL = supportAddress.startsWith('/') ? END_POINT.API_URL + supportAddress : supportAddress;

// --- Calling ---

// Loaded lazily: any text can contain a phone number, but the phone number library must stay out of the first script.
const dialling = laterCode(() => import('../numberToDial'));

/** Opens the dialler with the number filled in; the person places the call. */
export async function makeCall(text: string | null | undefined) {
  if (!text) return showError(i18n.t('error_user_not_display_phone'));
  const number = await dialling.load().then(
    ({ getNumberToDial }) => getNumberToDial(text),
    () => text,
  );
  const isOpen = await phoneDialer.openSystemDialer(number);
  if (!isOpen) console.warn('The dialler could not be opened');
}

// --- Addresses ---

/** URLs also come from messages, QR codes and ads. Other schemes could control apps or open our own files. */
const OPENED_SCHEMES = /^(?:https?|tel|mailto|sms|geo|market|vemochat):/i;

export const showLinkError = (address: string, more?: AlertOptions) =>
  showAlertDialog({ message: i18n.t('error_app_link_open').format(address), ...more });

/** What a guest reads in place of a chat is no part of the app. Its address names a language. */
function leadsIntoApp(address: string): boolean {
  if (!isOwnLink(address)) return false;
  try {
    const { type, data } = extractPathData(address);
    return isPlaceInApp(type) && data.lang === undefined;
  } catch {
    return false;
  }
}

/** Whether the address leads to a place in the app, which opens here: a second tab would only say that the app is open. */
export function openInPlace(address: string): boolean {
  const isInApp = leadsIntoApp(address);
  if (isInApp) deepLinks.open(address);
  return isInApp;
}

export async function openUrl(address: string, buttons?: AlertButton[], options?: AlertOptions['options']) {
  if (openInPlace(address)) return;
  if (OPENED_SCHEMES.test(address) && (await links.open(address))) return;
  showLinkError(address, { buttons, options });
}

const okButton = (): AlertButton[] => [{ text: i18n.t('btn_alert_dialog_ok') }];

export async function openGoogleMaps(latitude: number | null | undefined, longitude: number | null | undefined) {
  if (!latitude || !longitude) return;
  const query = [latitude, longitude].map(encodeURIComponent).join(',');
  await openUrl(`${MAP_SERVICE_URL}/maps/search/?api=1&query=${query}`, okButton());
}

export const openDownloadApp = () => openUrl(getDownloadUrl(), okButton(), { cancelable: false });

// --- Customer support ---

let openInApp: ((link: string, showLoading: boolean) => unknown) | undefined;

/** The feature that opens the app's own links inside the app registers here. */
export function onAppLink(open: (link: string, showLoading: boolean) => unknown) {
  openInApp = open;
}

/** Opens one of the app's own links inside the app. */
export const openAppLink = async (link: string) => void (await openInApp?.(link, true));

export async function openChatSupport() {
  try {
    if (isLoggedApp() && openInApp) await openAppLink(CUSTOMER_SUPPORT_URL);
    else if (!(await links.open(`${CUSTOMER_SUPPORT_URL}?lang=${getCorrectLanguage()}`))) {
      console.warn('Nothing here opens the support site');
    }
  } catch (error) {
    console.warn('Customer support could not be opened', String(error));
  }
}

// --- Advertisements ---

export function openUrlFromAdv(advertisement: { link?: string; id?: string } | null | undefined, needGotoHome = false) {
  if (!advertisement) return;
  const { link, id } = advertisement;
  if (link) {
    push(ScreenConstant.WEBVIEW, { title: i18n.t('title_app_adv'), url: link, addViewPort: false, needGotoHome });
  } else if (id) {
    navigate(ScreenConstant.EVENT_DETAIL_SCREEN, { eventId: id, viewSource: 'customer', needGotoHome });
  }
}
