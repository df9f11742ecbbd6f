import i18n from '@/core/i18n/i18n';
import { checkNetworkReachable } from '@/core/network/reachability';
import { atMost } from '@/core/platform/atMost';
import { downloads } from '@/core/platform/downloads';
import { files } from '@/core/platform/files';
import { gallery } from '@/core/platform/gallery';
import type { GalleryEntry } from '@/core/platform/gallery/types';
import type { PictureKind } from '@/core/platform/pictures/types';
import { hideLoading, showAlertDialog, showError, showLoading, showSuccess } from '../feedback';
import { describeFileFailure } from '../files/describeFileFailure';
import { getSavedKind, isVideo } from '../files/kinds';
import { getPhotoUrl, getVideoUrl, isLocalUrl } from '../files/mediaUrls';
import { APP_FOLDER_NAME, getSavedFileName, safeFileName } from '../files/names';
import { getFileName } from '../files/paths';
import { globalVariable } from '../globalVariable';
import { getFilePath, withTemporaryFile } from './filePlaces';
import { requestFileStoragePermission } from './permissions';
import { findCopy, rememberCopy } from './savedCopies';

type Name = string | null | undefined;

/** What pickers know of a file in the gallery. */
export interface SavedMedia {
  uri?: string;
}

/** `uri` is the saved file, or empty if saving failed. `media` is given for a photo or video. */
export type OnSaved = (uri: string, media?: SavedMedia) => void;

let takeIn = (entry: GalleryEntry): SavedMedia => ({ uri: entry.node.image.uri });

/** The media feature registers here to add a saved file to the pickers' lists and return its record. */
export const onMediaSaved = (handler: (entry: GalleryEntry) => SavedMedia) => void (takeIn = handler);

/** Parallel downloads of large videos would only slow each other down. */
const inTurn = atMost(3);

// --- File locations ---

const getDownloadPath = (name: string) => getFilePath(name, getFilePath(APP_FOLDER_NAME, downloads.folder));

/** Target paths of running downloads. No file exists there yet. */
const reserved = new Set<string>();

/** "report (1).pdf" for "report.pdf". */
function numbered(path: string, number: number) {
  const dot = path.lastIndexOf('.');
  const end = dot > path.lastIndexOf('/') ? dot : path.length;
  return `${path.slice(0, end)} (${number})${path.slice(end)}`;
}

async function reserveFreePath(path: string) {
  for (let i = 1; ; i += 1) {
    const free = numbered(path, i);
    // Check `reserved` last: another download may take the path during the await.
    if ((await downloads.exists(free)) || reserved.has(free)) continue;
    reserved.add(free);
    return free;
  }
}

/** Moves a file of the app into the download folder, under the next free name. Returns its path. */
export async function moveToDownloads(uri: string, name: string): Promise<string> {
  const wanted = getFilePath(name, downloads.folder);
  const path = (await downloads.exists(wanted)) || reserved.has(wanted) ? await reserveFreePath(wanted) : wanted;
  reserved.add(path);
  await downloads.moveIn(uri, path).finally(() => reserved.delete(path));
  return path;
}

// --- The prompt to save a file again ---

export const FileDownLoadAction = { SAVE_NEWER: 'SAVE_NEWER', CANCEL: 'CANCEL' } as const;
export type FileDownLoadAction = (typeof FileDownLoadAction)[keyof typeof FileDownLoadAction];

export const getFileDownLoadActionDisplay = (action: FileDownLoadAction) =>
  i18n.t(action === FileDownLoadAction.CANCEL ? 'title_preview_download_cancel' : 'title_preview_download_save_as_new');

export const getFileDownLoadOption = () =>
  [FileDownLoadAction.SAVE_NEWER, FileDownLoadAction.CANCEL].map(id => ({
    id,
    name: getFileDownLoadActionDisplay(id),
    nameStyle: id === FileDownLoadAction.CANCEL ? { color: 'red' } : undefined,
  }));

/** Whether the gallery holds a picture of that name, and of that size when one is given. */
export async function checkDuplicateImage({ fileName, fileSize }: { fileName: Name; fileSize?: number }) {
  if (!fileName) return false;
  try {
    const entry = await gallery.find(APP_FOLDER_NAME, safeFileName(fileName));
    return entry !== undefined && (fileSize === undefined || entry.node.image.fileSize === fileSize);
  } catch {
    return false;
  }
}

/** A path is looked for among the downloads, a bare name in the gallery. */
async function isSaved(name: string, originName: Name) {
  if (name.includes('/')) return reserved.has(name) || downloads.exists(name);
  const isThisRun = globalVariable.imageUrlsDownloaded.some(url => [name, originName].includes(getFileName(url)));
  return isThisRun || checkDuplicateImage({ fileName: name });
}

/**
 * Calls `onSave` if the file isn't saved yet. Otherwise asks whether to save it under another name, or does nothing if
 * `askWhenExists` is false.
 */
export async function checkFileExist(
  name: string,
  onSave: (isAnotherName: boolean) => unknown,
  askWhenExists = true,
  originName?: Name,
) {
  if (!name) return;
  if (!(await isSaved(name, originName))) return void onSave(false);
  if (!askWhenExists) return;
  showAlertDialog({
    message: i18n.t('title_preview_download_exist'),
    buttons: [
      { text: getFileDownLoadActionDisplay(FileDownLoadAction.CANCEL), style: 'cancel' },
      { text: getFileDownLoadActionDisplay(FileDownLoadAction.SAVE_NEWER), onPress: () => void onSave(true) },
    ],
  });
}

// --- Saving ---

interface ImageToSave {
  url: string;
  name: string;
  kind: PictureKind;
  onCallBack?: OnSaved;
  isShowSuccess: boolean;
}

/** Adds a local file to the gallery and the pickers' lists. */
export async function addToGallery(uri: string, type: PictureKind) {
  const entry = await gallery.save(uri, { type, album: APP_FOLDER_NAME });
  return { media: takeIn(entry), image: entry.node.image };
}

/** In a browser it is also downloaded. */
export async function saveToGallery(uri: string, type: PictureKind) {
  const { media, image } = await addToGallery(uri, type);
  await downloads.handOut(image.uri, image.filename ?? getFileName(uri));
  return media;
}

async function saveImageFile({ url, name, kind, onCallBack, isShowSuccess }: ImageToSave) {
  const save = async (temporary: string) => {
    // A picture that is still to be sent lies on the device.
    const fetched = isLocalUrl(url) ? files.copy(url, temporary) : files.download(url, temporary);
    await fetched.catch(error => {
      throw new Error(describeFileFailure(error, i18n.t('error_fetch_image_failed')));
    });
    if (!(await files.info(temporary))?.size) throw new Error(i18n.t('error_fetch_image_failed'));
    return saveToGallery(temporary, kind);
  };
  let media: SavedMedia | undefined;
  try {
    media = await inTurn(() => withTemporaryFile(name, save));
    globalVariable.imageUrlsDownloaded.push(url);
    if (media.uri && !isLocalUrl(url)) rememberCopy(media.uri, url);
    if (isShowSuccess) showSuccess(i18n.t('msg_file_downloaded'));
  } catch (error) {
    if (isShowSuccess) showError(describeFileFailure(error));
  }
  onCallBack?.(media?.uri ?? '', media);
}

/** Downloads a document to `path`, unless a file exists there. */
export async function saveOtherFile(path: string, url: string, onCallBack?: OnSaved, notification = true) {
  showLoading();
  let saved = '';
  try {
    if (!(await downloads.exists(path))) {
      const title = getFileName(path);
      const description = i18n.t('noti_webview_downloaded_description');
      await inTurn(() =>
        downloads.save({ url, path, notification: notification ? { title, description } : undefined }),
      );
      rememberCopy(path, url);
    }
    saved = path;
    if (notification) showSuccess(i18n.t('msg_file_downloaded'));
  } catch {
    console.debug('A file could not be downloaded.');
  }
  hideLoading();
  onCallBack?.(saved);
}

interface DocumentToSave {
  url: string;
  path: string;
  onCallBack?: OnSaved;
  isShowSuccess: boolean;
}

/** Different documents may have the same name, so an existing file is never overwritten. */
async function saveDocument({ url, path, onCallBack, isShowSuccess }: DocumentToSave, isAnotherName: boolean) {
  const target = isAnotherName || reserved.has(path) ? await reserveFreePath(path).catch(() => '') : path;
  if (!target) return onCallBack?.('');
  reserved.add(target);
  await saveOtherFile(target, url, onCallBack, isShowSuccess).finally(() => reserved.delete(target));
}

interface FileToSave {
  url: Name;
  onCallBack?: OnSaved;
  /** The file's display name. */
  origin_name?: Name;
  isShowSuccess?: boolean;
  isShowLoading?: boolean;
  needCheckNetWork?: boolean;
  /** If false, a file that is already saved is skipped without asking. */
  needCheckFileExist?: boolean;
}

/** Starts saving one remote file, asking first if it is already saved. `onCallBack` gets the result. */
export async function saveFile({
  url,
  onCallBack,
  origin_name: originName,
  isShowSuccess = true,
  isShowLoading = true,
  needCheckNetWork = true,
  needCheckFileExist = true,
}: FileToSave) {
  if (!url) return onCallBack?.('');
  if (isShowLoading) showLoading();
  try {
    if (needCheckNetWork && !(await checkNetworkReachable())) {
      if (isShowSuccess) showError(i18n.t('error_app_network_error'));
      return;
    }
    const name = getSavedFileName(url, originName);
    const kind = getSavedKind(url);
    if (kind) {
      const save = () => saveImageFile({ url, name, kind, onCallBack, isShowSuccess });
      // Different pictures may share a name, so a match is a reason to ask, but not to skip silently.
      if (needCheckFileExist) await checkFileExist(name, save, true, originName);
      else if (!(await findCopy(url))) void save();
      return;
    }
    const path = getDownloadPath(name);
    const save = (isAnotherName: boolean) => saveDocument({ url, path, onCallBack, isShowSuccess }, isAnotherName);
    await checkFileExist(path, save, needCheckFileExist, originName);
  } catch {
    console.debug('A file could not be saved.');
    onCallBack?.('');
  } finally {
    if (isShowLoading) hideLoading();
  }
}

interface RemoteMedia {
  url: string;
  origin_name?: Name;
}

/** Saves photos and videos in parallel. When there are several, those already saved are skipped. */
export async function saveFiles(media: readonly RemoteMedia[], isShowSuccess = true, isShowLoading = true) {
  if (media.length === 0) return;
  if (!(await checkNetworkReachable())) {
    if (isShowSuccess) showError(i18n.t('error_app_network_error'));
    hideLoading();
    return;
  }
  for (const { url, origin_name } of media) {
    void saveFile({
      url: isVideo(url) ? getVideoUrl(url) : getPhotoUrl(url),
      origin_name,
      isShowSuccess,
      isShowLoading,
      needCheckNetWork: false,
      needCheckFileExist: media.length === 1,
    });
  }
}

/** Requests the permissions first. After a refusal an alert is shown and `onCallBack` is not called. */
export async function saveFileAskPermission(url: Name, onCallBack?: OnSaved, origin_name?: Name) {
  if (!url) return;
  await requestFileStoragePermission(true, true, granted => {
    if (granted) void saveFile({ url, onCallBack, origin_name });
  });
}

export async function saveFileAskPermissionStorage(
  url: Name,
  onCallBack?: OnSaved,
  isShowSuccess = true,
  origin_name?: Name,
) {
  await requestFileStoragePermission(true, true, granted => {
    if (granted) void saveFile({ url, onCallBack, isShowSuccess, origin_name });
  });
}

// --- Documents to open ---

/**
 * Calls `onReady` with a local copy of the file, after downloading it under a free name if there is none. It isn't
 * called while offline or without the permission.
 */
export async function withLocalCopy({ url, origin_name }: RemoteMedia, onReady: OnSaved) {
  const copy = await findCopy(url).catch(() => undefined);
  if (copy) return onReady(copy);

  const isGranted = await new Promise<boolean>(resolve => void requestFileStoragePermission(true, true, resolve));
  if (!isGranted || !(await checkNetworkReachable())) return;
  const name = getSavedFileName(url, origin_name);
  const kind = getSavedKind(url);
  if (kind) {
    showLoading();
    return saveImageFile({ url, name, kind, onCallBack: onReady, isShowSuccess: false }).finally(hideLoading);
  }
  const path = getDownloadPath(name);
  await saveDocument({ url, path, onCallBack: onReady, isShowSuccess: false }, await downloads.exists(path));
}
