/*
 * Chooses the list component for a tab and hands it the search text; it keeps no state and fetches
 * nothing itself.
 */
import { SEARCH_TAB } from '../constants/searchTab';
import {
  SearchMemberByBlocksComponent,
  SearchMemberByInvitationsComponent,
  SearchMemberByMyRequestsComponent,
} from './relationshipPages';
import { SearchMemberByFriendsComponent } from './SearchMemberByFriendsComponent';

/** The page of one kind of people, with those whom the text finds. */
export function FriendSearchPagerViewContent({ tab, keySearch = '' }: { tab: SEARCH_TAB; keySearch?: string }) {
  switch (tab) {
    case SEARCH_TAB.FRIENDS:
      // The friends page takes the text as `textSearch`, unlike the other three, which call it
      // `keySearch`.
      return <SearchMemberByFriendsComponent textSearch={keySearch} />;
    case SEARCH_TAB.ACCEPTED:
      return <SearchMemberByInvitationsComponent keySearch={keySearch} />;
    case SEARCH_TAB.SENDED:
      return <SearchMemberByMyRequestsComponent keySearch={keySearch} />;
    case SEARCH_TAB.BLOCKS:
      return <SearchMemberByBlocksComponent keySearch={keySearch} />;
    // A tab without a page of its own renders nothing rather than failing.
    default:
      return null;
  }
}
