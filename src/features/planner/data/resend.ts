import i18n from '@/core/i18n/i18n';
import type { PlannerItem } from '@/core/network/answers/planner';
import { asFailure, isRefusal, reasonOf, RequestFailure } from '@/core/network/failure';
import { resendQuietly } from '@/core/network/jobs/resendQuietly';
import { isAnsweredForAll } from '@/core/network/parseBody';
import type { PlannerSaveRequest } from '@/core/network/services/plannerRequests';
import { socialApi, vereriziApi } from '@/core/network/services/registry';
import { isStored } from '@/core/network/upload/storedFiles';
import { localAddress, type UploadFile } from '@/core/network/upload/vocabulary';
import { files } from '@/core/platform/files';
import { database } from '@/core/storage/database/database';
import { personal } from '@/core/storage/personal';
import type { TaskModel } from '@/core/storage/tables/tasks';
import { nextMoment } from '@/core/utils/answerOrder';
import { isSameDay } from '@/core/utils/dates';
import { showAlertDialog, showError } from '@/core/utils/feedback';
import { inTurn } from '@/core/utils/inTurn';
import { getTaskTitle } from '@/core/utils/taskTitle';
import { VereriziRepeatActionTarget } from '../constants/plannerTypes';
import { onOwnDays } from '../functions/itemDays';
import { seriesIdOf } from '../functions/itemKind';
import { isSameItem, outlineOf, type ItemOutline } from '../functions/sameItem';
import { cleanSaveRequest, getRequestFromTaskModel } from '../functions/saveRequest';
import { handleDeleteEvents } from './applyDeletion';
import { applyItem } from './applyItem';
import { attemptOf, sentRows, setAttempt } from './attempts';
import { fetchTaskEventById, findAllTasksAndChildOfflineInDb, findAllTasksParentOfflineInDb } from './plannerTasks';
import { watchSignOut } from './plannerTurn';
import { fetchEqualIds, lookForCopy, preloadItemPictures, uploadNewFiles } from './postItem';

/** Runs `work` for an item that is still unsent when its turn comes. One item is sent at a time. */
function withUnsent(headId: string, work: (row: TaskModel) => Promise<void>) {
  const stopIfUnwanted = watchSignOut();
  return inTurn('planner resend', async () => {
    const row = await fetchTaskEventById(headId);
    stopIfUnwanted();
    if (row?.is_offline_status) await work(row);
  });
}

/** If equal items had attempts at the same time, one copy would confirm both. */
async function hasEqualAttempt(id: string, posted: ItemOutline) {
  const others = (await findAllTasksParentOfflineInDb()).filter(row => row.id !== id);
  return others.map(attemptOf).some(attempt => attempt && isSameItem(attempt.posted, posted));
}

/** Meanwhile the person may have deleted a photo from the device. The item must not wait for it for ever. */
async function withoutLost(list: readonly UploadFile[]) {
  const isThere = async (file: UploadFile) =>
    isStored(file) || !localAddress(file).startsWith('file://') || files.exists(localAddress(file));
  const found = await Promise.all(list.map(isThere));
  return list.filter((_, i) => found[i]);
}

/**
 * A guest may have ended the friendship meanwhile, and a back-end may refuse the whole item for that. Then it is saved
 * without them.
 */
async function create(request: PlannerSaveRequest): Promise<PlannerItem> {
  const { watchers } = request;
  try {
    return await vereriziApi.createEventTask(request);
  } catch (error) {
    if (!isRefusal(error) || watchers.length === 0) throw error;
    const friends = new Set((await socialApi.fetchFriendAndRequestList()).friends.map(({ id }) => id));
    const left = watchers.filter(id => friends.has(id));
    // Whom it refuses among friends, only the back-end knows.
    return create({ ...request, watchers: left.length < watchers.length ? left : [] });
  }
}

async function post(row: TaskModel) {
  const stopIfUnwanted = watchSignOut();
  const [attachment_files, images] = await Promise.all([row.attachment_files, row.images].map(withoutLost));
  const hasAllFiles = attachment_files!.length + images!.length === row.attachment_files.length + row.images.length;
  const request = cleanSaveRequest({ ...getRequestFromTaskModel([row])[0]!, attachment_files, images });
  const posted = outlineOf(request);
  if (await hasEqualAttempt(row.id, posted)) return;
  // The row is the only reference to its files, so the item waits until they can be uploaded.
  const [failure] = await uploadNewFiles(request, attachment_files, images);
  if (failure) throw failure;

  const knownIds = await fetchEqualIds(posted);
  // That fetch may have brought the copy of an earlier attempt after all.
  if (sentRows.has(row.id)) return;
  await database.write(setAttempt(row.id, { posted, knownIds }));
  stopIfUnwanted();
  const askedAt = nextMoment();
  const item = await create(request).catch(async (error: unknown) => {
    if (isRefusal(error)) await database.write(setAttempt(row.id, undefined));
    throw error;
  });
  stopIfUnwanted();
  preloadItemPictures(item);
  await applyItem(item, { askedAt, unsentId: row.id });
  if (!hasAllFiles) showError(i18n.t('error_vererizi_files_missing'));
}

/** Resolves to whether the server has the item. Storing the copy deletes the unsent rows. */
async function hasArrived(row: TaskModel) {
  const attempt = attemptOf(row);
  return !!attempt && !!(await lookForCopy(attempt));
}

const send = (headId: string) =>
  withUnsent(headId, async row => {
    if (!(await hasArrived(row))) await post(row);
  });

const refused = personal(new Set<string>());

/** Tells once of an item that the server will never take. It would look saved until a sign-out deletes it. */
function tellIfRefused(row: TaskModel, failure: unknown) {
  if (refused.has(row.id) || !isRefusal(failure) || isAnsweredForAll(asFailure(failure).code)) return;
  refused.add(row.id);
  showAlertDialog({ title: getTaskTitle(row, i18n.t), message: i18n.t('error_vererizi_refused') });
}

/** Sends the items that were made offline. One that fails stays for the next registration. */
export async function sendFailTaskEventVererizi() {
  const stopIfUnwanted = watchSignOut();
  const rows = await findAllTasksParentOfflineInDb();
  // Those with an attempt go first, because equal items wait for them.
  for (const row of [...rows.filter(attemptOf), ...rows.filter(row => !attemptOf(row))]) {
    const failure = await resendQuietly(async () => {
      stopIfUnwanted();
      await send(row.id);
    });
    tellIfRefused(row, failure);
  }
}

/** The id by which the server knows an item. An unsent one is sent first; if that fails, this rejects with a message. */
export async function serverIdOf(id: string): Promise<string> {
  const row = await fetchTaskEventById(id);
  const failure = row?.is_offline_status && (await resendQuietly(() => send(seriesIdOf(row))));
  if (isRefusal(failure)) throw failure;
  const sent = sentRows.get(id);
  if (!sent && !row?.is_offline_status) return id;
  if (sent && !sent.occurrenceStart) return sent.headId;

  const series = sent ? await findAllTasksAndChildOfflineInDb(sent.headId) : [];
  const occurrence = series.find(row => isSameDay(onOwnDays(row).from_date, sent?.occurrenceStart));
  if (!occurrence) throw new RequestFailure('offline', { message: i18n.t('error_vererizi_not_sent') });
  return occurrence.id;
}

/** Deletes an unsent item or series on the device. If an earlier attempt turns out to have arrived, `sentRows` has it. */
export const discardUnsent = (headId: string) =>
  withUnsent(headId, async row => {
    await hasArrived(row).catch((error: unknown) => console.debug('CheckPlanner: no look for a copy', reasonOf(error)));
    await handleDeleteEvents({ action_target: VereriziRepeatActionTarget.EVENT_AND_CHILDREN }, row);
  });
