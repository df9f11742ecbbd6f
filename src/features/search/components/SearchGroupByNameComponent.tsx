/*
 * Looks up the chats whose name matches and hands them to `ResultSection`, which shows either a
 * full list or the first few rows. A press opens the chat and passes the group along with its id.
 * `moreFrom` is `PREVIEW_COUNT`, so the link to the full page appears as soon as the preview is
 * full, while the section's default waits for one result more.
 */
import { navigateToChat } from '@/features/chat/data/opening/openChat';
import { useGroups } from '@/features/chat/hooks/useGroups';
import { PREVIEW_COUNT } from '@/features/friends/components/ViewMoreLink';
import { SEARCH_TAB } from '@/features/friends/constants/searchTab';
import { GroupChatItem } from '@/features/groups/components/GroupChatItem';
import { ResultSection } from './ResultSection';

export interface ResultsProps {
  textSearch: string;
  /** Shows only the first few, on the page of all kinds. */
  needShowMore?: boolean;
}

/** The chats with a name that contains the text. */
export function SearchGroupByNameComponent({ textSearch, needShowMore }: ResultsProps) {
  // The text filters inside the hook, so `groups` holds matches only and its length can decide
  // about the link.
  const { groups } = useGroups({ needSortByPinned: true, textSearch });
  return (
    <ResultSection
      title="title_contact_group_list"
      data={groups}
      needShowMore={needShowMore}
      tabId={SEARCH_TAB.GROUPS}
      moreFrom={PREVIEW_COUNT}
      keyExtractor={({ id }) => id}
      extraData={textSearch}
      renderItem={group => (
        <GroupChatItem
          groupId={group.id}
          group={group}
          textSearch={textSearch}
          isSearchGroup
          onItemChatListPress={() => void navigateToChat({ groupId: group.id, group })}
        />
      )}
    />
  );
}
