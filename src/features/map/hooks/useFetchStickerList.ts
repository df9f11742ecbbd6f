/*
 * Loads the sticker tabs into the map store, from which the hook's callers get them, so a finished
 * fetch reaches them through the store rather than as a result.
 */
import { useTranslation } from '@/core/i18n/useTranslation';
import { keepTrying } from '@/core/network/keepTrying';
import { socialApi } from '@/core/network/services/registry';
import { latest } from '@/core/utils/generation';
import { useEffectFetchApi } from '@/core/utils/hooks/useEffectFetchApi';
import { getMapStore, useMapStore } from '../data/mapStore';

const fetchList = () =>
  keepTrying('sticker tabs', async () => {
    // Taken inside the retried function, so each try gets its own mark, and an outdated answer is
    // not stored.
    const isWanted = latest('sticker tabs');
    const tabs = await socialApi.fetchStickerList();
    if (isWanted()) getMapStore().updateStickersTab(tabs);
  });

/** The tags by which the map can be filtered, in the app's language. */
export function useFetchStickerList(isEnabled: boolean) {
  const { language } = useTranslation();
  // The request doesn't name the language, but a change of it must still fetch the tabs again.
  useEffectFetchApi(() => (isEnabled ? fetchList() : undefined), [isEnabled, language]);
  return { stickerTabTypeList: useMapStore(state => state.stickerTabs), fetchList };
}
