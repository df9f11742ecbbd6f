/*
 * Keeps the words of recent searches in the local storage, under a single key.
 */
import { getLocalStorageItem, setLocalStorageItem } from '@/core/storage/keyValue';

export const RECENTLY_RESEARCH = 'DARO_RECENTLY_RESEARCH';

const MOST_WORDS = 5;

export const getRecentlyResearch = () => getLocalStorageItem<string[]>(RECENTLY_RESEARCH) ?? undefined;
export const setRecentlyResearch = (words: readonly string[]) => setLocalStorageItem(RECENTLY_RESEARCH, words);

/** Stores the newest words, and returns them. */
export function keepRecentSearch(words: readonly string[]): string[] {
  // The cut is made at the end, so callers put the newest word first: of seven words, the last two
  // are lost.
  const kept = words.slice(0, MOST_WORDS);
  setRecentlyResearch(kept);
  return kept;
}
