import i18n from '@/core/i18n/i18n';
import { navigate, push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { PlannerItem } from '@/core/network/answers/planner';
import { asFailure, hasNoAnswer, isRefusal, offlineFailure, reasonOf } from '@/core/network/failure';
import { resendLater } from '@/core/network/jobs/resendJobs';
import { checkNetworkReachable } from '@/core/network/reachability';
import type { PlannerSaveRequest } from '@/core/network/services/plannerRequests';
import { vereriziApi } from '@/core/network/services/registry';
import type { UploadFile } from '@/core/network/upload/vocabulary';
import { forgetAttempt, getAttempt, keepAttempt } from '@/core/storage/keptAttempts';
import type { TaskModel } from '@/core/storage/tables/tasks';
import { showFormError } from '@/core/utils/actions/underOverlay';
import { nextMoment } from '@/core/utils/answerOrder';
import { formatDateDefaultServer, type DateInput } from '@/core/utils/dates';
import { showError, startLoading } from '@/core/utils/feedback';
import { VereriziRepeatActionTarget } from '../constants/plannerTypes';
import { onOwnDays } from '../functions/itemDays';
import { handleRepeatRequest } from '../functions/repeatRules';
import { isSameItem, outlineOf, type ItemOutline } from '../functions/sameItem';
import { cleanSaveRequest, type PlannerForm } from '../functions/saveRequest';
import { applyItem, handleInsertUpdateActionTargetToDb } from './applyItem';
import { fetchStoredEquals, timesWith, type Attempt } from './attempts';
import { getResponseByRequestNotNetwork } from './offlineItem';
import { watchSignOut } from './plannerTurn';
import { lookForCopy, preloadItemPictures, uploadNewFiles } from './postItem';
import { serverIdOf } from './resend';
import { getVereriziStore } from './vereriziStore';

async function update(request: PlannerSaveRequest, id: string | undefined): Promise<PlannerItem> {
  // An occurrence that no longer repeats leaves its series. Without the choice, it would end the others as well.
  const action_target = request.action_target || VereriziRepeatActionTarget.EVENT_AND_CHILDREN;
  const event_id = id && (await serverIdOf(id));
  return (await vereriziApi.updateEventTask({ ...request, event_id, action_target })).event;
}

/**
 * A creation that got no response, by the name of its form's draft. `form` is absent if some of its files were not posted.
 */
interface Undecided {
  attempt: Attempt;
  form?: PlannerForm;
}

const nameOf = ({ title }: PlannerForm) => `planner item: ${title}`;

const getUndecided = (keptAs: string, item: ItemOutline) =>
  getAttempt<Undecided>(keptAs, ({ attempt }) => isSameItem(attempt.posted, item));

async function post(
  request: PlannerSaveRequest,
  form: PlannerForm | undefined,
  earlier: Attempt | undefined,
  keptAs: string,
) {
  const stopIfUnwanted = watchSignOut();
  const posted = outlineOf(request);
  const knownIds = (await fetchStoredEquals(posted)).map(({ id }) => id);
  stopIfUnwanted();
  const attempt = earlier && isSameItem(earlier.posted, request) ? earlier : { posted, knownIds };
  keepAttempt(keptAs, { attempt, form } satisfies Undecided, false);
  return vereriziApi.createEventTask(request).catch((error: unknown) => {
    if (isRefusal(error)) forgetAttempt(keptAs);
    throw error;
  });
}

async function create(
  request: PlannerSaveRequest,
  form: PlannerForm | undefined,
  keptAs: string,
): Promise<PlannerItem> {
  const earlier = getUndecided(keptAs, request)?.attempt;
  const copy = earlier && (await lookForCopy(earlier));
  // The copy lacks what has been changed or uploaded since it was posted.
  const item = await (copy ? update(request, copy.id) : post(request, form, earlier, keptAs));
  forgetAttempt(keptAs);
  return item;
}

/** The day screen sets the selected date itself when it mounts, so ours is set just after. */
const AFTER_MOUNTING = 10;

function openDay(day: DateInput) {
  const date = formatDateDefaultServer(day || new Date())!;
  navigate(ScreenConstant.VERERIZI_TASK_MONTH_SCREEN);
  push(ScreenConstant.VERERIZI_SCREEN, { date });
  setTimeout(() => getVereriziStore().setDateSelected(date), AFTER_MOUNTING);
}

/** Uploads the new files, saves the item on the server and applies the answer. Rejects if the server hasn't saved it. */
async function saveOnServer(
  form: PlannerForm,
  files: readonly UploadFile[] | null | undefined,
  images: readonly UploadFile[] | null | undefined,
  isUpdate: boolean,
  isInteractive: boolean,
  editedItem?: { id: string } | null,
  needGoToTaskDay = false,
  keptAs = nameOf(form),
): Promise<void> {
  const stopIfUnwanted = watchSignOut();
  const endLoading = isInteractive ? startLoading() : undefined;
  try {
    const request = cleanSaveRequest(isUpdate ? form : { ...form, attachment_files: files, images });
    const failures = await uploadNewFiles(request, files, images);
    stopIfUnwanted();
    // The line is down. Whoever keeps a new item on the device then keeps it with its files, and posts it once.
    const unanswered = failures.find(hasNoAnswer);
    if (unanswered && !isUpdate) throw unanswered;
    const hasAllFiles = failures.length === 0;
    const askedAt = nextMoment();
    const item = await (isUpdate
      ? update(request, editedItem?.id ?? form.event_id)
      : create(request, hasAllFiles ? form : undefined, keptAs));
    stopIfUnwanted();
    preloadItemPictures(item);
    // The server has the item now. Reporting a failure would make the person save it twice; the next sync brings it.
    await applyItem(item, { askedAt }).catch(error => console.warn('CheckPlanner: not stored', reasonOf(error)));

    if (!hasAllFiles) showError(i18n.t('error_vererizi_files_missing'));
    if (needGoToTaskDay) openDay(onOwnDays(request).from_date);
  } finally {
    endLoading?.();
  }
}

/**
 * Saves an item on the server. An interactive save shows the loading overlay. Resolves to whether the server has the item.
 */
export async function requestCreateOrUpdateEvent(
  form: PlannerForm,
  files: readonly UploadFile[] | null | undefined,
  images: readonly UploadFile[] | null | undefined,
  isUpdate: boolean,
  isInteractive = true,
  editedItem?: { id: string } | null,
  needGoToTaskDay = false,
): Promise<boolean> {
  try {
    await saveOnServer(form, files, images, isUpdate, isInteractive, editedItem, needGoToTaskDay);
    return true;
  } catch (error) {
    (isInteractive ? showFormError : showError)(asFailure(error).message);
    return false;
  }
}

/**
 * Stores a new item without a network, to be sent when the socket next registers. Rejects if it can't be stored, or if the
 * server may have it in other words.
 */
export async function saveItemOffline(
  form: PlannerForm,
  creator: TaskModel['creator'],
  keptAs = nameOf(form),
): Promise<void> {
  const request = { ...form };
  handleRepeatRequest(request);
  // The server's copy will replace the unsent item, so it must have all that this form has.
  const undecided = getUndecided(keptAs, form);
  if (undecided && !isSameItem(undecided.attempt.posted, form)) throw offlineFailure();
  // As JSON, because a form that outlived the app has its dates as texts.
  const attempt = JSON.stringify(undecided?.form) === JSON.stringify(form) ? undecided?.attempt : undefined;
  await handleInsertUpdateActionTargetToDb([
    { ...getResponseByRequestNotNetwork(request, creator), time_data: timesWith(attempt) },
  ]);
  if (attempt) forgetAttempt(keptAs);
}

/**
 * Saves a new item. `keptAs` is the name of its form's draft. Without an answer it is kept on the device: a phone may have
 * a connection that leads nowhere. Rejects if the server refuses the item.
 */
export async function createOrKeepItem(
  request: PlannerForm,
  files: readonly UploadFile[],
  images: readonly UploadFile[],
  creator: TaskModel['creator'],
  needGoToTaskDay?: boolean,
  keptAs?: string,
): Promise<void> {
  const stopIfUnwanted = watchSignOut();
  const form = { ...request, attachment_files: files, images };
  const endLoading = startLoading();
  try {
    if (await checkNetworkReachable()) {
      return await saveOnServer(form, files, images, false, true, undefined, needGoToTaskDay, keptAs);
    }
  } catch (error) {
    if (!hasNoAnswer(error)) throw error;
    resendLater(error);
  } finally {
    endLoading();
  }
  stopIfUnwanted();
  await saveItemOffline(form, creator, keptAs);
}
