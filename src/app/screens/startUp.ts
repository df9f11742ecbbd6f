import { onGotoUpdateScreen } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { GeneralAnswer } from '@/core/network/answers/general';
import { clearAppDatabase } from '@/core/storage/clearData';
import { getIsFirstRunApp, getNeedClearData } from '@/core/storage/settings';
import { getToken } from '@/core/storage/signInKeys';
import { getAppVersionCode } from '@/core/utils/identity';
import { runWithTimeout, wait } from '@/core/utils/timing';
import { fetchGroupList } from '@/features/chat/data/groups/fetchGroups';
import { getSkippedUpdateVersion } from './skippedVersion';

type Answer = Partial<GeneralAnswer>;

const PATIENCE = 5000;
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

const openUpdate = (answer: Answer) =>
  onGotoUpdateScreen(answer.required_update_message, answer.required_update, answer.version);

/**
 * Somebody who is signed in and has a bad line wants to see their chats, so the start goes on without an answer that is
 * slow. An update that the server insists on still takes over when it is heard of; an offer or a clearing would take away
 * what the person is writing by then, and is heard again at the next start. A guest has nothing to see, and waits.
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
 * Decides where the app goes from the launch screen; without an answer of the server as well. Nothing when the update
 * screen has taken over.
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
