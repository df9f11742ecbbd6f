import { useIsFocused } from '@react-navigation/core';
import { useEffect, useEffectEvent } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { GroupRecord } from '@/core/network/answers/groups';
import { useEmitter } from '@/core/utils/hooks/useEmitter';
import { usePagedList } from '@/core/utils/hooks/usePagedList';
import { OPEN_CHAT_GONE } from '@/features/chat/constants/openChatGone';
import { FILTER_CHANGE } from '../constants/filterChange';
import { fetchPopularChat, fetchPopularChatAgain, type OpenChatSearch } from '../data/fetchOpenChats';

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
  const isFocused = useIsFocused();
  const renew = useEffectEvent(async () => {
    const { items, changeItems } = rooms;
    const renewed = items.length > 0 ? await fetchPopularChatAgain(search, items.length) : undefined;
    if (!renewed) return;
    const known = new Set([...items, ...renewed].map(({ id }) => id));
    // More may have been loaded meanwhile.
    changeItems(now => [...renewed, ...now.filter(({ id }) => !known.has(id))]);
  });
  // Rooms are deleted and edited while another page lies over the list.
  useEffect(() => {
    if (isFocused) void renew();
  }, [isFocused]);
  return rooms;
}
