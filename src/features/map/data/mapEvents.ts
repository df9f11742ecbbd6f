import { getCorrectLanguage } from '@/core/i18n/languages';
import type { MapEvent } from '@/core/network/answers/map';
import { reasonOf } from '@/core/network/failure';
import { mapApi } from '@/core/network/services/registry';
import { latest } from '@/core/utils/generation';
import { mapStore } from './mapStore';

async function ask(language: string): Promise<readonly MapEvent[]> {
  const isWanted = latest('map events');
  try {
    const { map_events: mapEventList } = await mapApi.fetchMapEventList({ target_language: [language] });
    if (isWanted()) mapStore.setState({ mapEventList });
    return mapEventList;
  } catch (error) {
    console.debug('CheckMap: the events stay as they were', reasonOf(error));
    return [];
  }
}

const running = new Map<string, Promise<readonly MapEvent[]>>();

/** What is going on on the map, in the app's language. Whoever asks while an answer is awaited gets the same one. */
export function fetchMapEventList(): Promise<readonly MapEvent[]> {
  const language = getCorrectLanguage();
  const known = running.get(language);
  if (known) return known;
  const answer = ask(language).finally(() => running.delete(language));
  running.set(language, answer);
  return answer;
}
