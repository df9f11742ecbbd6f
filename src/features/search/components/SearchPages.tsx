/*
 * Shows search results as a strip of tabs above a pager, with one page for each tab. `PeoplePages`
 * and `AllPages` differ in the hook that searches and in the tabs allowed; `SearchPages` does the
 * rest. Tab presses, swipes, the back button and `FOCUS_TAB` events all go through `select`, so
 * strip and pager follow one state. That state belongs to one set of results and returns to the
 * first page when the set changes.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { PlannerSearchAnswer } from '@/core/network/answers/planner';
import { SwipePager } from '@/core/ui/lazy/SwipePager';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTabView } from '@/core/ui/tabs/MyTabView';
import { MyTextMediumSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useIsInFront } from '@/core/ui/useIsInFront';
import { useBackHandlerWhenFocused } from '@/core/utils/hooks/useBackHandlerWhenFocused';
import { useEmitter } from '@/core/utils/hooks/useEmitter';
import { FriendSearchPagerViewContent } from '@/features/friends/components/FriendSearchPagerViewContent';
import { SearchMemberByContactsComponent } from '@/features/friends/components/SearchMemberByContactsComponent';
import { FOCUS_TAB } from '@/features/friends/constants/searchEvents';
import { SEARCH_TAB } from '@/features/friends/constants/searchTab';
import { getSearchTabs, resultsKey, type Found, type SearchPageTab, type ShownKind } from '../functions/searchTabs';
import { useCombineSearch, usePeopleSearch } from '../hooks/useCombineSearch';
import { SearchGroupByNameComponent } from './SearchGroupByNameComponent';
import { SearchMemberByAllComponent } from './SearchMemberByAllComponent';
import { SearchMessageByKeyComponent } from './SearchMessageByKeyComponent';
import { SearchPlannerByKeyComponent } from './SearchPlannerByKeyComponent';

interface PageProps {
  type: ShownKind;
  textSearch: string;
  filterTabs: readonly SearchPageTab[];
  total: number;
  isSearching: boolean;
  eventDate?: PlannerSearchAnswer;
}

/**
 * Only the page of all kinds needs the tabs, the total and the search state. The others search by
 * text themselves, except the planner, which gets the server's answer handed in.
 */
function Page({ type, textSearch, ...rest }: PageProps) {
  switch (type) {
    case SEARCH_TAB.ALL:
      return <SearchMemberByAllComponent textSearch={textSearch} {...rest} />;
    case SEARCH_TAB.CONTACTS:
      return <SearchMemberByContactsComponent textSearch={textSearch} />;
    case SEARCH_TAB.GROUPS:
      return <SearchGroupByNameComponent textSearch={textSearch} />;
    case SEARCH_TAB.MESSAGES:
      return <SearchMessageByKeyComponent textSearch={textSearch} />;
    case SEARCH_TAB.PLANNER:
      return <SearchPlannerByKeyComponent textSearch={textSearch} eventDate={rest.eventDate} />;
    // The remaining kinds share one component, which tells them apart by `tab`.
    default:
      return <FriendSearchPagerViewContent tab={type} keySearch={textSearch} />;
  }
}

function Pill({ name, isSelected }: { name: string; isSelected: boolean }) {
  const { color } = useTheme();
  return (
    <View style={[styles.pill, { backgroundColor: isSelected ? color.primaryLight : color.interface[20] }]}>
      <MyTextMediumSm autolink={false} numberOfLines={1} style={{ color: isSelected ? color.primary : color.text[80] }}>
        {name}
      </MyTextMediumSm>
    </View>
  );
}

interface SearchPagesProps {
  textSearch: string;
  found: Found;
  /** More may still be found. */
  isSearching: boolean;
  /**
   * Passed to `getSearchTabs` to limit the kinds. It is not handed on to the pages.
   */
  isOnlyPeople: boolean;
  eventDate?: PlannerSearchAnswer;
}

/** A strip of the kinds that have results, and a page for each. */
function SearchPages({ textSearch, found, isOnlyPeople, ...rest }: SearchPagesProps) {
  const { t } = useTranslation();
  const filterTabs = getSearchTabs(found, isOnlyPeople, t);
  // A tab without an entry in `found` adds 0, so 3 friends and 4 messages make 7 even with further
  // tabs in the strip.
  const total = filterTabs.reduce((sum, { type }) => sum + (found[type]?.length ?? 0), 0);
  const key = resultsKey(textSearch, filterTabs, found);
  // The key is stored with the choice, so a choice made for earlier results can be recognised.
  const [shown, setShown] = useState<{ key: string; type: ShownKind }>({ key, type: SEARCH_TAB.ALL });
  // Setting state while rendering makes React repeat this render before it goes on to the
  // children, so an outdated page is not shown. The comparison is what ends the repetition.
  if (shown.key !== key) setShown({ key, type: SEARCH_TAB.ALL });
  // `findIndex` gives -1 when the chosen kind has no tab any more, and the first page is shown
  // then.
  const position = Math.max(
    filterTabs.findIndex(({ type }) => type === shown.type),
    0,
  );
  // Ignores undefined, which callers pass when no tab matches. Storing the current key keeps the
  // choice until the results change.
  const select = (type?: ShownKind) => type && setShown({ key, type });

  const isInFront = useIsInFront();
  // The event can reach several mounted search screens, so only the one in front reacts. It checks
  // this when the event arrives, not when it renders.
  useEmitter(FOCUS_TAB, ({ tabId }) => isInFront() && select(filterTabs.find(({ type }) => type === tabId)?.type));
  // Returning true keeps the back press here. From a later page it leads to the page of all kinds,
  // and from the first page it is left to the navigation.
  useBackHandlerWhenFocused(() => {
    if (position > 0) select(SEARCH_TAB.ALL);
    return position > 0;
  });

  // The strip reads the tab at `position` without a check, so `filterTabs` must have at least one
  // entry.
  return (
    <>
      <MyTabView
        filterTags={filterTabs}
        filterTag={filterTabs[position]!.type}
        onTabPress={type => select(type as ShownKind)}
        isFixed={false}
        showIndicator={false}
        tabSpacing={Spacing.xxs}
        contentContainerStyle={styles.strip}
        renderTab={({ name }, isSelected) => <Pill name={name} isSelected={isSelected} />}
      />
      <SwipePager position={position} onSettle={page => select(filterTabs[page]?.type)}>
        {filterTabs.map(({ type }) => (
          <Page key={type} type={type} textSearch={textSearch} filterTabs={filterTabs} total={total} {...rest} />
        ))}
      </SwipePager>
    </>
  );
}

/**
 * The hook's result is spread into the props and brings `found` and the search state with it.
 */
export const PeoplePages = ({ textSearch }: { textSearch: string }) => (
  <SearchPages textSearch={textSearch} {...usePeopleSearch(textSearch)} isOnlyPeople />
);

export const AllPages = ({ textSearch }: { textSearch: string }) => (
  <SearchPages textSearch={textSearch} {...useCombineSearch(textSearch)} isOnlyPeople={false} />
);

/**
 * The radius is half of the minimum height, which makes the ends of a pill round.
 */
const styles = StyleSheet.create({
  strip: { paddingHorizontal: Spacing.md, paddingBottom: Spacing.xs },
  pill: {
    justifyContent: 'center',
    minHeight: normalize(36),
    paddingHorizontal: Spacing.sm,
    borderRadius: normalize(18),
  },
});
