import type { UploadedFile } from '@/core/network/answers/files';
import type { MessageContent } from '@/core/network/answers/messages';
import { isLocalUrl } from '@/core/utils/files/mediaUrls';

const toAttachment = (file: UploadedFile) => ({ ...file, id: isLocalUrl(file.url) ? undefined : file.id || file.url });

/**
 * A message's files for the post editor and the planner, which take a file with an `id` for a stored one. In a message,
 * one that is still on the device has an id, too, and a received one may have none.
 */
export const getAttachments = ({ files }: MessageContent) => (files ?? []).map(toAttachment);
