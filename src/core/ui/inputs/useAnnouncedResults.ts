import { useEffect, useRef } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import { announcer } from '@/core/platform/announcer';

/** A list may keep the rows of the last search for a moment, until the new ones are read. */
const SETTLED_AFTER = 500;

/**
 * Has a screen reader say how much each search has found, or that it has found nothing. `found` is undefined until that is
 * known. Rows that come later, such as a list's next page, aren't announced, unless nothing had been found.
 */
export function useAnnouncedResults(search: string, found: number | undefined, mayHaveMore = false) {
  const { t } = useTranslation();
  const announced = useRef('');
  useEffect(() => {
    const text = search.trim();
    const news = text && `${found ? 'some' : 'none'} ${text}`;
    if (!news) announced.current = '';
    if (found === undefined || news === announced.current) return undefined;
    const timer = setTimeout(() => {
      announced.current = news;
      const count = mayHaveMore ? `${found}+` : found;
      announcer.say(found > 0 ? t('label_app_search_results').format(count) : t('title_empty_screen_search'));
    }, SETTLED_AFTER);
    return () => clearTimeout(timer);
  }, [search, found, mayHaveMore, t]);
}
