import type { VisitorMessage } from '@/core/network/answers/profiles';
import { asFailure, unlessGone } from '@/core/network/failure';
import { socialApi } from '@/core/network/services/registry';
import { showFormError } from '@/core/utils/actions/underOverlay';
import { latest } from '@/core/utils/generation';
import { SocialStoreImpl } from '@/features/friends/data/databaseSocialStore';
import type { ProfileItem } from '@/features/friends/data/observeProfiles';

/** Strikes a message from this person's guest book, and from their card. Resolves to whether that has worked. */
export async function deleteVisitorMessage({ id }: VisitorMessage, owner: ProfileItem | undefined): Promise<boolean> {
  const isWanted = latest();
  try {
    await unlessGone(socialApi.deleteVisitorMessage({ visitor_message_id: id ?? '' }));
  } catch (error) {
    if (isWanted()) showFormError(asFailure(error).message);
    return false;
  }
  const overview = owner?.profile_status_overview;
  if (overview && isWanted()) {
    const messages = overview.messages?.filter(message => message.id !== id);
    await SocialStoreImpl.insertOrUpdateProfiles([
      { id: owner.id, profile_status_overview: { ...overview, messages } },
    ]);
  }
  return true;
}
