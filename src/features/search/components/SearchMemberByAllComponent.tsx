import { Fragment, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { getCurrentCountry } from '@/core/i18n/currentCountry';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import type { PlannerSearchAnswer } from '@/core/network/answers/planner';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { EmptyScreenType } from '@/core/ui/empty/emptyTypes';
import { globalStyles } from '@/core/ui/globalStyles';
import { HomeLoading } from '@/core/ui/lists/screenStates';
import { MySection } from '@/core/ui/rows/MySection';
import { useEmitter } from '@/core/utils/hooks/useEmitter';
import { useWatchedEffect } from '@/core/utils/hooks/useWatchedEffect';
import { DEFAULT_PHONE_CODE, getCorrectPhone, getPhoneLengthValidate, isValidPhone } from '@/core/utils/phone';
import { SearchMemberByContactsComponent } from '@/features/friends/components/SearchMemberByContactsComponent';
import { SearchMemberByFriendsComponent } from '@/features/friends/components/SearchMemberByFriendsComponent';
import { SEARCH_TAB } from '@/features/friends/constants/searchTab';
import { useSearchFriend } from '@/features/friends/hooks/useSearchFriend';
import { prioritizeSectionsByTypes, type SearchPageTab } from '../functions/searchTabs';
import { SearchFriendByPhoneItem } from './SearchFriendByPhoneItem';
import { SearchGroupByNameComponent } from './SearchGroupByNameComponent';
import { SearchMessageByKeyComponent } from './SearchMessageByKeyComponent';
import { SearchPlannerByKeyComponent } from './SearchPlannerByKeyComponent';

/** Looks the text up as soon as it reads as a whole number. */
function useOwnerOfNumber(textSearch: string) {
  const { friend, searchFriends, setFriend } = useSearchFriend();
  const [phoneCode, setPhoneCode] = useState(() => getCurrentCountry()?.dial_code ?? DEFAULT_PHONE_CODE);
  useEmitter('SELECT_PHONE_CODE', setPhoneCode);

  useWatchedEffect(() => {
    const phone = getCorrectPhone(undefined, textSearch);
    const isWhole = isValidPhone(undefined, phone) && phone.length >= getPhoneLengthValidate(phoneCode);
    // Nobody stands under another's number while the answer is awaited.
    setFriend(undefined);
    if (isWhole) void searchFriends(phone);
  }, [textSearch, phoneCode]);
  return friend;
}

interface AllResultsProps {
  textSearch: string;
  filterTabs: readonly SearchPageTab[];
  isSearching: boolean;
  eventDate?: PlannerSearchAnswer;
}

/** The first results of every kind, those first that belong to the place where the search was opened. */
export function SearchMemberByAllComponent({ textSearch, filterTabs, isSearching, eventDate }: AllResultsProps) {
  const { t } = useTranslation();
  const { prioritySearch } = useRouteParams(ScreenConstant.COMBINE_SEARCH_SCREEN);
  const friend = useOwnerOfNumber(textSearch);
  const isKnown = filterTabs.some(({ type }) => type === SEARCH_TAB.FRIENDS || type === SEARCH_TAB.CONTACTS);

  if (filterTabs.length === 1 && !friend) {
    return isSearching ? <HomeLoading /> : <EmptyScreen type={EmptyScreenType.SEARCH} />;
  }
  const text = { textSearch, needShowMore: true };
  const sections = [
    { type: SEARCH_TAB.FRIENDS, component: <SearchMemberByFriendsComponent {...text} /> },
    { type: SEARCH_TAB.CONTACTS, component: <SearchMemberByContactsComponent {...text} /> },
    { type: SEARCH_TAB.GROUPS, component: <SearchGroupByNameComponent {...text} /> },
    { type: SEARCH_TAB.MESSAGES, component: <SearchMessageByKeyComponent {...text} /> },
    { type: SEARCH_TAB.PLANNER, component: <SearchPlannerByKeyComponent {...text} eventDate={eventDate} /> },
    {
      component: friend && !isKnown && (
        <View>
          <MySection primaryText={t('title_chat_search_header_search_result')} />
          <SearchFriendByPhoneItem friend={friend} textSearch={textSearch} />
        </View>
      ),
    },
  ].filter(({ type }) => !type || filterTabs.some(tab => tab.type === type));
  return (
    <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={globalStyles.flexGrow}>
      {prioritizeSectionsByTypes(sections, prioritySearch).map(({ type = 'PHONE', component }) => (
        <Fragment key={type}>{component}</Fragment>
      ))}
    </ScrollView>
  );
}
