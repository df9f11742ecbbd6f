import { useImperativeHandle, useRef, useState } from 'react';
import type { ComponentType, ReactElement, Ref } from 'react';
import type { ScrollViewProps } from 'react-native';
import { hideLoading } from '@/core/utils/feedback';
import { DEFAULT_PAGE_NUMBER } from '@/core/utils/globalVariable';
import { useWatchedEffect } from '@/core/utils/hooks/useWatchedEffect';
import { EmptyScreen } from '../empty/EmptyScreen';
import type { EmptyScreenType } from '../empty/emptyTypes';
import { listSettings, MyList, type MyListProps } from './MyList';
import { hasGrownByPage, hasMoreData } from './paging';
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
  /** Call it after every fetch, failed or not: until then no further page is asked for. */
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
  /** Another list to draw with, such as one with sections. */
  FlatListComponent?: ComponentType<MyListProps<T>>;
  /** `data` is what the server sent, not what the store has gathered. */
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

/** Which page comes next. Nothing of it is drawn. */
function usePaging() {
  const state = useRef({ page: DEFAULT_PAGE_NUMBER, canLoadMore: true, isLoading: false, hasArrived: true });
  const isOldPageDue = useRef(false);
  return {
    set: (changes: Partial<typeof state.current>) => void Object.assign(state.current, changes),
    restart() {
      if (state.current.isLoading && !state.current.hasArrived) isOldPageDue.current = true;
      Object.assign(state.current, { page: DEFAULT_PAGE_NUMBER, canLoadMore: true, hasArrived: true });
    },
    /** Whether rows that are added now continue a list that has been started over since they were asked for. */
    takeOldPage() {
      const isOld = isOldPageDue.current;
      isOldPageDue.current = false;
      return isOld;
    },
    /** Nothing while a page is on its way or there are no more. A page that never arrived is asked for again. */
    next() {
      const { page, canLoadMore, isLoading, hasArrived } = state.current;
      if (isLoading || !canLoadMore) return undefined;
      isOldPageDue.current = false;
      const nextPage = hasArrived ? page + 1 : page;
      Object.assign(state.current, { page: nextPage, isLoading: true, hasArrived: false });
      return nextPage;
    },
  };
}

/** The rows: the newest `data`, with what the owner has added or removed since. */
function useRows<T extends Row>(data: readonly T[] | null | undefined) {
  const [shown, setShown] = useState({ data, rows: data ?? [] });
  if (data && data !== shown.data) setShown({ data, rows: data });
  return {
    rows: data && data !== shown.data ? data : shown.rows,
    changeRows: (change: (rows: readonly T[]) => readonly T[]) =>
      setShown(current => ({ ...current, rows: change(current.rows) })),
  };
}

/** The list of every screen that loads page after page. */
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
  const paging = usePaging();
  const countBefore = useRef(0);
  const { rows, changeRows } = useRows(data);
  const [isLoadingMore, setIsLoadingMore] = useState(false);
  const [isRefreshEnabled, setIsRefreshEnabled] = useState(refreshEnable);

  const refresh = () => {
    paging.restart();
    onRefresh?.();
  };
  const firstState = data ? { type: ScreenStateType.CONTENT } : undefined;
  const screen = useMultipleStateHook(onRefresh && refresh, defaultScreenState ?? firstState);

  useWatchedEffect(() => {
    if (!data) return;
    const canLoadMore = isLoadFromSever
      ? hasMoreData(data, ignoreEmpty)
      : hasGrownByPage(data.length, countBefore.current);
    paging.set({ canLoadMore, hasArrived: true });
    screen.setContentState();
  }, [data]);
  useWatchedEffect(() => {
    countBefore.current = rows.length;
  }, [rows]);
  useWatchedEffect(() => screen.setEnableRefresh(refreshEnable), [refreshEnable]);

  const scroll = (move: (list: ScrollHandle) => void) => {
    try {
      if (listRef.current) move(listRef.current);
    } catch {
      // A list that is empty or not laid out yet has nowhere to go.
    }
  };

  useImperativeHandle(ref, () => ({
    setStateContent: screen.setContentState,
    setDataList(list, replace) {
      if (!replace && paging.takeOldPage()) return;
      changeRows(current => (replace ? [...list] : [...current, ...list]));
      paging.set({ canLoadMore: hasMoreData(list, ignoreEmpty), hasArrived: true });
    },
    removeItem: item => changeRows(current => current.filter(row => row.id !== item.id)),
    resetState: paging.restart,
    resetStateLoading() {
      hideLoading();
      paging.set({ isLoading: false });
      setIsLoadingMore(false);
      screen.setContentState();
    },
    setIsLoadingMore,
    setCanLoadMore: canLoadMore => paging.set({ canLoadMore }),
    setIsLoading: isLoading => paging.set({ isLoading }),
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
    const page = paging.next();
    if (page) onLoadMore?.(page);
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
    />,
  );
}
