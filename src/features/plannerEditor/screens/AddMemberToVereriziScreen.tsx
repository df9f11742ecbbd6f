/*
 * Shows two pages under a row of tabs, one to pick members and one with contacts. The chosen tab
 * is held as a string, and its place in TABS moves the pager. The route parameters, the members
 * already chosen and a callback for watchers, are passed to the first page as they are.
 */
import { useState } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import type { PlannerWatcher } from '@/core/network/answers/planner';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { LazyPagerView } from '@/core/ui/lazy/LazyPagerView';
import { MyTabView } from '@/core/ui/tabs/MyTabView';
import { AddMemberContactComponent } from '../components/AddMemberContactComponent';
import { VereriziAddMemberComponent } from '../components/VereriziAddMemberComponent';

interface AddMemberParams {
  selectedMembers?: readonly PlannerWatcher[] | null;
  callback?: (watchers: readonly PlannerWatcher[]) => void;
}

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.ADD_MEMBER_TO_VERERIZI_SCREEN]: AddMemberParams;
  }
}

/**
 * The order must be that of the pager's children, and the strings must be the types of the tabs
 * below: 'CONTACT' has index 1 and so shows the second child, while an unlisted string would give
 * -1.
 */
const TABS = ['ADD_MEMBER', 'CONTACT'];

/** Chooses who shares an item. */
export function AddMemberToVereriziScreen() {
  const params = useRouteParams(ScreenConstant.ADD_MEMBER_TO_VERERIZI_SCREEN);
  const { t } = useTranslation();
  const [tab, setTab] = useState(TABS[0]!);
  const tabs = [
    { type: 'ADD_MEMBER', name: t('title_add_member_to_task_add_member_tab') },
    { type: 'CONTACT', name: t('title_add_member_to_task_contact_tab') },
  ];
  return (
    <TitledScreen title={t('title_add_member_to_group_chat')}>
      <MyTabView filterTags={tabs} filterTag={tab} onTabSelected={chosen => setTab(String(chosen))} />
      <LazyPagerView position={TABS.indexOf(tab)}>
        <VereriziAddMemberComponent {...params} />
        <AddMemberContactComponent />
      </LazyPagerView>
    </TitledScreen>
  );
}
