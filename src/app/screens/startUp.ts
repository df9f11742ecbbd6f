import type { GeneralAnswer } from '@/core/network/answers/general';
import { onGotoUpdateScreen } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { clearAppDatabase } from '@/core/storage/clearData';
import { getIsFirstRunApp, getNeedClearData } from '@/core/storage/settings';
import { getToken } from '@/core/storage/signInKeys';
import { getAppVersionCode } from '@/core/utils/identity';
import { runWithTimeout } from '@/core/utils/timing';
import { fetchGroupList } from '@/features/chat/data/fetchGroups';
import { getSkippedUpdateVersion } from './skippedVersion';

type Answer = Partial<GeneralAnswer>;

const LONGEST_CLEARING = 10_000;

/** The chats were asked for when the app started, and that answer is thrown away with the rest. */
async function clear() {
  await runWithTimeout(clearAppDatabase(), LONGEST_CLEARING).catch(() => {});
  void fetchGroupList();
}

/** Whether to speak of a newer version: once skipped, it is not mentioned again unless the server insists. */
function needsUpdate({ version = 0, required_update }: Answer) {
  const isOlder = Number.parseInt(String(getAppVersionCode()), 10) < version;
  const isSkipped = String(getSkippedUpdateVersion()) === String(version) && !required_update;
  return isOlder && !isSkipped;
}

/**
 * Decides where the app goes from the launch screen; without an answer of the server as well. Nothing when the update
 * screen has taken over.
 */
export async function decideTarget(answer: Answer) {
  if (answer.need_clear_data || getNeedClearData()) await clear();
  if (needsUpdate(answer)) {
    onGotoUpdateScreen(answer.required_update_message, answer.required_update, answer.version);
    return undefined;
  }
  if (!answer.token_expired && getToken()) return ScreenConstant.MAIN;
  return getIsFirstRunApp() ? ScreenConstant.ON_BOARDING : ScreenConstant.MAIN;
}
