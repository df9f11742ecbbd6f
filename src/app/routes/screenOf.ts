import type { ComponentType } from 'react';
import { ScreenConstant, type ScreenName } from '@/core/navigation/screenConstant';
import { lazyScreen } from '@/core/ui/lazy/lazyComponents';
import { OnBoardingScreen } from '@/features/account/screens/OnBoardingScreen';
import { ChatListScreen } from '@/features/groups/screens/ChatListScreen';
import { features } from '../features';
import { MoreScreen } from '../more/MoreScreen';
import { DevelopingScreen } from '../screens/DevelopingScreen';

/**
 * The screens that a start usually ends on. Importing them here puts them into the first script, with all they import.
 * They are functions so that a screen's module only runs when it is shown.
 */
const firstScreens: Partial<Record<ScreenName, () => ComponentType>> = {
  [ScreenConstant.ON_BOARDING]: () => OnBoardingScreen,
  [ScreenConstant.CHAT_TAB_SCREEN]: () => ChatListScreen,
  [ScreenConstant.MORE_SCREEN]: () => MoreScreen,
};

const laterScreens = new Map(
  features.flatMap(({ screens = {} }) => Object.entries(screens)).map(([name, load]) => [name, lazyScreen(load)]),
);

/** The component of a route or tab. One that no feature has built shows a page that says so. */
export const screenOf = (name: ScreenName): ComponentType =>
  firstScreens[name]?.() ?? laterScreens.get(name) ?? DevelopingScreen;
