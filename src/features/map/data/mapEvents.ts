import { getCorrectLanguage } from '@/core/i18n/languages';
import type { MapEvent } from '@/core/network/answers/map';
import { reasonOf } from '@/core/network/failure';
import { mapApi } from '@/core/network/services/registry';
import { createSingletonAsync } from '@/core/utils/createSingletonAsync';
import { latest } from '@/core/utils/generation';
import { getMapStore } from './mapStore';

/** What is going on on the map, in the app's language. `force` asks again even while an answer is awaited. */
export const fetchMapEventList = createSingletonAsync(async (): Promise<readonly MapEvent[]> => {
  const isWanted = latest('map events');
  try {
    const { map_events: events } = await mapApi.fetchMapEventList({ target_language: [getCorrectLanguage()] });
    if (isWanted()) getMapStore().createOrUpdateMapEvent(events);
    return events;
  } catch (error) {
    console.debug('CheckMap: the events stay as they were', reasonOf(error));
    return [];
  }
}, 'fetchMapEventList');

/** The stored events, or the server's if there are none. */
export async function getMapEventList(): Promise<readonly MapEvent[]> {
  const { mapEventList } = getMapStore();
  return mapEventList.length > 0 ? mapEventList : fetchMapEventList();
}
