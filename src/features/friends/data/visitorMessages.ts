import { socialApi } from '@/core/network/services/registry';
import { showFormError, underOverlay } from '@/core/utils/actions/underOverlay';
import { SocialStoreImpl } from './databaseSocialStore';

/** Writes into somebody's guest book. Whoever shows their card sees the entry. */
export const createVisitorMessage = (request: { content: string; to_user_id: string }) =>
  underOverlay(
    () => socialApi.visitorMessageCreate(request),
    ({ profile_status_overview }) =>
      SocialStoreImpl.insertOrUpdateProfiles([{ id: request.to_user_id, profile_status_overview }]),
    showFormError,
  );
