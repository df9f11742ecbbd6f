/*
 * Shows the tabs and, for as long as it is mounted, connects the app to links and shares that
 * arrive from outside. Both sources work in the same two steps: what was waiting at the start is
 * read once, then a listener takes whatever comes later. Failures are logged and never reach the
 * tabs.
 */
import { useEffect } from 'react';
import { ScreenConstant, type ScreenName } from '@/core/navigation/screenConstant';
import { deepLinks } from '@/core/platform/deepLinks';
import type { LinkParameters } from '@/core/platform/deepLinks/types';
import { sharedData } from '@/core/platform/sharedData';
import type { SharedData } from '@/core/platform/sharedData/types';
import { setFirstLaunch } from '@/core/storage/settings';
import { useAuth } from '@/core/store/useAuth';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal } from '@/core/ui/modals/modalRegistry';
import { generateSharedMessageData } from '@/features/chat/data/sharing/sharedMessage';
import { fetchProfileAndRequestList } from '@/features/friends/data/fetchProfiles';
import { dynamicControl } from '@/features/notifications/data/dynamicControl';
import { MainComponent } from '../tabs/MainComponent';

/**
 * For this long after the first launch only referral links are opened; others come from the ad that led to the install.
 */
const FIRST_LAUNCH_WINDOW = 3000;

/**
 * A link without a URL is ignored silently.
 */
function openLink(parameters?: LinkParameters) {
  if (parameters?.url) void dynamicControl(parameters.url);
}

const linkFailed = (error: unknown) => console.warn('CheckDynamicLink: a link could not be read', error);
const shareFailed = (error: unknown) => console.warn('CheckShare: what was shared could not be read', error);

function followLinks() {
  // The second argument catches only a failure to read the link, not an error thrown by
  // `openLink`.
  deepLinks.latest().then(openLink, linkFailed);
  return deepLinks.onOpen(({ error, parameters }) => {
    if (error) linkFailed(error);
    else openLink(parameters);
  });
}

async function offerToShare(data?: SharedData) {
  // Short-circuits on missing data, so `message` is then undefined and the warning below is logged
  // instead of opening the sheet.
  const message = data && (await generateSharedMessageData(data));
  if (message) openModal(ModalName.SHARE_MESSAGE_SHEET, { message, otherApp: true });
  else console.warn('CheckShare: nothing that can be sent');
}

/**
 * The value returned becomes the effect's cleanup, hence undefined where sharing isn't available.
 * Finding nothing at the start is normal and passes without a warning, unlike an empty share that
 * arrives later.
 */
function followShares() {
  if (!sharedData.available) return undefined;
  sharedData
    .getSharedData()
    .then(data => data && offerToShare(data))
    .catch(shareFailed);
  return sharedData.onShareReceived(data => void offerToShare(data).catch(shareFailed));
}

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.MAIN]: { screen?: ScreenName; params?: object };
  }
}

/** The five tabs, plus the handling of incoming links and shares. */
export function MainScreen() {
  const isSignedIn = useAuth();

  useEffect(() => {
    // Unmounting within the three seconds cancels the timer, and the first-launch flag then isn't
    // cleared here.
    const timer = setTimeout(() => setFirstLaunch(false), FIRST_LAUNCH_WINDOW);
    return () => clearTimeout(timer);
  }, []);
  useEffect(followLinks, []);
  // Runs on mount and again whenever the user signs in or out.
  useEffect(fetchProfileAndRequestList, [isSignedIn]);
  useEffect(followShares, []);

  return <MainComponent />;
}
