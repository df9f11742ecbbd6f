import i18n from '@/core/i18n/i18n';
import { asFailure } from '@/core/network/failure';
import { handleUpdateMediaFile } from '@/core/network/upload/mergeUploads';
import type { UploadFile } from '@/core/network/upload/vocabulary';
import { showError } from '@/core/utils/feedback';

/** Uploads a picked picture and returns its address. If that fails, the person is told, and the form is saved without it. */
export async function uploadPicture(media: readonly UploadFile[] | null | undefined): Promise<string | undefined> {
  if (!media?.length) return undefined;
  const request: { avatar?: string } = {};
  try {
    await handleUpdateMediaFile({ media, request, hasUpdateAvatar: true });
  } catch (error) {
    // If the form can't be saved either, that failure's toast takes the place of this one.
    if (asFailure(error).reason !== 'cancelled') showError(i18n.t('error_vererizi_files_missing'));
  }
  return request.avatar;
}
