import type { BusinessCategory } from '@/core/network/answers/nearby';

/** The key of the open chats, which are offered among the categories. */
export const DEFAULT_KEY_COMMUNITY = 'COMMUNITY';

/** The categories to choose from, with the open chats before the last one, which is "other". */
export function makeCategoryList(categories: readonly BusinessCategory[], communityName: string) {
  const named = categories.map(({ type, name }) => ({ key: type, name: name ?? '' }));
  return named.length > 0 ? named.toSpliced(-1, 0, { key: DEFAULT_KEY_COMMUNITY, name: communityName }) : [];
}
