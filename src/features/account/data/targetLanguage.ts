import { socialApi } from '@/core/network/services/registry';
import { chooseLanguage } from '@/core/storage/languageChoice';
import { isLoggedApp } from '@/core/storage/signInKeys';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { showError } from '@/core/utils/feedback';
import { SocialStoreImpl } from '@/features/friends/data/databaseSocialStore';

/** The language that the server translates messages into for this person. */
export const updateTargetLanguage = (request: { target_language: string }) =>
  underOverlay(
    () => socialApi.updateTargetLanguage(request),
    profile => SocialStoreImpl.insertOrUpdateProfiles([profile]),
    // Offline, the choice counts on this device and is sent later.
    showError,
  );

async function tellServer(target_language: string) {
  if (!(await updateTargetLanguage({ target_language }))) throw new Error('The server has the older language');
}

/** Shows the app in this language from now on. Who has an account gets messages in it, too. */
export const applyLanguage = (language: string) => chooseLanguage(language, isLoggedApp() ? tellServer : undefined);

/** The same, but the server is told in any case, and of a developer language as it is. */
export const applyExactLanguage = (language: string) => chooseLanguage(language, () => tellServer(language));
