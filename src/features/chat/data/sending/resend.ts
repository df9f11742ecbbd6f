/** Sends again what couldn't be sent. Whatever fails again stays on the device for the next registration. */
import { resendAll, resendQuietly } from '@/core/network/jobs/resendQuietly';
import { personal } from '@/core/storage/personal';
import { latest } from '@/core/utils/generation';
import { groupByKey } from '@/core/utils/objects';
import { needWaitUploadFile } from '../../functions/groupMarks';
import { resumeUploadAlbum } from '../albums/uploadAlbums';
import { getChatStore } from '../store/chatStore';
import { findFailedMessages } from './failedMessages';
import { submitMessage } from './sendMessage';
import type { SubmittedMessage } from './temporaryRows';

type FailedMessage = Awaited<ReturnType<typeof findFailedMessages>>[number];

/** A group gets its messages in the order in which they were written; groups don't wait for each other. */
async function sendInOrder(messages: readonly FailedMessage[]) {
  const isWanted = latest();
  await Promise.all(
    Object.values(groupByKey(messages, 'group_id')).map(async oldestFirst => {
      for (const message of oldestFirst) {
        if (isWanted()) await resendQuietly(() => submitMessage(message as SubmittedMessage));
      }
    }),
  );
}

/** The messages whose files are going up or wait for that. */
const uploading = personal(new Set<string>());

/** A video can take an hour on a slow line, and nothing else may wait for it. */
async function sendWithFiles(messages: readonly FailedMessage[]) {
  const added = messages.filter(({ id }) => !uploading.has(id));
  for (const { id } of added) uploading.add(id);
  await sendInOrder(added);
  for (const { id } of added) uploading.delete(id);
}

/** Also sends what fails meanwhile, because a registration during this run starts no other. */
export async function sendFailMessage() {
  const isWanted = latest();
  const tried = new Set<string>();
  while (isWanted()) {
    const messages = (await findFailedMessages()).filter(({ id }) => !tried.has(id));
    if (messages.length === 0) return;
    for (const { id } of messages) tried.add(id);
    void sendWithFiles(messages.filter(needWaitUploadFile));
    await sendInOrder(messages.filter(message => !needWaitUploadFile(message)));
  }
}

export async function sendFailUploadAlbums() {
  const albums = Object.values(getChatStore().uploadAlbums.byGroupId).flatMap(group => Object.values(group));
  const uploads = albums.flatMap(({ allIds, byId }) => allIds.flatMap(id => byId[id] ?? []));
  await resendAll(uploads, resumeUploadAlbum);
}
