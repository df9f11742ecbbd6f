import type { UserSticker } from '@/core/network/answers/map';
import { reasonOf } from '@/core/network/failure';
import { socialApi } from '@/core/network/services/registry';
import { EmitEventConstant } from '@/core/utils/emitter';
import { latest } from '@/core/utils/generation';
import { useEffectFetchApi } from '@/core/utils/hooks/useEffectFetchApi';
import { useEmitter } from '@/core/utils/hooks/useEmitter';
import { getMapStore, useMapStore } from '@/features/map/data/mapStore';
import { withHolding } from '../functions/stickerChoice';

declare module '@/core/utils/emitter' {
  interface EventPayloads {
    /** The person has earned, bought or spent tags. */
    [EmitEventConstant.STICKER_DATA_CHANGED]: { user_sticker?: UserSticker; history?: unknown };
  }
}

async function fetchList() {
  const isWanted = latest('own stickers');
  try {
    const { items } = await socialApi.fetchUserStickerList();
    if (isWanted()) getMapStore().updateStickersTab(items);
  } catch (error) {
    console.debug('CheckMap: the tags stay as they were', reasonOf(error));
  }
}

/** The kinds of tags, with those that the person owns. */
export function useFetchUserStickerList(fetchNow = false, followChanges = false) {
  const stickerTabTypeList = useMapStore(state => state.stickerTabs);
  useEffectFetchApi(() => fetchNow && void fetchList(), [fetchNow]);
  useEmitter(followChanges ? EmitEventConstant.STICKER_DATA_CHANGED : undefined, ({ user_sticker }) => {
    const { stickerTabs, updateStickersTab } = getMapStore();
    if (user_sticker) updateStickersTab(withHolding(stickerTabs, user_sticker));
  });
  return { stickerTabTypeList, fetchList };
}
