import type { ReactElement } from 'react';
import type { ScrollViewProps } from 'react-native';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { MyDivider } from '@/core/ui/layout/dividers';
import { FailedRequest } from '@/core/ui/lists/FailedRequest';
import { MyList, type MyListProps } from '@/core/ui/lists/MyList';
import { Refresher } from '@/core/ui/lists/Refresher';
import { FooterLoading, HomeLoading } from '@/core/ui/lists/screenStates';
import type { Pages } from '@/core/ui/lists/usePages';

type ListProps = 'renderItem' | 'extraData' | 'ListHeaderComponent' | 'ItemSeparatorComponent';

interface PagedRowsProps<T> extends Pick<MyListProps<T>, ListProps> {
  rows: readonly T[];
  /** The pages from which the rows come, maybe by way of the database. */
  pages: Omit<Pages<unknown>, 'items' | 'changeItems'>;
  getId: (row: T) => string;
  empty?: ReactElement;
}

function NoRows({ pages, empty }: Pick<PagedRowsProps<unknown>, 'pages' | 'empty'>) {
  if (pages.isLoading) return <HomeLoading />;
  if (pages.hasFailed) return <FailedRequest message={pages.error} onRetry={() => void pages.refresh()} />;
  return empty ?? <EmptyScreen />;
}

/** A list that the server gives in pages, and what stands in its place while it is empty. */
export function PagedRows<T>({ rows, pages, getId, empty, ...list }: PagedRowsProps<T>) {
  const refresher = <Refresher refreshing={pages.isRefreshing} onRefresh={() => void pages.refresh()} />;
  return (
    <MyList
      ItemSeparatorComponent={MyDivider}
      {...list}
      data={rows}
      keyExtractor={getId}
      empty={<NoRows pages={pages} empty={empty} />}
      onEndReached={() => void pages.loadMore()}
      refreshControl={refresher as ScrollViewProps['refreshControl']}
      ListFooterComponent={<FooterLoading isLoading={pages.isLoadingMore} />}
    />
  );
}
