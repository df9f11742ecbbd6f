/*
 * Lets a person switch between three pages about one vote's activity. `tab` is the only state held
 * here: it tells the tab bar what is chosen and decides which page is visible, while each page
 * gets the same ids.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { FontSizes } from '@/core/ui/sizes';
import { MyTabView, type TabId } from '@/core/ui/tabs/MyTabView';
import { ChatPage } from '@/features/chat/components/ChatPage';
import { UnvotedDetailComponent, VotedDetailComponent, VoteMemberComponent } from '../components/activityPages';
import { VoteTabType } from '../constants/voteTypes';
import { getVoteTabData } from '../functions/voteTexts';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.VIEW_VOTING_ACTIVITY_SCREEN]: { eventId: string; groupId: string };
  }
}

/**
 * `Object.entries` gives these keys as strings and `type === tab` is strict, so a tab's id has to
 * be a string to show its page.
 */
const pages = {
  [VoteTabType.VOTED]: VotedDetailComponent,
  [VoteTabType.MEMBER]: VoteMemberComponent,
  [VoteTabType.UN_VOTED]: UnvotedDetailComponent,
};

export function ViewVotingActivityScreen() {
  const { t } = useTranslation();
  const params = useRouteParams(ScreenConstant.VIEW_VOTING_ACTIVITY_SCREEN, 'eventId', 'groupId');
  const [tab, setTab] = useState<TabId>(VoteTabType.VOTED);
  // The return comes after the hooks, since React needs the same hooks in each render.
  if (!params) return null;
  return (
    <ChatPage groupId={params.groupId}>
      <TitledScreen title={t('title_voting_activity_view')}>
        <MyTabView filterTags={getVoteTabData()} filterTag={tab} textStyle={styles.tab} onTabPress={setTab} />
        {/* All pages are mounted at once, so that each is ready when its tab is chosen. */}
        {Object.entries(pages).map(([type, Page]) => (
          <View key={type} style={type === tab ? styles.shown : styles.hidden}>
            <Page eventId={params.eventId} groupId={params.groupId} />
          </View>
        ))}
      </TitledScreen>
    </ChatPage>
  );
}

/**
 * `display: 'none'` hides a page without unmounting it, so its state outlives a change of tabs.
 */
const styles = StyleSheet.create({ tab: { fontSize: FontSizes.sm }, shown: { flex: 1 }, hidden: { display: 'none' } });
