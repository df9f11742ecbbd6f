import i18n from '@/core/i18n/i18n';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { fileViewer } from '@/core/platform/fileViewer';
import { showError } from '../feedback';
import { isImage } from '../files/kinds';
import { getFileUrl, getPhotoUrl, isLocalUrl } from '../files/mediaUrls';

/** Rejects if no app on the device can open the file. */
export const openFileViewer = (path: string) => fileViewer.open(path);

export interface Attachment {
  uri: string;
  cropUri?: string;
  url?: string;
  name?: string;
}

/** Opens pictures in the gallery viewer, local files in the system's viewer, and the rest in a web view. */
export async function onViewFileAttach(file: Attachment, attachments: readonly Attachment[] = []) {
  if (isImage(file.uri)) {
    const images = attachments.filter(({ uri }) => isImage(uri));
    const index = images.indexOf(file);
    if (index < 0) return;
    const addresses = images.map(({ cropUri, uri }) => cropUri || getPhotoUrl(uri));
    return navigate(ScreenConstant.MY_PREVIEWER_IMAGE, { images: addresses, index });
  }
  if (isLocalUrl(file.uri)) {
    return openFileViewer(file.uri).catch(() => showError(i18n.t('error_view_file_error')));
  }
  navigate(ScreenConstant.WEBVIEW, { title: file.name, url: getFileUrl(file.url), isShowDownload: true });
}
