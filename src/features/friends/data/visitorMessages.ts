import type { VisitorMessage } from '@/core/network/answers/profiles';
import { createOnce } from '@/core/network/createOnce';
import { socialApi } from '@/core/network/services/registry';
import { isMe } from '@/core/storage/signInKeys';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { DEFAULT_PAGE_COUNT, DEFAULT_PAGE_NUMBER } from '@/core/utils/globalVariable';
import { SocialStoreImpl } from './databaseSocialStore';

interface NewEntry {
  content: string;
  to_user_id: string;
}

const idOf = ({ id }: VisitorMessage) => id ?? '';

function writeOnce(request: NewEntry) {
  const { content, to_user_id } = request;
  const page = { page_number: DEFAULT_PAGE_NUMBER, page_count: DEFAULT_PAGE_COUNT };
  const fetchNewest = async () => (await socialApi.visitorMessageList({ ...page, to_user_id })).messages;
  return createOnce({
    what: `entry in the guest book of ${to_user_id}: ${content}`,
    readKnown: async () => (await fetchNewest()).map(idOf),
    create: () => socialApi.visitorMessageCreate(request),
    async find(isNew) {
      const isCopy = (entry: VisitorMessage) =>
        isNew({ id: idOf(entry) }) && isMe(entry.from_user?.id) && entry.content.trim() === content.trim();
      return (await fetchNewest()).some(isCopy) ? socialApi.fetchUserProfile({ uid: to_user_id }) : undefined;
    },
  });
}

/** Writes into somebody's guest book. Whoever shows their card sees the entry. */
export const createVisitorMessage = (request: NewEntry) =>
  underOverlay(
    () => writeOnce(request),
    ({ profile_status_overview }) =>
      SocialStoreImpl.insertOrUpdateProfiles([{ id: request.to_user_id, profile_status_overview }]),
  );
