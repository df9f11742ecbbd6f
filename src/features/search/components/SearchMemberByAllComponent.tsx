/*
 * Builds the page that gathers all kinds of results, with a short preview or a bare link for each.
 * `filterTabs` says which kinds have a section, and the sections are then reordered by the
 * `prioritySearch` of the route. The owner of a typed phone number is looked up separately and
 * gets a section only if no friends or contacts were found. The number of results is announced
 * once the search has ended.
 */
import { Fragment } from 'react';
import { ScrollView, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import type { PlannerSearchAnswer } from '@/core/network/answers/planner';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { EmptyScreenType } from '@/core/ui/empty/emptyTypes';
import { globalStyles } from '@/core/ui/globalStyles';
import { useAnnouncedResults } from '@/core/ui/inputs/useAnnouncedResults';
import { MyDivider } from '@/core/ui/layout/dividers';
import { HomeLoading } from '@/core/ui/lists/screenStates';
import { MySection } from '@/core/ui/rows/MySection';
import { SearchMemberByContactsComponent } from '@/features/friends/components/SearchMemberByContactsComponent';
import { SearchMemberByFriendsComponent } from '@/features/friends/components/SearchMemberByFriendsComponent';
import { ViewMoreLink } from '@/features/friends/components/ViewMoreLink';
import { SEARCH_TAB } from '@/features/friends/constants/searchTab';
import { prioritizeSectionsByTypes, type SearchPageTab } from '../functions/searchTabs';
import { useOwnerOfNumber } from '../hooks/useOwnerOfNumber';
import { SearchFriendByPhoneItem } from './SearchFriendByPhoneItem';
import { SearchGroupByNameComponent } from './SearchGroupByNameComponent';
import { SearchMessageByKeyComponent } from './SearchMessageByKeyComponent';
import { SearchPlannerByKeyComponent } from './SearchPlannerByKeyComponent';

interface AllResultsProps {
  textSearch: string;
  filterTabs: readonly SearchPageTab[];
  /** How much was found of all kinds. */
  total: number;
  /**
   * While true, no count is announced, and a page without results shows the loading state instead
   * of the empty one.
   */
  isSearching: boolean;
  eventDate?: PlannerSearchAnswer;
}

/** Kinds whose rows have buttons that need a list of their own. The page of all kinds only leads there. */
const ONLY_LINKED = new Set<string>([SEARCH_TAB.ACCEPTED, SEARCH_TAB.SENDED, SEARCH_TAB.BLOCKS]);

/**
 * Gives such a kind the same shape as the other sections, so it can be filtered and reordered with
 * them.
 */
const linkTo = ({ type, name }: SearchPageTab) => ({
  type,
  component: (
    <View>
      <MyDivider />
      <MySection primaryText={name} />
      <ViewMoreLink tabId={type} />
    </View>
  ),
});

/** The first results of every kind, those first that belong to the place where the search was opened. */
export function SearchMemberByAllComponent({ textSearch, filterTabs, total, isSearching, eventDate }: AllResultsProps) {
  const { t } = useTranslation();
  const { prioritySearch } = useRouteParams(ScreenConstant.COMBINE_SEARCH_SCREEN);
  const friend = useOwnerOfNumber(textSearch);
  // If friends or contacts have results, the owner of the number gets no section, which avoids
  // listing the same person twice.
  const isKnown = filterTabs.some(({ type }) => type === SEARCH_TAB.FRIENDS || type === SEARCH_TAB.CONTACTS);
  // The owner is not part of `total` and is added only when shown: 5 results and an owner without
  // a friends or contacts tab make 6. Undefined stands for a count that is not final.
  useAnnouncedResults(textSearch, isSearching ? undefined : total + (friend && !isKnown ? 1 : 0));

  // A lone tab means that no kind has results of its own. An owner found by number still needs the
  // page, so the early return waits for both to be missing.
  if (filterTabs.length === 1 && !friend) {
    return isSearching ? <HomeLoading /> : <EmptyScreen type={EmptyScreenType.SEARCH} />;
  }
  const text = { textSearch, needShowMore: true };
  // This order is the starting point for the reordering below. The owner's entry has no type,
  // which lets it pass the filter although no tab matches it. Its component is false when there is
  // nobody to show, and React renders nothing for that.
  const sections = [
    { type: SEARCH_TAB.FRIENDS, component: <SearchMemberByFriendsComponent {...text} /> },
    { type: SEARCH_TAB.CONTACTS, component: <SearchMemberByContactsComponent {...text} /> },
    { type: SEARCH_TAB.GROUPS, component: <SearchGroupByNameComponent {...text} /> },
    { type: SEARCH_TAB.MESSAGES, component: <SearchMessageByKeyComponent {...text} /> },
    { type: SEARCH_TAB.PLANNER, component: <SearchPlannerByKeyComponent {...text} eventDate={eventDate} /> },
    ...filterTabs.filter(({ type }) => ONLY_LINKED.has(type)).map(linkTo),
    {
      type: undefined,
      component: friend && !isKnown && (
        <View>
          <MySection primaryText={t('title_chat_search_header_search_result')} />
          <SearchFriendByPhoneItem friend={friend} textSearch={textSearch} />
        </View>
      ),
    },
  ].filter(({ type }) => !type || filterTabs.some(tab => tab.type === type));
  // With "handled", a tap on a row or button works while the keyboard is open instead of only
  // closing it. The section without a type gets 'PHONE' as its key.
  return (
    <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={globalStyles.flexGrow}>
      {prioritizeSectionsByTypes(sections, prioritySearch).map(({ type = 'PHONE', component }) => (
        <Fragment key={type}>{component}</Fragment>
      ))}
    </ScrollView>
  );
}
