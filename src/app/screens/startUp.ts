import { onGotoUpdateScreen } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { GeneralAnswer } from '@/core/network/answers/general';
import { getIsFirstRunApp, getNeedClearData } from '@/core/storage/settings';
import { getToken } from '@/core/storage/signInKeys';
import { clearAppDatabase } from '@/core/utils/actions/clearAppDatabase';
import { getAppVersionCode } from '@/core/utils/identity';
import { runWithTimeout, wait } from '@/core/utils/timing';
import { fetchGroupList } from '@/features/chat/data/groups/fetchGroups';
import { getSkippedUpdateVersion } from './skippedVersion';

type Answer = Partial<GeneralAnswer>;

const PATIENCE = 5000;
const LONGEST_CLEARING = 10_000;

/** Clearing also discards the chat list requested at startup, so fetch it again. */
async function clear() {
  await runWithTimeout(clearAppDatabase(), LONGEST_CLEARING).catch(() => {});
  void fetchGroupList();
}

/** Whether to show the update screen. A skipped version isn't offered again unless the update is required. */
function needsUpdate({ version = 0, required_update }: Answer) {
  const isOlder = Number.parseInt(String(getAppVersionCode()), 10) < version;
  const isSkipped = String(getSkippedUpdateVersion()) === String(version) && !required_update;
  return isOlder && !isSkipped;
}

/** Null is an answer: the update may be skipped. A field that is missing leaves the screen's own default. */
const openUpdate = ({ required_update_message, required_update, version }: Answer) =>
  onGotoUpdateScreen(required_update_message ?? '', required_update === null ? false : required_update, version);

/**
 * A signed-in user waits at most `PATIENCE` for the response, so that chats open on a slow connection. From a late
 * response only a required update is applied: an optional one or a data clearing would interrupt the user, and comes
 * again at the next start. A guest has no chats to see, and always waits.
 */
export async function awaitAnswer(asking: Promise<Answer | undefined>): Promise<Answer> {
  const answered = asking.then(answer => answer ?? {});
  if (!getToken()) return answered;
  const inTime = await Promise.race([answered, wait(PATIENCE)]);
  if (inTime) return inTime;
  void answered.then(late => {
    const { required_update: isRequired = true } = late;
    if (isRequired && needsUpdate(late)) openUpdate(late);
  });
  return {};
}

/**
 * Picks the screen that follows the splash screen; `answer` may be empty. Undefined if the update screen was opened.
 */
export async function decideTarget(answer: Answer) {
  if (answer.need_clear_data || getNeedClearData()) await clear();
  if (needsUpdate(answer)) {
    openUpdate(answer);
    return undefined;
  }
  if (!answer.token_expired && getToken()) return ScreenConstant.MAIN;
  return getIsFirstRunApp() ? ScreenConstant.ON_BOARDING : ScreenConstant.MAIN;
}
