/*
 * Turns a chat's stored messages into its shared pictures, documents, links and album messages.
 * Each list is a live query, held back until interactions are over and a group is known. Rows then
 * pass through filesOf or linksOf, which give the same items again for an unchanged row.
 */
import { useLiveQuery } from '@/core/storage/database/useLiveQuery';
import { MessageType } from '@/features/chat/constants/messageTypes';
import { queryMessages, type MessageFilter } from '@/features/chat/data/messages/messageWindow';
import { useAfterInteractions } from '@/features/chat/hooks/useAfterInteractions';
import { filesOf, linksOf } from '../functions/sharedItems';

/**
 * Shared, so that a list still unread is the same array on each render.
 */
const NONE: never[] = [];

/** Undefined until the database has been read. */
function useMessages(filter: MessageFilter) {
  const isReady = useAfterInteractions() && !!filter.groupId;
  const query = isReady ? queryMessages({ ...filter, ignoreRecall: true, sortBy: 'desc' }) : undefined;
  return useLiveQuery(query);
}

function useFiles(filter: MessageFilter) {
  return useMessages(filter)?.flatMap(filesOf);
}

function useLinks(filter: MessageFilter) {
  return useMessages(filter)?.flatMap(linksOf);
}

/** What has been shared in a group, or by one of its members: newest first, kept current. Nothing is fetched. */
export function useFetchMediaMessage(groupId: string, creator?: string) {
  const images = useFiles({ groupId, creator, messageType: MessageType.MEDIA });
  const files = useFiles({ groupId, creator, messageType: MessageType.DOCUMENT });
  const links = useLinks({ groupId, creator, messageType: MessageType.TEXT, isHasLink: true });
  // It doesn't count for isLoaded, which waits for the other three. An empty list counts as read
  // there, since [] is truthy.
  const albumMessages = useMessages({ groupId, creator, messageType: MessageType.ALBUM });
  return {
    images: images ?? NONE,
    files: files ?? NONE,
    links: links ?? NONE,
    albumMessages: albumMessages ?? NONE,
    isLoaded: !!(images && files && links),
  };
}
