/*
 * Shows the popular open chats for a search as a list that loads more at its end, refreshes on a
 * pull and opens a room's overview on a press. The rows and the loading flags come from
 * usePopularOpenChat, and this code only turns them into rows, footer and empty state. A failure
 * and an empty result share the empty slot, and retrying after a failure runs the same refresh as
 * the pull.
 */
import type { ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { useAnnouncedResults } from '@/core/ui/inputs/useAnnouncedResults';
import { MyDivider } from '@/core/ui/layout/dividers';
import { FailedRequest } from '@/core/ui/lists/FailedRequest';
import { MyList } from '@/core/ui/lists/MyList';
import { Refresher } from '@/core/ui/lists/Refresher';
import { FooterLoading } from '@/core/ui/lists/screenStates';
import { emptyPictures } from '@/core/ui/pictures/emptyPictures';
import { Spacing } from '@/core/ui/sizes';
import { MyTextSmGray } from '@/core/ui/text/textVariants';
import { navigationToOverviewOpenChat } from '@/features/chat/data/opening/openChat';
import type { OpenChatSearch } from '../data/fetchOpenChats';
import { usePopularOpenChat } from '../hooks/usePopularOpenChat';
import { PopularOpenChatItem } from './PopularOpenChatItem';

interface PopularOpenChatListProps {
  search: OpenChatSearch;
  /** Scrolls with the rows, and stays while they load. */
  header?: ReactElement;
  hasDividers?: boolean;
}

/**
 * Defined at module level so that the list gets the same component type in each render and doesn't
 * remount its separators.
 */
const Divider = () => <MyDivider />;

function NothingFound() {
  const { t } = useTranslation();
  return (
    <View style={styles.nothing}>
      <emptyPictures.search />
      <MyTextSmGray>{t('title_search_open_chat_empty')}</MyTextSmGray>
    </View>
  );
}

export function PopularOpenChatList({ search, header, hasDividers }: PopularOpenChatListProps) {
  const rooms = usePopularOpenChat(search);
  // Without a keyword or a topic the list gets no empty state at all, not even the one with the
  // retry button.
  const isSearching = !!search.keyword || !!search.topic;
  // While loading or after a failure, an empty list isn't a result. The count is then handed on as
  // undefined and not as 0.
  const isKnown = !rooms.isLoading && !rooms.hasFailed;
  useAnnouncedResults(search.keyword, isKnown ? rooms.items.length : undefined, !rooms.isEnd);
  const retry = () => void rooms.refresh();
  // A failure wins over "nothing found", since no rows after a failed request don't mean that
  // there are none.
  const empty = rooms.hasFailed ? <FailedRequest onRetry={retry} /> : <NothingFound />;
  return (
    <MyList
      data={rooms.items}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => (
        <PopularOpenChatItem item={item} onPress={() => navigationToOverviewOpenChat(item.id)} />
      )}
      onEndReached={() => void rooms.loadMore()}
      refreshControl={<Refresher refreshing={rooms.isRefreshing} onRefresh={retry} />}
      ItemSeparatorComponent={hasDividers ? Divider : undefined}
      ListHeaderComponent={header}
      ListFooterComponent={<FooterLoading isLoading={rooms.isLoading || rooms.isLoadingMore} />}
      empty={isSearching && !rooms.isLoading ? empty : undefined}
    />
  );
}

const styles = StyleSheet.create({
  nothing: { alignItems: 'center', gap: Spacing.sm, paddingVertical: Spacing.xxl },
});
