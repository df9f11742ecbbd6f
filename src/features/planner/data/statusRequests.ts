import type { Translate } from '@/core/i18n/i18n';
import type { PlannerItem, PlannerStatus } from '@/core/network/answers/planner';
import { createOnce } from '@/core/network/createOnce';
import { asFailure, reasonOf, unlessGone } from '@/core/network/failure';
import type { PlannerStatusFields } from '@/core/network/services/plannerRequests';
import { vereriziApi } from '@/core/network/services/registry';
import { getUid, isMe } from '@/core/storage/signInKeys';
import { showFormError } from '@/core/utils/actions/underOverlay';
import { nextMoment } from '@/core/utils/answerOrder';
import { hideLoading, showAlertDialog, showLoading } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { wait } from '@/core/utils/timing';
import { isDeepEqual } from '@/core/utils/values';
import { sortByPosition } from '../functions/statusList';
import { syncLastRange } from './syncRange';
import { getVereriziStore, noteStatusChange, takeStatuses } from './vereriziStore';

/** Milliseconds. The screen that asks has finished opening by then. */
const STORING_DELAY = 200;

export const isOwnList = (userId: string | null | undefined) => !userId || isMe(userId);

/**
 * Fetches a person's statuses. Only one's own go into the store: with another's there, one's own tasks would show and
 * send foreign status ids. Resolves to undefined after a failure, which is not shown.
 */
export async function fetchEventStatusList(userId: string | null | undefined): Promise<PlannerStatus[] | undefined> {
  const isWanted = latest();
  const askedAt = nextMoment();
  try {
    const { statuses } = await vereriziApi.getEventStatusList({ user_id: userId });
    await wait(STORING_DELAY);
    if (isWanted() && isOwnList(userId)) takeStatuses(statuses, askedAt);
    return statuses;
  } catch (error) {
    console.debug('CheckPlanner: the statuses were not fetched', reasonOf(error));
    return undefined;
  }
}

const idsOf = (statuses: readonly PlannerStatus[]) => statuses.map(({ id }) => id).sort();

/** A pushed item of one's own has the list as it was then. If another device has changed that, the newest is fetched. */
export function checkOwnStatuses({ creator, statuses }: Pick<PlannerItem, 'creator' | 'statuses'>): void {
  if (!isMe(creator?.id) || !statuses?.length) return;
  if (!isDeepEqual(idsOf(statuses), idsOf(getVereriziStore().statuses))) void fetchEventStatusList(getUid());
}

/** Resolves to the answer, or to null after showing the failure. */
async function changeList<Answer>(ask: () => Promise<Answer>, store: (answer: Answer) => void, showsLoading = true) {
  const isWanted = latest();
  if (showsLoading) showLoading();
  try {
    const answer = await ask();
    if (!isWanted()) return null;
    noteStatusChange();
    store(answer);
    return answer;
  } catch (error) {
    if (isWanted()) showFormError(asFailure(error).message);
    return null;
  } finally {
    if (showsLoading) hideLoading();
  }
}

const readKnown = () => getVereriziStore().statuses.map(({ id }) => id);
const fetchOwn = async () => (await vereriziApi.getEventStatusList({ user_id: getUid() })).statuses;
export const fetchOwnStatus = async (id: string) => (await fetchOwn()).find(status => status.id === id);

/** For the editor of the whole list. */
export const fetchOwnStatuses = async () => ({ statuses: sortByPosition(await fetchOwn()) });
const whatOf = ({ name }: PlannerStatusFields) => `planner status: ${name?.trim()}`;

/** Statuses without an id are new. */
function saveListOnce(statuses: Partial<PlannerStatus>[]) {
  const save = () => vereriziApi.saveEventStatuses({ statuses });
  const added = statuses.filter(({ id }) => !id);
  if (added.length === 0) return save();
  return createOnce({
    what: `planner statuses: ${JSON.stringify(statuses)}`,
    readKnown,
    create: save,
    async find(isNew) {
      const saved = await fetchOwn();
      const isSaved = added.every(wanted => saved.some(status => isNew(status) && whatOf(status) === whatOf(wanted)));
      return isSaved ? { statuses: saved } : undefined;
    },
  });
}

export const saveStatues = (statuses: Partial<PlannerStatus>[]) =>
  changeList(
    () => saveListOnce(statuses),
    answer => getVereriziStore().updateStatuses(answer.statuses),
  );

/** `keptAs` is the name of the form's draft. */
export const createEventStatus = ({ name, character, color }: PlannerStatusFields, keptAs?: string) =>
  changeList(
    () =>
      createOnce({
        what: whatOf({ name }),
        keptAs,
        readKnown,
        create: () => vereriziApi.createEventTaskStatus({ name, color, character }),
        find: async isNew => (await fetchOwn()).find(status => isNew(status, whatOf(status))),
        update: ({ id }) => vereriziApi.updateEventTaskStatus({ status_id: id, name, character, color }),
      }),
    getVereriziStore().addStatus,
  );

export const updateEventStatus = ({ id, name, character, color }: PlannerStatus, showsLoading = true) =>
  changeList(
    () => vereriziApi.updateEventTaskStatus({ status_id: id, name, character, color }),
    getVereriziStore().updateStatus,
    showsLoading,
  );

/** `onDeleted` is called before the stored list changes. */
export function confirmDeleteStatus(id: string, t: Translate, onDeleted?: () => void) {
  const remove = () =>
    changeList(
      () => unlessGone(vereriziApi.deleteEventTaskStatus({ status_id: id })),
      () => {
        onDeleted?.();
        getVereriziStore().deleteStatus({ id });
        // What was in it is in another one now.
        syncLastRange();
      },
    );
  showAlertDialog({
    message: t('title_vererizi_change_delete_status_confirm'),
    buttons: [
      { text: t('btn_app_cancel'), style: 'cancel' },
      { text: t('btn_app_ok'), style: 'default', onPress: () => void remove() },
    ],
  });
}
