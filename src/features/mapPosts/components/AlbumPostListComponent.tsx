import type { ReactElement } from 'react';
import type { ScrollViewProps } from 'react-native';
import { DividerType } from '@/core/ui/buttons/buttonTypes';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { MyDivider } from '@/core/ui/layout/dividers';
import { FailedRequest } from '@/core/ui/lists/FailedRequest';
import { MyList } from '@/core/ui/lists/MyList';
import { Refresher } from '@/core/ui/lists/Refresher';
import { FooterLoading, HomeLoading } from '@/core/ui/lists/screenStates';
import type { MapPostPrivacyType } from '@/features/map/constants/audiences';
import { MapPostSortType } from '@/features/map/constants/posts';
import { getMapStore } from '@/features/map/data/mapStore';
import { getDefaultFilter } from '../functions/defaultFilter';
import { useFetchPostList } from '../hooks/useFetchPostList';
import { AlbumPostItem } from './AlbumPostItem';

interface AlbumPostListProps {
  filterType?: readonly MapPostPrivacyType[];
  sortType?: MapPostSortType;
  /** Above the rows. */
  ListHeaderComponent?: ReactElement;
  /** Lists this person's posts, in place of the filter. */
  userId?: string;
}

const EVERYBODY = getDefaultFilter(true);

/** A row is recycled for one with as many pictures, so that scrolling mounts few. */
const getRowType = (postId: string) => Math.min(getMapStore().postList.byId[postId]?.files?.length ?? 0, 2);

const Separator = () => <MyDivider type={DividerType.md} />;

/** Map posts, page by page. */
export function AlbumPostListComponent(props: AlbumPostListProps) {
  const { filterType = EVERYBODY, sortType = MapPostSortType.CREATED_AT, ListHeaderComponent, userId } = props;
  const posts = useFetchPostList({ filter: filterType, sort: sortType, creatorId: userId });
  const refresh = () => void posts.refresh();

  const instead = () => {
    if (posts.isLoading) return <HomeLoading />;
    return posts.hasFailed ? <FailedRequest message={posts.error} onRetry={refresh} /> : <EmptyScreen />;
  };
  return (
    <MyList
      data={posts.items}
      keyExtractor={id => id}
      getItemType={getRowType}
      renderItem={({ item }) => <AlbumPostItem postId={item} />}
      ItemSeparatorComponent={Separator}
      ListHeaderComponent={ListHeaderComponent}
      empty={instead()}
      onEndReached={() => void posts.loadMore()}
      // Reads on before the end comes into view.
      onEndReachedThreshold={1}
      refreshControl={
        (<Refresher refreshing={posts.isRefreshing} onRefresh={refresh} />) as ScrollViewProps['refreshControl']
      }
      ListFooterComponent={<FooterLoading isLoading={posts.isLoadingMore} />}
    />
  );
}
