import type { ComponentType } from 'react';
import { firstScreenFiles } from '@/core/navigation/firstScreens';
import { getTabNameByIndex } from '@/core/navigation/navigation';
import type { RouteName } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { getIsFirstRunApp, getLastTabIndex } from '@/core/storage/settings';
import { isLoggedApp } from '@/core/storage/signInKeys';
import { forMembers } from '@/core/ui/layout/forMembers';
import { lazyScreen } from '@/core/ui/lazy/lazyComponents';
import { firstScreenCode, laterCode } from '@/core/utils/laterCode';
import { features } from '../features';
import { guestLoginCode, MoreScreen, personalHubCode } from '../more/MoreScreen';

const codes = new Map(
  features
    .flatMap(({ screens, memberScreens }) => Object.entries({ ...screens, ...memberScreens }))
    .map(([name, load]) => [name, name in firstScreenFiles ? firstScreenCode(load) : laterCode(load)]),
);

const screens = new Map([...codes].map(([name, code]) => [name, lazyScreen(code)]));
for (const { memberScreens = {} } of features)
  for (const name of Object.keys(memberScreens)) screens.set(name, forMembers(screens.get(name)!));
screens.set(ScreenConstant.MORE_SCREEN, MoreScreen);

/** The component of a route or tab. The list of features has them all, or doesn't compile. */
export const screenOf = (name: RouteName): ComponentType => screens.get(name)!;

/** A browser's page makes the same guess, to request the screen's script early (`scripts/arrangeScripts.ts`). */
function likelyFirstScreen() {
  if (!isLoggedApp() && getIsFirstRunApp()) return codes.get(ScreenConstant.ON_BOARDING);
  const tab = getTabNameByIndex(getLastTabIndex());
  if (tab !== ScreenConstant.MORE_SCREEN) return codes.get(tab);
  return isLoggedApp() ? personalHubCode : guestLoginCode;
}

/** Loads the first screen's code while the database opens. If that fails, the screen tries again when it mounts. */
export function preloadFirstScreen() {
  likelyFirstScreen()
    ?.load()
    .catch(() => {});
}
