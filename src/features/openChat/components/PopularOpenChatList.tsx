import type { ReactElement } from 'react';
import { MyDivider } from '@/core/ui/layout/dividers';
import { MyList } from '@/core/ui/lists/MyList';
import { Refresher } from '@/core/ui/lists/Refresher';
import { FooterLoading } from '@/core/ui/lists/screenStates';
import { navigationToOverviewOpenChat } from '@/features/chat/data/opening/openChat';
import type { OpenChatSearch } from '../data/fetchOpenChats';
import { usePopularOpenChat } from '../hooks/usePopularOpenChat';
import { PopularOpenChatItem } from './PopularOpenChatItem';

interface PopularOpenChatListProps {
  search: OpenChatSearch;
  /** Scrolls with the rows, and stays while they load. */
  header?: ReactElement;
  empty?: ReactElement;
  hasDividers?: boolean;
}

const Divider = () => <MyDivider />;

export function PopularOpenChatList({ search, header, empty, hasDividers }: PopularOpenChatListProps) {
  const rooms = usePopularOpenChat(search);
  return (
    <MyList
      data={rooms.items}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => (
        <PopularOpenChatItem item={item} onPress={() => navigationToOverviewOpenChat(item.id)} />
      )}
      maintainVisibleContentPosition={{ disabled: true }}
      onEndReached={() => void rooms.loadMore()}
      refreshControl={<Refresher refreshing={rooms.isRefreshing} onRefresh={() => void rooms.refresh()} />}
      ItemSeparatorComponent={hasDividers ? Divider : undefined}
      ListHeaderComponent={header}
      ListFooterComponent={<FooterLoading isLoading={rooms.isLoading || rooms.isLoadingMore} />}
      empty={rooms.isLoading ? undefined : empty}
    />
  );
}
