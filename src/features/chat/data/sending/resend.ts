/** Sends again what couldn't be sent. Whatever fails again stays on the device for the next registration. */
import { resendAll, resendQuietly } from '@/core/network/jobs/resendQuietly';
import { latest } from '@/core/utils/generation';
import { groupByKey } from '@/core/utils/objects';
import { resumeUploadAlbum } from '../albums/uploadAlbums';
import { getChatStore } from '../store/chatStore';
import { findFailedMessages } from './failedMessages';
import { submitMessage } from './sendMessage';
import type { SubmittedMessage } from './temporaryRows';

/** A group gets its messages in the order in which they were written; groups don't wait for each other. */
export async function sendFailMessage() {
  const isWanted = latest();
  const messages = await findFailedMessages();
  await Promise.all(
    Object.values(groupByKey(messages, 'group_id')).map(async oldestFirst => {
      for (const message of oldestFirst) {
        if (isWanted()) await resendQuietly(() => submitMessage(message as SubmittedMessage));
      }
    }),
  );
}

export async function sendFailUploadAlbums() {
  const albums = Object.values(getChatStore().uploadAlbums.byGroupId).flatMap(group => Object.values(group));
  const uploads = albums.flatMap(({ allIds, byId }) => allIds.flatMap(id => byId[id] ?? []));
  await resendAll(uploads, resumeUploadAlbum);
}
