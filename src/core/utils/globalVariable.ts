export const DEFAULT_PAGE_NUMBER = 1;
export const DEFAULT_PAGE_COUNT = 20;
/** A page size that requests all rows at once. */
export const DEFAULT_PAGE_COUNT_ALL = 999999;
/** The id of the "all" entry in a list of choices. */
export const DEFAULT_ALL_ID = -1;
/** Shown on a map while neither a place nor the device's position is known. */
export const DEFAULT_LOCATION = { latitude: 37.52117712714153, longitude: 127.04784689471126 };
/** Kilometres that the device must have moved before its position is reported again. */
export const MAX_DISTANCE = 0.5;
export const DOT = '•';

let heightKeyboardShow = 0;
const imageUrlsDownloaded: string[] = [];
const insets = { bottom: 0, top: 0 };

const defaults = () => ({
  isInternetReachable: true,
  /** The id of the chat on screen while the app is in the foreground, else empty. */
  groupActive: '',
  /** Whether navigating closes open modals. False while a self-closing alert is shown. */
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
 * Process-wide flags that belong in no store. Changes notify nobody, so read a flag when it is needed
 * (`globalVariable.groupActive`) and don't keep a copy.
 */
export const globalVariable = defaults();

/** Restores the defaults. Saved pictures and insets are kept, because they describe the device. */
export function resetVariable() {
  Object.assign(globalVariable, defaults());
}

/** Sets `heightKeyboardShow` and the value that `resetVariable` gives it. Called once, at start. */
export function setDefaultKeyboardHeight(height: number) {
  heightKeyboardShow = height;
  globalVariable.heightKeyboardShow = height;
}

type TapGuard = 'disableNotificationClick' | 'disableDynamicLink' | 'disableProductClick';

/** Returns false for a second after a tap that passed, so that a double tap opens one screen. */
export function passTapGuard(guard: TapGuard): boolean {
  if (globalVariable[guard]) return false;
  globalVariable[guard] = true;
  setTimeout(() => {
    globalVariable[guard] = false;
  }, 1000);
  return true;
}
