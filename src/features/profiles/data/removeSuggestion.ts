import { asFailure } from '@/core/network/failure';
import { socialApi } from '@/core/network/services/registry';
import { showError } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { SocialStoreImpl } from '@/features/friends/data/databaseSocialStore';

/** Takes somebody off the suggestions. They go at once; if the server isn't told, it will suggest them again. */
export async function removeSuggestion(uid: string): Promise<void> {
  const isWanted = latest();
  void SocialStoreImpl.deleteProfiles([uid]);
  try {
    await socialApi.removeFriendSuggestion({ uid });
  } catch (error) {
    if (isWanted()) showError(asFailure(error).message);
  }
}
