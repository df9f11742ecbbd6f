/** What couldn't be sent stays on the device; these functions send it again. What fails once more stays once more. */
import { latest } from '@/core/utils/generation';
import { groupByKey } from '@/core/utils/objects';
import { reasonOf } from '../failure';
import { featureWork } from '../featureWork';

/** One that fails must not keep the others from being sent. */
async function quietly(send: () => Promise<unknown>) {
  try {
    await send();
  } catch (error) {
    console.warn('CheckQueue', 'Sending again failed', reasonOf(error));
  }
}

const sendAll = <Item>(items: Item[], send: (item: Item) => Promise<unknown>) =>
  Promise.all(items.map(item => quietly(() => send(item))));

/** A group gets its messages in the order in which they were written; groups don't wait for each other. */
export async function sendFailMessage() {
  const isWanted = latest();
  const messages = await featureWork.findFailedMessages();
  await Promise.all(
    Object.values(groupByKey(messages, 'group_id')).map(async oldestFirst => {
      for (const message of oldestFirst) {
        if (isWanted()) await quietly(() => featureWork.submitMessage(message));
      }
    }),
  );
}

export async function sendFailUploadAlbums() {
  const albums = Object.values(featureWork.getUploadAlbums()).flatMap(group => Object.values(group));
  const uploads = albums.flatMap(({ allIds, byId }) => allIds.flatMap(id => byId[id] ?? []));
  await sendAll(uploads, featureWork.submitUploadAlbums);
}

export async function sendFailMapPostList() {
  await quietly(() => sendAll(Object.values(featureWork.getMapStore().pendingMapPost), featureWork.sendMapPost));
}

/** Items that the server has, though their rows are still here: a deletion that failed must not make them twice. */
const sentTaskIds = new Set<string>();

export async function sendFailTaskEventVererizi() {
  const isWanted = latest();
  for (const item of await featureWork.findAllTasksParentOfflineInDb()) {
    if (!isWanted()) return;
    await quietly(async () => {
      if (!sentTaskIds.has(item.id) && !(await createTask(item))) return;
      sentTaskIds.add(item.id);
      if (!isWanted()) return;
      const rows = await featureWork.findAllTasksAndChildOfflineInDb(item.id);
      const isDeleted = await featureWork.deleteCalendarTasks(rows.flatMap(({ id }) => id || []));
      if (isDeleted) sentTaskIds.delete(item.id);
    });
  }
}

async function createTask(item: object) {
  const [request] = featureWork.getRequestFromTaskModel([item]);
  if (!request) return false;
  const { attachment_files, images } = request;
  return featureWork.requestCreateOrUpdateEvent(request, attachment_files, images, false, false);
}
