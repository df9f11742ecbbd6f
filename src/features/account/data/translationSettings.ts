import type { GroupSettings } from '@/core/network/answers/groups';
import { reasonOf, RequestFailure } from '@/core/network/failure';
import { chatApi, socialApi } from '@/core/network/services/registry';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { latest } from '@/core/utils/generation';
import { mergeChanges } from '@/core/utils/mergeChanges';
import { isPlainRecord } from '@/core/utils/values';
import { pullGroup } from '@/features/chat/data/groups/fetchGroups';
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

const settingOf = (group?: GroupWithSettings): TranslateSetting => {
  const setting = group?.settings?.translate_setting;
  return isPlainRecord(setting) ? setting : {};
};

/**
 * What is translated for the person in one chat. `group` is the chat as they saw it: only what they have changed in it is
 * applied to the newest setting. The screen follows the stored chat.
 */
export const updateTranslateSetting = (
  { group_id, translate_setting }: TranslateSettingRequest,
  group?: GroupWithSettings,
) =>
  underOverlay(
    async () => {
      const newest = await pullGroup(group_id);
      if (!newest) throw new RequestFailure('cancelled');
      const before = settingOf(group);
      const merged = mergeChanges(before, { ...before, ...translate_setting }, settingOf(newest));
      await chatApi.updateTranslateSetting({ group_id, translate_setting: merged });
      return { ...newest.settings, translate_setting: merged };
    },
    settings => getChatStore2().createOrUpdateGroups([{ id: group_id, settings }]),
  );
