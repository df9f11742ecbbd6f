/*
 * Shows a list of people, optionally narrowed by a search field above it. The typed text is the
 * only state: it is turned into a test, the test filters the list handed in, and the rows that
 * remain go to the paged list. Each row gets its person's data and callbacks already bound to that
 * person, so the parent receives the full record back and needs no lookup.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { EmptyScreenType } from '@/core/ui/empty/emptyTypes';
import { MySearch } from '@/core/ui/inputs/MySearch';
import type { SearchType } from '@/core/ui/inputs/searchTypes';
import { useAnnouncedResults } from '@/core/ui/inputs/useAnnouncedResults';
import { MyDivider } from '@/core/ui/layout/dividers';
import { MyPagedList } from '@/core/ui/lists/MyPagedList';
import type { ProfileType } from '@/features/people/constants/profileType';
import { getFriendshipName } from '@/features/people/functions/userDisplayName';
import { ScreenTypeFriendList } from '../constants/screenTypeFriendList';
import type { RowPerson } from '../functions/rowPerson';
import { personSearch } from '../functions/typedForms';
import { FriendListItemTypeComponent } from './FriendListItemTypeComponent';

type Act<Person> = (person: Person) => void;

/**
 * The type parameter lets callers pass a richer record than RowPerson and get that same type back
 * in their callbacks.
 */
export interface FriendListProps<Person extends RowPerson> {
  friendList: readonly Person[];
  profileType?: ProfileType;
  onRefresh: () => void;
  onPress: Act<Person>;
  /**
   * The four optional actions may be left out; the row is then given a function that does nothing
   * when called.
   */
  onCancelRequestFriend?: Act<Person>;
  onAcceptRequestAddFriend?: Act<Person>;
  onRejectRequestAddFriend?: Act<Person>;
  onUnBlockFriend?: Act<Person>;
  needShowPhoneNumber?: boolean;
  /** Puts a search field above the list. */
  needShowSearch?: boolean;
  searchType?: SearchType;
  screenType?: ScreenTypeFriendList;
}

/** People of one relationship, or a group's members, with the buttons that go with it. */
export function FriendListByTypeComponent<Person extends RowPerson>(props: FriendListProps<Person>) {
  const { friendList, profileType, screenType, needShowPhoneNumber, needShowSearch = false } = props;
  const { t } = useTranslation();
  // Stays empty when no search field is shown, so such a list is never filtered.
  const [query, setQuery] = useState('');
  const isFound = personSearch(query);
  // Both the name the friendship gives and the account's own name are searched, as well as the
  // phone number. An empty query passes the original array on without copying it.
  const shown = query
    ? friendList.filter(person => isFound([getFriendshipName(person), person.user?.name], person.user?.phone))
    : friendList;
  // Runs on every render, whether or not the search field is shown, as hooks must keep their
  // order.
  useAnnouncedResults(query, shown.length);
  // With a query, an empty result among members is a real one, and the search's own empty view is
  // used.
  const isMembers = screenType === ScreenTypeFriendList.CHAT_MEMBERS;
  return (
    <>
      {needShowSearch && (
        <MySearch placeholder={t('title_app_search')} searchType={props.searchType} onTextChange={setQuery} />
      )}
      <MyPagedList
        data={shown}
        // A group has at least one member, so an empty list is one that hasn't been read yet.
        emptyComponent={isMembers && !query ? <View /> : undefined}
        emptyType={query ? EmptyScreenType.SEARCH : undefined}
        ItemSeparatorComponent={MyDivider}
        onRefresh={props.onRefresh}
        renderItem={({ item }) => (
          <FriendListItemTypeComponent
            profile={item}
            profileType={profileType}
            screenType={screenType}
            needShowPhoneNumber={needShowPhoneNumber}
            onPress={() => props.onPress(item)}
            onCancelRequestFriend={() => props.onCancelRequestFriend?.(item)}
            onAcceptRequestAddFriend={() => props.onAcceptRequestAddFriend?.(item)}
            onRejectRequestAddFriend={() => props.onRejectRequestAddFriend?.(item)}
            onUnBlockFriend={() => props.onUnBlockFriend?.(item)}
          />
        )}
      />
    </>
  );
}
