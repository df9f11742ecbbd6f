import { useEffect, useEffectEvent, useId, useRef, useState } from 'react';
import { keepTrying } from '@/core/network/keepTrying';
import { hasSameValues } from '@/core/utils/hooks/useWatchedEffect';
import { useIsLooking } from './useIsInFront';

/** What changes within this time is asked for once. */
const TOGETHER = 300;

/**
 * For what the server was asked for and others go on changing. `given` has values that differ whenever there is something
 * new; undefined is one that isn't known yet. Only while the person is looking, `ask` then fetches it, and gets the values
 * as they were with the last answer. What has changed beneath another page or in the background is fetched once, when the
 * person is back. If `ask` rejects, it is called again.
 */
export function useNews<const News extends readonly unknown[]>(given: News, ask: (known: News) => Promise<unknown>) {
  const isLooking = useIsLooking();
  const id = useId();
  const [news, setNews] = useState(given);
  if (!hasSameValues(news, given)) setNews(given);
  const known = useRef(given);
  const askSince = useEffectEvent((before: News) => ask(before));
  useEffect(() => {
    // What was there when the page opened is no news.
    if (known.current.includes(undefined)) {
      known.current = known.current.map((value, at) => (value === undefined ? news[at] : value)) as unknown as News;
    }
    if (!isLooking || hasSameValues(known.current, news)) return undefined;
    let isWanted = true;
    const fetchNews = async () => {
      if (!isWanted) return;
      const before = known.current;
      await askSince(before);
      // Later news may have been answered first.
      if (isWanted || known.current === before) known.current = news;
    };
    const timer = setTimeout(() => void keepTrying(`news ${id}`, fetchNews), TOGETHER);
    return () => {
      isWanted = false;
      clearTimeout(timer);
    };
  }, [id, isLooking, news]);
}
