import i18n from '@/core/i18n/i18n';
import { isRefusal, reasonOf, RequestFailure } from '@/core/network/failure';
import { resendQuietly } from '@/core/network/jobs/resendQuietly';
import { vereriziApi } from '@/core/network/services/registry';
import { database } from '@/core/storage/database/database';
import type { TaskModel } from '@/core/storage/tables/tasks';
import { nextMoment } from '@/core/utils/answerOrder';
import { isSameDay } from '@/core/utils/dates';
import { inTurn } from '@/core/utils/inTurn';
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

async function post(row: TaskModel) {
  const stopIfUnwanted = watchSignOut();
  const request = cleanSaveRequest(getRequestFromTaskModel([row])[0]!);
  const posted = outlineOf(request);
  if (await hasEqualAttempt(row.id, posted)) return;
  // The row is the only reference to its files, so the item waits until they can be uploaded.
  if (!(await uploadNewFiles(request, request.attachment_files, request.images))) return;

  const knownIds = await fetchEqualIds(posted);
  // That fetch may have brought the copy of an earlier attempt after all.
  if (sentRows.has(row.id)) return;
  await database.write(setAttempt(row.id, { posted, knownIds }));
  stopIfUnwanted();
  const askedAt = nextMoment();
  const item = await vereriziApi.createEventTask(request).catch(async (error: unknown) => {
    if (isRefusal(error)) await database.write(setAttempt(row.id, undefined));
    throw error;
  });
  stopIfUnwanted();
  preloadItemPictures(item);
  await applyItem(item, { askedAt, unsentId: row.id });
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

/** Sends the items that were made offline. One that fails stays for the next registration. */
export async function sendFailTaskEventVererizi() {
  const stopIfUnwanted = watchSignOut();
  const rows = await findAllTasksParentOfflineInDb();
  // Those with an attempt go first, because equal items wait for them.
  for (const { id } of [...rows.filter(attemptOf), ...rows.filter(row => !attemptOf(row))]) {
    await resendQuietly(async () => {
      stopIfUnwanted();
      await send(id);
    });
  }
}

/** The id by which the server knows an item. An unsent one is sent first; if that fails, this rejects with a message. */
export async function serverIdOf(id: string): Promise<string> {
  const row = await fetchTaskEventById(id);
  if (row?.is_offline_status) await resendQuietly(() => send(seriesIdOf(row)));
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
