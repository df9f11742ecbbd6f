import { useState } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { LazyPagerView } from '@/core/ui/lazy/LazyPagerView';
import { MyTabView, type TabId } from '@/core/ui/tabs/MyTabView';
import { formatNumber } from '@/core/utils/number';
import { getInt } from '@/core/utils/values';
import { EFollowTab } from '@/features/friends/constants/followTab';
import { useProfile } from '@/features/friends/hooks/useProfile';
import { FollowerComponent, FollowingComponent } from '../components/FollowPage';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    /** The lists are always the person's own. */
    [ScreenConstant.FOLLOW_SCREEN]: { screenTab?: number; userId?: string };
  }
}

/** Who follows the person, and whom the person follows. */
export function FollowScreen() {
  const { t } = useTranslation();
  const { screenTab = EFollowTab.FOLLOWER } = useRouteParams(ScreenConstant.FOLLOW_SCREEN);
  const { profile } = useProfile(undefined, false);
  const [tab, setTab] = useState<TabId>(screenTab);
  const tabs = [
    {
      type: EFollowTab.FOLLOWER,
      name: t('title_follow_follower').format(formatNumber(getInt(profile?.total_follower))),
    },
    {
      type: EFollowTab.FOLLOWING,
      name: t('title_follow_following').format(formatNumber(getInt(profile?.total_followee))),
    },
  ];
  return (
    <TitledScreen title={t('title_follow_list')}>
      <MyTabView filterTags={tabs} filterTag={tab} onTabPress={setTab} />
      <LazyPagerView position={Number(tab)}>
        <FollowerComponent />
        <FollowingComponent />
      </LazyPagerView>
    </TitledScreen>
  );
}
