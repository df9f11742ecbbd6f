import { useTranslation } from '@/core/i18n/useTranslation';
import { reasonOf } from '@/core/network/failure';
import { socialApi } from '@/core/network/services/registry';
import { latest } from '@/core/utils/generation';
import { useEffectFetchApi } from '@/core/utils/hooks/useEffectFetchApi';
import { getMapStore, useMapStore } from '../data/mapStore';

async function fetchList() {
  const isWanted = latest('sticker tabs');
  try {
    const tabs = await socialApi.fetchStickerList();
    if (isWanted()) getMapStore().updateStickersTab(tabs);
  } catch (error) {
    console.debug('CheckMap: the tags stay as they were', reasonOf(error));
  }
}

/** The tags by which the map can be filtered, in the app's language. */
export function useFetchStickerList(isEnabled: boolean) {
  const { language } = useTranslation();
  useEffectFetchApi(() => (isEnabled ? fetchList() : undefined), [isEnabled, language]);
  return { stickerTabTypeList: useMapStore(state => state.stickerTabs), fetchList };
}
