/*
 * Chooses a viewer by the file's address: a file on the device is opened directly, a picture goes
 * to the app's own screen, and the rest is handed to the device after a local copy has been
 * obtained.
 */
import i18n from '@/core/i18n/i18n';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { UploadedFile } from '@/core/network/answers/files';
import { withLocalCopy } from '@/core/utils/actions/saveFiles';
import { openFileViewer } from '@/core/utils/actions/viewFiles';
import { showError } from '@/core/utils/feedback';
import { isImage } from '@/core/utils/files/kinds';
import { getFileUrl, getPhotoUrl, isLocalUrl } from '@/core/utils/files/mediaUrls';
import { DocumentCaption } from '../components/DocumentCaption';

const tellFailure = () => showError(i18n.t('error_view_file_error'));

/** Opens a message's document: a picture in the app's viewer, anything else in the device's, from a saved copy. */
export async function viewFileAttach(file: Partial<UploadedFile>): Promise<void> {
  const { url, origin_name } = file;
  if (!url) return tellFailure();
  // This check comes before the one for pictures, so a picture still on the device also opens in
  // the device's viewer.
  if (isLocalUrl(url)) return openFileViewer(url).catch(() => {});
  if (isImage(url)) {
    const renderBottom = <DocumentCaption file={file} />;
    return navigate(ScreenConstant.MY_PREVIEWER_IMAGE, { images: [getPhotoUrl(url)], renderBottom });
  }
  // An empty path counts as a failure. The viewer's promise isn't passed on, so it needs its own
  // `catch`; the one below covers the copying.
  const open = (copy: string) => (copy ? void openFileViewer(copy).catch(tellFailure) : tellFailure());
  await withLocalCopy({ url: getFileUrl(url), origin_name }, open).catch(tellFailure);
}
