import { useTranslation } from '@/core/i18n/useTranslation';
import type { GroupRecord } from '@/core/network/answers/groups';
import { useEmitter } from '@/core/utils/hooks/useEmitter';
import { usePagedList } from '@/core/utils/hooks/usePagedList';
import { OPEN_CHAT_GONE } from '@/features/chat/constants/openChatGone';
import { FILTER_CHANGE } from '../constants/filterChange';
import { fetchPopularChat, type OpenChatSearch } from '../data/fetchOpenChats';

/**
 * The popular open chats, page by page. Another search starts a new list, which responses to the old one can't reach.
 * Without a keyword and a topic the list is empty.
 */
export function usePopularOpenChat(search: OpenChatSearch) {
  const { keyword, topic, countries } = search;
  const { t } = useTranslation();
  const rooms = usePagedList<GroupRecord>({
    load: async (page, count) => (keyword || topic ? fetchPopularChat(search, page, count) : []),
    getId: ({ id }) => id,
    // `t` changes with the language, into which the server may translate the rooms' names.
    watched: [keyword, topic, countries.join(), t],
  });
  useEmitter(FILTER_CHANGE, () => void rooms.refresh());
  useEmitter(OPEN_CHAT_GONE, ({ groupId }) => rooms.changeItems(items => items.filter(({ id }) => id !== groupId)));
  return rooms;
}
