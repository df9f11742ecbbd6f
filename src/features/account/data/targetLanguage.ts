import { chooseLanguage } from '@/core/i18n/languageChoice';
import { asFailure } from '@/core/network/failure';
import { socialApi } from '@/core/network/services/registry';
import { isLoggedApp } from '@/core/storage/signInKeys';
import { hideLoading, showError, showLoading } from '@/core/ui/feedback';
import { SocialStoreImpl } from '@/features/friends/data/databaseSocialStore';

/** Fails after the person has been told. */
async function tellServer(target_language: string) {
  showLoading();
  try {
    const profile = await socialApi.updateTargetLanguage({ target_language });
    await SocialStoreImpl.insertOrUpdateProfiles([profile]);
  } catch (error) {
    showError(asFailure(error).message);
    throw error;
  } finally {
    hideLoading();
  }
}

/** The language that the server translates messages into for this person. */
export const updateTargetLanguage = ({ target_language }: { target_language: string }) =>
  tellServer(target_language).catch(() => {});

/** Shows the app in this language from now on. Who has an account gets messages in it, too. */
export const applyLanguage = (language: string) => chooseLanguage(language, isLoggedApp() ? tellServer : undefined);
