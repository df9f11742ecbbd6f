import { getKeyboardHeight } from '@/core/storage/settings';
import { normalize } from '@/core/ui/sizes';

export const DEFAULT_PAGE_NUMBER = 1;
export const DEFAULT_PAGE_COUNT = 20;
/** Asks the server for all rows at once. */
export const DEFAULT_PAGE_COUNT_ALL = 999999;
/** Shown on a map while neither a place nor the device's position is known. */
export const DEFAULT_LOCATION = { latitude: 37.52117712714153, longitude: 127.04784689471126 };
/** Kilometres that the device must have moved before its position is reported again. */
export const MAX_DISTANCE = 0.5;
export const DOT = '•';

const heightKeyboardShow = getKeyboardHeight() ?? normalize(250);
const imageUrlsDownloaded: string[] = [];
const insets = { bottom: 0, top: 0 };

const defaults = () => ({
  isInternetReachable: true,
  /** The chat that is open on top while the app is in front, else empty. */
  groupActive: '',
  /** A change of screen closes open modals; off while an alert that hides by itself is shown. */
  needCloseModal: true,
  /** The person is looking at the list of notifications. */
  notificationActive: false,
  disableNotificationClick: false,
  disableDynamicLink: false,
  disableProductClick: false,
  /** The main screen has yet to open the notification that launched the app. */
  needInitNotification: true,
  needNavigateToChangePhone: false,
  needShowPointPopup: false,
  needShowAddBusinessCardSuggestion: false,
  heightKeyboardShow,
  /** Pictures saved to the device during this run, by address. */
  imageUrlsDownloaded,
  insets,
  isFirstLoadGroups: true,
});

/**
 * Flags through which distant parts of the app tell each other what belongs in no store. They live as long as the
 * process and nobody is told of a change: read a flag when it is needed (`globalVariable.groupActive`), and keep no copy.
 */
export const globalVariable = defaults();

/** Saved pictures and insets stay: they describe the device, which a new start of the app doesn't change. */
export function resetVariable() {
  Object.assign(globalVariable, defaults());
}

type TapGuard = 'disableNotificationClick' | 'disableDynamicLink' | 'disableProductClick';

/** Answers whether a tap counts, and closes the guard for a second, so that a double tap opens one screen. */
export function passTapGuard(guard: TapGuard): boolean {
  if (globalVariable[guard]) return false;
  globalVariable[guard] = true;
  setTimeout(() => {
    globalVariable[guard] = false;
  }, 1000);
  return true;
}
