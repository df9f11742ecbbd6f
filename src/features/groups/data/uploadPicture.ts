import { handleUpdateMediaFile } from '@/core/network/upload/mergeUploads';
import type { UploadFile } from '@/core/network/upload/vocabulary';

/** Uploads a picked picture and returns its address. Undefined if that fails: the form is then saved without it. */
export async function uploadPicture(media: readonly UploadFile[] | null | undefined): Promise<string | undefined> {
  if (!media?.length) return undefined;
  const request: { avatar?: string } = {};
  try {
    await handleUpdateMediaFile({ media, request, hasUpdateAvatar: true });
  } catch (error) {
    console.debug('CheckChat: a picture could not be uploaded', error);
  }
  return request.avatar;
}
