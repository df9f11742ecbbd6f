import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { MyList } from '@/core/ui/lists/MyList';
import { Refresher } from '@/core/ui/lists/Refresher';
import { HomeLoading } from '@/core/ui/lists/screenStates';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useFocusEffectFetchApi } from '@/core/utils/hooks/useFocusEffectFetchApi';
import { useWatchedEffect } from '@/core/utils/hooks/useWatchedEffect';
import { useAuth } from '@/features/account/hooks/useAuth';
import { fetchFolderList } from '@/features/chat/data/folders/fetchFolders';
import { fetchGroupList } from '@/features/chat/data/groups/fetchGroups';
import { useGroups } from '@/features/chat/hooks/useGroups';
import { GroupRow } from '../components/GroupRow';
import { NoChats } from '../components/NoChats';

function Chats() {
  const { groups, isLoading } = useGroups({ needSortByPinned: true });
  if (isLoading) return <HomeLoading />;
  return (
    <MyList
      data={groups}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => <GroupRow group={item} />}
      refreshControl={<Refresher refreshing={false} onRefresh={fetchGroupList} />}
      // Whoever looks at the top of the list wants to see the chat that comes there.
      maintainVisibleContentPosition={{ disabled: true }}
      empty={<NoChats isSignedIn />}
    />
  );
}

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.CHAT_TAB_SCREEN]: { scrollToTop?: boolean };
  }
}

/** The tab with all chats, those with the newest messages first. */
export function ChatListScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const isSignedIn = useAuth();
  useFocusEffectFetchApi(fetchGroupList, [isSignedIn]);
  useWatchedEffect(fetchFolderList, [isSignedIn]);
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary, paddingBottom: 0 }}>
      <MyHeader title={t('title_folder_chat_default')} showTitleIcon={false} hideLeftComponent />
      {isSignedIn ? <Chats /> : <NoChats isSignedIn={false} />}
    </MySafeAreaView>
  );
}
