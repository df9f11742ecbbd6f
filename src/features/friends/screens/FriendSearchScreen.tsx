import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import type { NoParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MyBannerAds } from '@/core/ui/ads/MyBannerAds';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useFocusEffectFetchApi } from '@/core/utils/hooks/useFocusEffectFetchApi';
import { FriendSearchContent } from '../components/FriendSearchContent';
import { FriendSearchHeader } from '../components/FriendSearchHeader';
import { SEARCH_TAB } from '../constants/searchTab';
import { refreshRelations } from '../data/fetchProfiles';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.FRIEND_SEARCH_SCREEN]: NoParams;
  }
}

/** Friends, requests and blocked people, and the ways to find more of them. */
export function FriendSearchScreen() {
  const { color } = useTheme();
  const isTab = useNavigation().getState()?.type === 'tab';
  const [selected, setSelected] = useState<SEARCH_TAB>(SEARCH_TAB.FRIENDS);
  useFocusEffectFetchApi(refreshRelations);
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary, paddingBottom: 0 }}>
      <FriendSearchHeader selected={selected} onSelect={setSelected} canGoBack={!isTab} />
      <FriendSearchContent selected={selected} />
      <MyBannerAds />
    </MySafeAreaView>
  );
}
