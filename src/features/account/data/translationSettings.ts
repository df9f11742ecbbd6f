import type { GroupSettings } from '@/core/network/answers/groups';
import { reasonOf } from '@/core/network/failure';
import { chatApi, socialApi } from '@/core/network/services/registry';
import { showFormError, underOverlay } from '@/core/utils/actions/underOverlay';
import { latest } from '@/core/utils/generation';
import { isPlainRecord } from '@/core/utils/values';
import { getChatStore2 } from '@/features/chat/data/store/databaseChatStore';
import { getSocialStore } from '@/features/friends/data/socialStore';
import type { TranslateSetting } from '../functions/translateSetting';

/** Brings the list of languages up to date. Where that fails, the one from before goes on to serve. */
export async function fetchTranslationLanguages() {
  const isWanted = latest('translation languages');
  try {
    const { languages } = await socialApi.fetchTranslationLanguages();
    if (isWanted()) getSocialStore().updateTranslationLanguages(languages);
  } catch (error) {
    console.debug('CheckSocial: the languages for translation stay as they were', reasonOf(error));
  }
}

interface TranslateSettingRequest {
  group_id: string;
  translate_setting: TranslateSetting;
}

interface GroupWithSettings {
  id: string;
  settings?: GroupSettings | null;
}

/** What is translated for the person in one chat. The screen follows the stored chat. */
export const updateTranslateSetting = (request: TranslateSettingRequest, group?: GroupWithSettings) =>
  underOverlay(
    () => chatApi.updateTranslateSetting(request),
    async () => {
      if (!group) return;
      const before = group.settings?.translate_setting;
      const translate_setting = { ...(isPlainRecord(before) && before), ...request.translate_setting };
      await getChatStore2().createOrUpdateGroups([
        { id: group.id, settings: { ...group.settings, translate_setting } },
      ]);
    },
    showFormError,
  );
