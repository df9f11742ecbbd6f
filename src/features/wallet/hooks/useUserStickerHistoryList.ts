import { useState } from 'react';
import type { StickerHistoryAnswer } from '@/core/network/answers/wallet';
import { asFailure, type RequestFailure } from '@/core/network/failure';
import { socialApi } from '@/core/network/services/registry';
import { AnswerOrder } from '@/core/utils/answerOrder';
import { EmitEventConstant } from '@/core/utils/emitter';
import { latest } from '@/core/utils/generation';
import { DEFAULT_PAGE_COUNT_ALL, DEFAULT_PAGE_NUMBER } from '@/core/utils/globalVariable';
import { useConst } from '@/core/utils/hooks/useConst';
import { useDidMount } from '@/core/utils/hooks/useDidMount';
import { useEmitter } from '@/core/utils/hooks/useEmitter';
import { withStickerChange, type StickerChange } from '../functions/stickerChanges';

interface Paging {
  page_number: number;
  page_count: number;
}

const TAGS = 'tags';

/** What the person holds of each tag, and how they came by them. */
export function useUserStickerHistoryList() {
  const [data, setData] = useState<StickerHistoryAnswer>();
  const [error, setError] = useState<RequestFailure>();
  const [paging, setPaging] = useState<Paging>();
  const order = useConst(() => new AnswerOrder());

  async function fetchData(params?: Paging): Promise<void> {
    setPaging(params);
    const askedAt = order.ask();
    const isSignedIn = latest();
    const isWanted = () => isSignedIn() && order.isLast(askedAt);
    try {
      const answer = await socialApi.fetchUserStickerHistoryList(params);
      if (!isWanted()) return;
      // The answer may be from before a tag that has been earned or used meanwhile.
      if (order.isOutdated(TAGS, askedAt)) return await fetchData(params);
      setData(answer);
    } catch (failure) {
      if (isWanted()) setError(asFailure(failure));
    }
  }

  useDidMount(() => void fetchData({ page_number: DEFAULT_PAGE_NUMBER, page_count: DEFAULT_PAGE_COUNT_ALL }));
  useEmitter(EmitEventConstant.STICKER_DATA_CHANGED, change => {
    order.noteChange(TAGS);
    setData(known => known && withStickerChange(known, change as StickerChange));
  });

  const onLoadMore = (page_number: number) => fetchData({ page_count: DEFAULT_PAGE_COUNT_ALL, ...paging, page_number });
  return { data, error, fetchData, onLoadMore };
}
