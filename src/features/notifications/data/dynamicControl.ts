import { onGotoMain, push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { isShortLink, longLinkOf } from '@/core/network/shortLinks';
import { deepLinks } from '@/core/platform/deepLinks';
import { links } from '@/core/platform/links';
import { isFirstLaunch, setFirstLaunch } from '@/core/storage/settings';
import { isLoggedApp, saveReferralCode } from '@/core/storage/signInKeys';
import { isOwnLink } from '@/core/utils/actions/makeLinks';
import { DEFERRED_TYPE, DynamicLinkType, isPlaceInApp, type PlaceInApp } from '@/core/utils/appLinks/dynamicLinkType';
import { extractPathData, type PathData } from '@/core/utils/appLinks/pathData';
import { hideLoading, showLoading, untilAnswered } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { passTapGuard } from '@/core/utils/globalVariable';
import { navigateToChat, navigationToOverviewOpenChat } from '@/features/chat/data/opening/openChat';
import { openCustomerChat } from './openCustomerChat';

type Open = (id: string, data: PathData['data']) => unknown;

const signedIn =
  (open: Open): Open =>
  (id, data) =>
    isLoggedApp() && open(id, data);

function openReferral(code: string) {
  saveReferralCode(code);
  if (!isLoggedApp()) return onGotoMain();
  push(ScreenConstant.REFERRAL_CODE_SCREEN);
  // Asked once is enough.
  deepLinks.forget();
}

/** Links come from outside: only what stands here opens anything, and only what it names. */
const targets: Record<PlaceInApp, Open> = {
  [DynamicLinkType.REFERRAL]: openReferral,
  [DynamicLinkType.CHAT]: signedIn(groupId => navigateToChat({ groupId })),
  [DynamicLinkType.OPEN_CHAT]: signedIn(navigationToOverviewOpenChat),
  [DynamicLinkType.PROFILE]: signedIn(userId => push(ScreenConstant.PROFILE_SCREEN, { userId })),
  [DynamicLinkType.MAP_POST]: signedIn(id => push(ScreenConstant.MAP_POST_DETAIL_SCREEN, { postId: id, key: id })),
  [DynamicLinkType.MEDIA_INFO]: id => push(ScreenConstant.MAP_MEDIA_INFO_SCREEN, { fileId: id, key: id }),
  [DynamicLinkType.CHANNEL]: openCustomerChat,
};

async function open(link: string) {
  // Looking up a short link takes a while: the first launch may be over then, or another link opened.
  const isFirst = isFirstLaunch();
  const isWanted = latest('opened link');
  const address = await longLinkOf(link);
  if (!isWanted()) return;
  const { type, data } = extractPathData(address);
  // Whoever has just installed the app comes from an advertisement's link: only an invitation counts there.
  if (isFirst && !DEFERRED_TYPE.includes(type)) {
    setFirstLaunch(false);
    return;
  }
  if (!type || !data.data) return;
  if (isPlaceInApp(type)) {
    if (await untilAnswered()) await targets[type](data.data, data);
  }
  // Android gives the app every short link, but of the long ones only those that it has a place for.
  else if (address !== link && isOwnLink(address)) await links.open(address);
}

/** Opens the place in the app that a link names. A link that names none opens nothing. */
export async function dynamicControl(link: string, needsLoading = false): Promise<void> {
  if (!passTapGuard('disableDynamicLink')) return;
  if (needsLoading || isShortLink(link)) showLoading();
  try {
    if (link) await open(link);
  } catch {
    console.warn('CheckDynamicLink: a link could not be opened');
  } finally {
    hideLoading();
  }
}
