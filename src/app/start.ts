// Modules run when they are first used. These subscribe to something as they load, and must not miss the first event.
import '@/core/network/reachability';
import '@/core/platform/crashReports';
import '@/core/platform/deepLinks';
import '@/core/platform/sharedData';
import { LogBox } from 'react-native';
import i18n from '@/core/i18n/i18n';
import { loadFonts } from '@/core/platform/fonts';
import { pushMessages } from '@/core/platform/pushMessages';
import { reachability } from '@/core/platform/reachability';
import { restoreKeyboardHeight } from '@/core/ui/keyboardHeight';
import { registerLazyModals } from '@/core/ui/lazy/lazyComponents';
import { onBackgroundMessage } from '@/features/notifications/data/receivePush';
import { features } from './features';
import { joinFeatures } from './joinFeatures';
import { loadTheRest } from './loadTheRest';
import { preloadFirstScreen } from './routes/screenOf';

/** Runs once, before anything is rendered. Returns the store. */
export function start() {
  // In development builds, LogBox warnings would cover the tab bar.
  LogBox.ignoreAllLogs();
  void loadFonts();
  restoreKeyboardHeight();
  reachability.onReport(({ isInternetReachable }) => isInternetReachable && void i18n.loadMissingTexts());

  const { store, joinLaterWork } = joinFeatures(features);
  for (const { modals } of features) registerLazyModals(modals);
  preloadFirstScreen();
  void loadTheRest(joinLaterWork);
  // The system may have started the app for this alone, and then nothing is ever rendered.
  pushMessages.onBackgroundMessage(message => onBackgroundMessage(message));

  return store;
}
