import { SEARCH_TAB } from '@/features/friends/constants/searchTab';

export type SearchKind = keyof typeof SEARCH_TAB;

const { CONTACTS, FRIENDS, GROUPS, MESSAGES, PLANNER, ACCEPTED, SENDED, BLOCKS } = SEARCH_TAB;

const LABELS = {
  ALL: 'title_search_friend_list_all',
  CONTACTS: 'title_search_friend_list_contact',
  FRIENDS: 'title_search_friend_list_friend',
  GROUPS: 'title_search_friend_list_group',
  MESSAGES: 'title_search_friend_list_message',
  PLANNER: 'title_search_friend_list_planner',
  ACCEPTED: 'title_search_friend_list_modal_filter_invite_accepted',
  SENDED: 'title_search_friend_list_modal_filter_invite_sended',
  BLOCKS: 'title_search_friend_list_modal_filter_block',
} as const;

export type ShownKind = keyof typeof LABELS;

/** The ids of what was found, by kind. */
export type Found = Partial<Record<ShownKind, readonly string[]>>;

export interface SearchPageTab {
  type: ShownKind;
  name: string;
}

const PEOPLE: readonly ShownKind[] = [CONTACTS, FRIENDS, ACCEPTED, SENDED, BLOCKS];
const EVERYTHING: readonly ShownKind[] = [CONTACTS, FRIENDS, GROUPS, MESSAGES, PLANNER, ACCEPTED, SENDED, BLOCKS];

/** The kinds that have results, after the page of all kinds. */
export function getSearchTabs(found: Found, isOnlyPeople: boolean, t: (key: string) => string): SearchPageTab[] {
  const kinds = (isOnlyPeople ? PEOPLE : EVERYTHING).filter(kind => found[kind]?.length);
  return [SEARCH_TAB.ALL, ...kinds].map(type => ({ type, name: t(LABELS[type]) }));
}

/**
 * Changes when something else is found, which brings the reader back to the first page. The planner's results come
 * later than the others, from the server, and must not interrupt.
 */
export const resultsKey = (text: string, tabs: readonly SearchPageTab[], found: Found) =>
  JSON.stringify([text, ...tabs.filter(({ type }) => type !== PLANNER).map(({ type }) => [type, found[type]])]);

/** Puts the sections of the given kinds first, in their order. */
export function prioritizeSectionsByTypes<Section extends { type?: SearchKind }>(
  sections: readonly Section[],
  prioritySearch?: SearchKind | readonly SearchKind[],
): Section[] {
  const first = [prioritySearch ?? []].flat();
  const rank = ({ type }: Section) => {
    const at = type ? first.indexOf(type) : -1;
    return at < 0 ? first.length : at;
  };
  return [...sections].sort((a, b) => rank(a) - rank(b));
}
