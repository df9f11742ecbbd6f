import { useEffect, useEffectEvent, useRef, useState, type RefObject } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import { asFailure } from '@/core/network/failure';
import { useAppDispatch } from '@/core/store/store';
import type { MyPagedListHandle } from '@/core/ui/lists/MyPagedList';
import { hasMoreData } from '@/core/ui/lists/paging';
import { showError } from '@/core/utils/feedback';
import { DEFAULT_PAGE_NUMBER } from '@/core/utils/globalVariable';
import type { NotificationEntry } from '../data/notificationSlice';
import { fetchNotifications } from '../data/workers';

/** Fetches the list's pages into the store: the first one at each opening and change of language. */
export function useNotificationPages(
  list: RefObject<MyPagedListHandle<NotificationEntry> | null>,
  isSignedIn: boolean,
) {
  const dispatch = useAppDispatch();
  const { language } = useTranslation();
  const [hasAnswer, setHasAnswer] = useState(false);
  // The list takes every change of its rows for an arrived page, but pushes and read marks change them too.
  const nextPage = useRef<number>(undefined);

  const settle = () => {
    list.current?.resetStateLoading();
    setHasAnswer(true);
  };

  function fetchPage(page: number, onArrival?: () => void) {
    list.current?.setIsLoadingMore(page > DEFAULT_PAGE_NUMBER);
    dispatch(
      fetchNotifications({
        request: { page_number: page },
        callback: {
          onStart: () => list.current?.setIsLoading(true),
          onSuccess({ messages }) {
            nextPage.current = hasMoreData(messages) ? page + 1 : undefined;
            settle();
            onArrival?.();
          },
          onFailure(error) {
            settle();
            const { message } = asFailure(error);
            showError(message);
            // Without a connection, an empty list would say that there are none.
            if (list.current?.getDataList().length === 0) list.current.setErrorState(message);
          },
        },
      }),
    );
  }

  const fetchFirst = useEffectEvent(() => fetchPage(DEFAULT_PAGE_NUMBER, () => list.current?.scrollToTop()));
  useEffect(() => {
    list.current?.resetState();
    if (isSignedIn) fetchFirst();
    else list.current?.resetStateLoading();
  }, [list, language, isSignedIn]);

  return {
    hasAnswer: hasAnswer || !isSignedIn,
    refresh() {
      if (!isSignedIn) return;
      list.current?.resetState();
      fetchPage(DEFAULT_PAGE_NUMBER);
    },
    loadMore() {
      if (isSignedIn && nextPage.current) fetchPage(nextPage.current);
      else list.current?.setIsLoading(false);
    },
  };
}
