/*
 * Turns shared files or text into one outgoing message that has no group yet. Files come first: if
 * there are any, the message is built from them alone. Otherwise the text is looked up for a link
 * preview, which is attached only if it has a URL.
 */
import { sharedData } from '@/core/platform/sharedData';
import type { SharedData } from '@/core/platform/sharedData/types';
import { getUid } from '@/core/storage/signInKeys';
import { isImage, isVideo } from '@/core/utils/files/kinds';
import { fetchLinksData } from '@/core/utils/linkPreview';
import { MessageModel, type OutgoingMessage } from '../../functions/messageModel';

/** The chat is chosen later. */
const NO_GROUP = '';

/** Builds a message from what another app shares; undefined if there is nothing to send. */
export async function generateSharedMessageData(
  data: SharedData | null | undefined,
): Promise<OutgoingMessage | undefined> {
  const { text, files = [] } = data ?? {};
  if (files.length > 0) {
    const records = await sharedData.getFilesInfo(files);
    const [first] = records;
    if (!first) return undefined;
    // The first file decides for the whole batch: a photo followed by a PDF gives false.
    const isDocument = !isImage(first.name) && !isVideo(first.name);
    const picked = records.map(({ uri, name, size, mimeType }) => ({ uri, name, size, type: mimeType }));
    return MessageModel.generateFileMessage(NO_GROUP, getUid(), picked, isDocument);
  }
  if (!text) return undefined;
  const link = await fetchLinksData(text);
  return MessageModel.generateTextMessage(NO_GROUP, getUid(), text, link.url ? link : undefined);
}
