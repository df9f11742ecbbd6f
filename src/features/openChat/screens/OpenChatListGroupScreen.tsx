/*
 * Lists one part of the open chat folder and opens the chat of the row that is tapped. The rows
 * come from the stored groups through `useGroups`, while a request sent on mount fetches the rooms
 * anew. The two aren't tied to each other here: the screen doesn't wait for the request before it
 * draws.
 */
import { useTranslation } from '@/core/i18n/useTranslation';
import type { NoParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { MyList } from '@/core/ui/lists/MyList';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useDidMount } from '@/core/utils/hooks/useDidMount';
import { FolderTabType } from '@/features/chat/constants/folders';
import { navigateToChat } from '@/features/chat/data/opening/openChat';
import { useGroups } from '@/features/chat/hooks/useGroups';
import { GroupChatItem } from '@/features/groups/components/GroupChatItem';
import { fetchMyOpenChatRoom } from '../data/fetchOpenChats';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.OPEN_CHAT_LIST_SCREEN]: NoParams;
  }
}

/** The open chats that the server doesn't mark as the person's own, and that so have no card. */
export function OpenChatListGroupScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  // The counterpart of `useOpenChatRoom`, which asks for the same folder with `isStaff: true`. A
  // change to one filter has to be weighed against the other.
  const { groups, isLoading } = useGroups({
    folderId: FolderTabType.OPEN_CHAT,
    isStaff: false,
    needSortByPinned: true,
  });
  useDidMount(() => void fetchMyOpenChatRoom());
  // `empty` is undefined while the groups load, so that the notice of an empty list doesn't show
  // before it is known to be true.
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <MyHeader hideLine title={t('title_my_open_chat')} />
      <MyList
        data={groups}
        keyExtractor={({ id }) => id}
        empty={isLoading ? undefined : <EmptyScreen />}
        renderItem={({ item }) => (
          <GroupChatItem
            groupId={item.id}
            group={item}
            onItemChatListPress={group => void navigateToChat({ groupId: group.id, group })}
          />
        )}
      />
    </MySafeAreaView>
  );
}
