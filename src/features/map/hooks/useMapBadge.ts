import { useState } from 'react';
import type { MapOverviewAnswer } from '@/core/network/answers/map';
import { mapApi } from '@/core/network/services/registry';
import { setIsShowedGuidelineMap } from '@/core/storage/settings';
import { isLoggedApp, isMe } from '@/core/storage/signInKeys';
import { useStoredRecord } from '@/core/storage/useStoredValue';
import { latest } from '@/core/utils/generation';
import { useFocusEffectFetchApi } from '@/core/utils/hooks/useFocusEffectFetchApi';
import { getInt } from '@/core/utils/values';

export const MAP_MY_BADGE_OVERVIEW = 'MAP_MY_BADGE_OVERVIEW';

/** The person's own overview as it was last fetched: shown at once, until a newer one comes. */
export function useMapBadgeData() {
  const [mapBadge, setMapBadge] = useStoredRecord<MapOverviewAnswer>(MAP_MY_BADGE_OVERVIEW);
  return { mapBadge, setMapBadge, hasNotCreatedPost: getInt(mapBadge?.total_my_images) <= 0 };
}

/** Asks for the overview each time the screen is shown; unless `always`, only while no album pictures are known. */
export function useFetchMapBadge(userId?: string, always = true) {
  const { mapBadge, setMapBadge } = useMapBadgeData();
  const [theirs, setTheirs] = useState<MapOverviewAnswer>();
  const isOwn = !userId || isMe(userId);

  const fetchBadge = async () => {
    const isKnown = getInt(mapBadge?.total_album_images) > 0;
    if ((!always && isKnown) || !isLoggedApp()) return;
    const isWanted = latest(isOwn ? 'own map badge' : 'map badge');
    try {
      const answer = await mapApi.fetchMapBadge(userId ? { user_id: userId } : undefined);
      if (!isWanted()) return;
      if (answer.total_my_images > 0) setIsShowedGuidelineMap(true);
      if (isOwn) setMapBadge(answer);
      else setTheirs(answer);
    } catch (error) {
      console.warn('CheckMap: the overview was not fetched', error);
    }
  };
  useFocusEffectFetchApi(fetchBadge, [always, JSON.stringify(mapBadge)]);
  return { badge: isOwn ? mapBadge : theirs };
}
