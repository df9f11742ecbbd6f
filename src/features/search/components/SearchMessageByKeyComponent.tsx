/*
 * Lists the messages that contain the text, each drawn as a chat row that opens the chat at that
 * message. The hook supplies the matches page by page. `showMore` matters only on the full page,
 * since the preview in `ResultSection` has no end to reach.
 */
import { codecOf } from '@/core/storage/database/tableCodec';
import { groupSchema } from '@/core/storage/tables/groups';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { navigateToChat } from '@/features/chat/data/opening/openChat';
import { SEARCH_TAB } from '@/features/friends/constants/searchTab';
import { GroupListItem } from '@/features/groups/components/GroupListItem';
import { useFoundPages, type FoundMessage } from '../hooks/useCombineSearchMessage';
import { ResultSection } from './ResultSection';
import type { ResultsProps } from './SearchGroupByNameComponent';

function MessageRow({ found: { message, group }, textSearch }: { found: FoundMessage; textSearch: string }) {
  const groupId = message.group_id ?? '';
  // `focusMessage` is left out entirely when the message has no `message_id`, and the chat then
  // opens without a message to go to.
  const open = () =>
    void navigateToChat({ groupId, group, ...(message.message_id ? { focusMessage: message.message_id } : {}) });
  // A message can be found without its group. A blank group row with the right id then stands in,
  // so the row can still be drawn.
  return (
    <MyTouchableOpacity onPress={open}>
      <GroupListItem
        group={group ?? { ...codecOf(groupSchema).blank.row, id: groupId }}
        message={message}
        textSearch={textSearch}
        isSearchMessage
      />
    </MyTouchableOpacity>
  );
}

/** The messages of all chats that contain the text, newest first. */
export function SearchMessageByKeyComponent({ textSearch, needShowMore }: ResultsProps) {
  const { found, showMore } = useFoundPages(textSearch);
  return (
    <ResultSection
      title="title_contact_Message_group_list"
      data={found}
      needShowMore={needShowMore}
      tabId={SEARCH_TAB.MESSAGES}
      keyExtractor={({ message }) => message.id}
      extraData={textSearch}
      onEndReached={showMore}
      renderItem={item => <MessageRow found={item} textSearch={textSearch} />}
    />
  );
}
