import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import type { ComponentType, ReactElement, Ref } from 'react';
import type { ScrollViewProps } from 'react-native';
import { hideLoading } from '@/core/utils/feedback';
import { createPager } from '@/core/utils/pager';
import { EmptyScreen } from '../empty/EmptyScreen';
import type { EmptyScreenType } from '../empty/emptyTypes';
import { guardRows } from '../errors/guardRows';
import { listSettings, MyList, type MyListProps } from './MyList';
import { hasMoreData, mayHaveMore } from './paging';
import { Refresher } from './Refresher';
import { FooterLoading, ScreenStateType, useMultipleStateHook, type ScreenState } from './screenStates';

interface Row {
  id?: string | number;
}

interface ScrollHandle {
  scrollToOffset?(params: { offset: number; animated?: boolean }): void;
  scrollToLocation?(params: {
    sectionIndex: number;
    itemIndex: number;
    animated?: boolean;
    viewPosition?: number;
  }): void;
}

export interface MyPagedListHandle<T> {
  setStateContent(): void;
  /** Replaces the shown rows, or adds to them. */
  setDataList(list: readonly T[], replace?: boolean): void;
  removeItem(item: Row): void;
  /** Paging starts over; call it before the first page is fetched. */
  resetState(): void;
  /** Call it after every fetch, failed or not: no further page is requested until then. */
  resetStateLoading(): void;
  setIsLoadingMore(isShown: boolean): void;
  setCanLoadMore(canLoadMore: boolean): void;
  setIsLoading(isLoading: boolean): void;
  scrollToTop(animated?: boolean): void;
  getDataList(): readonly T[];
  setRefreshEnable(isEnabled: boolean): void;
  setErrorState(message?: string): void;
  scrollToLocation(location: { sectionIndex: number; itemIndex: number }): void;
  scrollToOffset(offset: number, animated?: boolean): void;
  setLoadingState(): void;
}

export interface MyPagedListProps<T> extends Omit<MyListProps<T>, 'data' | 'onRefresh' | 'ref'> {
  data?: readonly T[] | null;
  onRefresh?: () => void;
  onLoadMore?: (page: number) => void;
  /** An alternative list component, such as a section list. */
  FlatListComponent?: ComponentType<MyListProps<T>>;
  /** `data` is the server's latest page, not the list accumulated in the store. */
  isLoadFromSever?: boolean;
  ignoreEmpty?: boolean;
  emptyType?: EmptyScreenType;
  emptyComponent?: ReactElement;
  refreshEnable?: boolean;
  progressViewOffset?: number;
  defaultScreenState?: ScreenState;
  isShowScrollIndicator?: boolean;
  ref?: Ref<MyPagedListHandle<T>>;
}

const idOrIndex = (row: Row, index: number) => String(row.id ?? index);

/** The rows: the latest `data`, plus the changes made through the ref since. */
function useRows<T extends Row>(data: readonly T[] | null | undefined) {
  const [shown, setShown] = useState({ data, rows: data ?? [] });
  if (data && data !== shown.data) setShown({ data, rows: data });
  return {
    rows: data && data !== shown.data ? data : shown.rows,
    changeRows: (change: (rows: readonly T[]) => readonly T[]) =>
      setShown(current => ({ ...current, rows: change(current.rows) })),
  };
}

/** A list with pagination, pull-to-refresh, and loading, empty and error states. */
export function MyPagedList<T extends Row>({ ref, ...props }: MyPagedListProps<T>) {
  const {
    data,
    onRefresh,
    onLoadMore,
    FlatListComponent = MyList as ComponentType<MyListProps<T>>,
    isLoadFromSever = false,
    ignoreEmpty = false,
    emptyType,
    emptyComponent,
    refreshEnable = true,
    progressViewOffset = 0,
    defaultScreenState,
    isShowScrollIndicator = true,
    ...listProps
  } = props;
  const listRef = useRef<ScrollHandle>(null);
  const [pager] = useState(() => createPager());
  /** A page that was requested before a refresh has yet to arrive, and must not be added to the new rows. */
  const isOldPageDue = useRef(false);
  const rowsBefore = useRef<readonly T[]>([]);
  const { rows, changeRows } = useRows(data);
  const [isLoadingMore, setIsLoadingMore] = useState(false);
  const [isRefreshEnabled, setIsRefreshEnabled] = useState(refreshEnable);

  const restart = () => {
    if (pager.isAwaitingLaterPage()) isOldPageDue.current = true;
    pager.restart();
  };
  const refresh = () => {
    restart();
    onRefresh?.();
  };
  const firstState = data ? { type: ScreenStateType.CONTENT } : undefined;
  const screen = useMultipleStateHook(onRefresh && refresh, defaultScreenState ?? firstState);

  const takeRows = useEffectEvent((arrived: NonNullable<typeof data>) => {
    const hasMore = isLoadFromSever
      ? hasMoreData(arrived, ignoreEmpty)
      : mayHaveMore(arrived, rowsBefore.current, pager.getAwaitedPage());
    if (hasMore !== undefined) pager.arrive(hasMore);
    screen.setContentState();
  });
  useEffect(() => {
    if (data) takeRows(data);
  }, [data]);
  useEffect(() => {
    rowsBefore.current = rows;
  }, [rows]);
  const enableRefresh = useEffectEvent(screen.setEnableRefresh);
  useEffect(() => enableRefresh(refreshEnable), [refreshEnable]);

  const scroll = (move: (list: ScrollHandle) => void) => {
    try {
      if (listRef.current) move(listRef.current);
    } catch {
      // Scrolling throws if the list is empty or not laid out yet.
    }
  };

  useImperativeHandle(ref, () => ({
    setStateContent: screen.setContentState,
    setDataList(list, replace) {
      if (!replace && isOldPageDue.current) {
        isOldPageDue.current = false;
        return;
      }
      changeRows(current => (replace ? [...list] : [...current, ...list]));
      pager.arrive(hasMoreData(list, ignoreEmpty));
    },
    removeItem: item => changeRows(current => current.filter(row => row.id !== item.id)),
    resetState: restart,
    resetStateLoading() {
      hideLoading();
      pager.setLoading(false);
      setIsLoadingMore(false);
      screen.setContentState();
    },
    setIsLoadingMore,
    setCanLoadMore: pager.setHasMore,
    setIsLoading: pager.setLoading,
    scrollToTop: (animated = false) =>
      scroll(list =>
        list.scrollToLocation
          ? list.scrollToLocation({ sectionIndex: 0, itemIndex: 0, animated: false })
          : list.scrollToOffset?.({ offset: 0, animated }),
      ),
    getDataList: () => rows,
    setRefreshEnable(isEnabled) {
      if (refreshEnable) setIsRefreshEnabled(isEnabled);
    },
    setErrorState: screen.setErrorState,
    scrollToLocation: location => scroll(list => list.scrollToLocation?.({ ...location, viewPosition: 0 })),
    scrollToOffset: (offset, animated) => scroll(list => list.scrollToOffset?.({ offset, animated })),
    setLoadingState: screen.setLoadingState,
  }));

  const onEndReached = () => {
    const page = pager.next();
    if (page === undefined) return;
    isOldPageDue.current = false;
    onLoadMore?.(page);
  };

  const refresher = onRefresh && (
    <Refresher
      refreshing={false}
      enabled={isRefreshEnabled}
      onRefresh={refresh}
      progressViewOffset={progressViewOffset}
    />
  );
  return screen.renderByState(
    screen.screenState,
    <FlatListComponent
      {...listSettings}
      ref={listRef as Ref<never>}
      data={rows}
      keyExtractor={idOrIndex}
      showsVerticalScrollIndicator={isShowScrollIndicator}
      onEndReached={onEndReached}
      ListEmptyComponent={emptyComponent ?? <EmptyScreen type={emptyType} />}
      refreshControl={refresher as ScrollViewProps['refreshControl']}
      ListFooterComponent={<FooterLoading isLoading={isLoadingMore} />}
      {...listProps}
      // `MyList` guards its rows itself.
      renderItem={props.FlatListComponent ? guardRows(props.renderItem) : props.renderItem}
    />,
  );
}
