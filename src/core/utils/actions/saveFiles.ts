import i18n from '@/core/i18n/i18n';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { getFileUrl, getPhotoUrl, getVideoUrl, isLocalUrl } from '@/core/network/mediaUrls';
import { checkNetworkReachable } from '@/core/network/reachability';
import { downloads } from '@/core/platform/downloads';
import { files } from '@/core/platform/files';
import { freshAddress } from '@/core/platform/files/freshAddress';
import { fileViewer } from '@/core/platform/fileViewer';
import { gallery } from '@/core/platform/gallery';
import type { GalleryEntry } from '@/core/platform/gallery/types';
import type { PictureKind } from '@/core/platform/pictures/types';
import { atMost } from '../atMost';
import { hideLoading, showAlertDialog, showError, showLoading, showSuccess } from '../feedback';
import {
  APP_FOLDER_NAME,
  getDateTimeStamp,
  getFileExtensionForm,
  getFileName,
  getSavedFileName,
  getSavedKind,
  isImage,
  isVideo,
  safeFileName,
} from '../files';
import { globalVariable } from '../globalVariable';
import { uuid } from '../identity';
import { removeSpecialCharacter } from '../text';
import { requestAllPermissionsOnPhotoPicker, requestFileStoragePermission } from './permissions';

type Name = string | null | undefined;

/** What pickers know of a file in the gallery. */
export interface SavedMedia {
  uri?: string;
}

/** The address where the file lies now, empty when it could not be saved. A photo or video brings its record. */
export type OnSaved = (uri: string, media?: SavedMedia) => void;

let takeIn = (entry: GalleryEntry): SavedMedia => ({ uri: entry.node.image.uri });

/** Who keeps the pickers' lists puts in there what has just been saved, and gives the record that was made of it. */
export const onMediaSaved = (handler: (entry: GalleryEntry) => SavedMedia) => void (takeIn = handler);

const messageOf = (error: unknown) => (error instanceof Error ? error.message : String(error));

/** Large videos side by side would only slow each other down. */
const inTurn = atMost(3);

// --- Where files lie ---

export const getFilePath = (name: string, folder = files.cacheFolder) =>
  `${folder.replace(/\/$/, '')}/${safeFileName(name)}`;

/** Lends a place for a file of that name, which nothing else has, and leaves nothing behind. */
async function withTemporaryFile<T>(name: string, work: (path: string) => Promise<T>) {
  const folder = getFilePath(uuid());
  try {
    return await work(getFilePath(name, folder));
  } finally {
    await files.remove(folder).catch(() => {});
  }
}

const getDownloadPath = (name: string) => getFilePath(name, getFilePath(APP_FOLDER_NAME, downloads.folder));

/** Where a server's file lies on the device, if it was saved before and is still there. */
export async function findSavedFile(url: string, originName?: Name): Promise<string | undefined> {
  const name = getSavedFileName(url, originName);
  if (getSavedKind(url)) return (await gallery.find(APP_FOLDER_NAME, name))?.node.image.uri;
  const path = getDownloadPath(name);
  return (await downloads.exists(path)) ? path : undefined;
}

/** Paths to which a download is under way: nothing stands there yet, but they are taken. */
const reserved = new Set<string>();

/** "report (1).pdf" where "report.pdf" is taken. */
async function reserveFreePath(path: string) {
  const dot = path.lastIndexOf('.');
  const end = dot > path.lastIndexOf('/') ? dot : path.length;
  for (let i = 1; ; i += 1) {
    const free = `${path.slice(0, end)} (${i})${path.slice(end)}`;
    // In this order: somebody else may take the path while the disk is asked.
    if ((await downloads.exists(free)) || reserved.has(free)) continue;
    reserved.add(free);
    return free;
  }
}

// --- The question whether to save once more ---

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
 * Saves what isn't there yet. What is there is saved again only if the person wishes so, and under another name, or left
 * alone when nobody is to be asked.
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

/** Puts a local file into the gallery and the pickers' lists, and hands it out where the gallery is our own. */
async function saveToGallery(uri: string, type: PictureKind) {
  const entry = await gallery.save(uri, { type, album: APP_FOLDER_NAME });
  const { image } = entry.node;
  await downloads.handOut(image.uri, image.filename ?? getFileName(uri));
  return takeIn(entry);
}

async function saveImageFile({ url, name, kind, onCallBack, isShowSuccess }: ImageToSave) {
  const save = async (temporary: string) => {
    await files.download(url, temporary).catch(() => {
      throw new Error(i18n.t('error_fetch_image_failed'));
    });
    return saveToGallery(temporary, kind);
  };
  let media: SavedMedia | undefined;
  try {
    media = await inTurn(() => withTemporaryFile(name, save));
    globalVariable.imageUrlsDownloaded.push(url);
    if (isShowSuccess) showSuccess(i18n.t('msg_file_downloaded'));
  } catch (error) {
    if (isShowSuccess) showError(messageOf(error));
  }
  onCallBack?.(media?.uri ?? '', media);
}

/** Downloads a document to its path. One that lies there already is not fetched again. */
export async function saveOtherFile(path: string, url: string, onCallBack?: OnSaved, notification = true) {
  showLoading();
  let saved = '';
  try {
    saved = (await downloads.exists(path))
      ? path
      : await inTurn(() =>
          downloads.save({
            url,
            path,
            notification: notification
              ? { title: getFileName(path), description: i18n.t('noti_webview_downloaded_description') }
              : undefined,
          }),
        );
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

/** Two documents may bear the same name, so one never takes the place of another. */
async function saveDocument({ url, path, onCallBack, isShowSuccess }: DocumentToSave, isAnotherName: boolean) {
  const target = isAnotherName || reserved.has(path) ? await reserveFreePath(path).catch(() => '') : path;
  if (!target) return onCallBack?.('');
  reserved.add(target);
  await saveOtherFile(target, url, onCallBack, isShowSuccess).finally(() => reserved.delete(target));
}

interface FileToSave {
  url: Name;
  onCallBack?: OnSaved;
  /** What people call the file. */
  origin_name?: Name;
  isShowSuccess?: boolean;
  isShowLoading?: boolean;
  needCheckNetWork?: boolean;
  /** Off: what is saved already is left alone without a question. */
  needCheckFileExist?: boolean;
}

/** Starts saving one remote file, or asks first; `onCallBack` tells how it ended. */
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
      // Short names are cut, and different pictures may share one: reason to ask, but not to skip one without a word.
      if (!originName && !needCheckFileExist && !globalVariable.imageUrlsDownloaded.includes(url)) void save();
      else await checkFileExist(name, save, needCheckFileExist, originName);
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

/** Saves photos and videos side by side. Of several, those that are there already are skipped. */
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

/** Asks for the permissions first. A refusal is explained there, and nobody is called back. */
export async function saveFileAskPermission(url: Name, onCallBack?: OnSaved, origin_name?: Name) {
  if (!url) return;
  await requestAllPermissionsOnPhotoPicker(granted => {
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

// --- Pictures that the app has drawn ---

async function saveTicket(base64Png: string, title: Name) {
  const name = removeSpecialCharacter(title);
  const short = name.length > 25 ? `${name.slice(0, 22)}...` : name;
  await withTemporaryFile(`${short}_${getDateTimeStamp()}.png`, async temporary => {
    await files.writeBase64(temporary, base64Png);
    await saveToGallery(temporary, 'photo');
  });
}

/** Saves a card or ticket into the gallery. `done` gets the failure, if there was one. */
export async function saveTicketToFile(
  base64Png: string,
  title?: Name,
  successText?: string,
  errorText?: string,
  done?: (error?: unknown) => void,
) {
  const isGranted = await new Promise<boolean>(resolve => void requestFileStoragePermission(true, true, resolve));
  if (!isGranted) return;
  showLoading();
  if (!(await checkNetworkReachable())) {
    showError(i18n.t('error_app_network_error'));
    hideLoading();
    return;
  }
  let failure: unknown;
  try {
    await saveTicket(base64Png, title);
    showSuccess(successText ?? i18n.t('msg_my_ticket_download'));
  } catch (error) {
    failure = error;
    showError(errorText ?? i18n.t('error_my_ticket_download'));
  }
  hideLoading();
  done?.(failure);
}

/** Writes a picture where the share sheet finds it. */
export async function saveBase64ToFile(base64: string) {
  const address = freshAddress(files.cacheFolder, `image_${Date.now()}.png`);
  await files.writeBase64(address, base64);
  return address;
}

// --- Files as texts and images ---

const downloadAsBase64 = (url: string) =>
  withTemporaryFile('download', async temporary => {
    await files.download(url, temporary);
    return files.readBase64(temporary);
  });

/** Named PNG whatever it is: that is what the share sheet's receivers are told. */
export const convertImageUrlToBase64 = async (url: string) => `data:image/png;base64,${await downloadAsBase64(url)}`;

export async function convertFileUrlToBase64(url: string) {
  const base64 = await downloadAsBase64(url);
  return `data:application/${getFileExtensionForm(url)};base64,${base64}`;
}

/** For a drawing canvas, which only a page has. */
export const loadImage = async (path: string) => createImageBitmap(await files.readBlob(path));

/** Copies an item of the device's media collection into the app's own files. */
export async function readDataFromUri(uri: string) {
  try {
    await files.copy(uri, getFilePath(getFileName(uri), files.documentFolder));
  } catch {
    console.debug('An item of the gallery could not be copied.');
  }
}

// --- Viewing ---

/** Fails when nothing on the device opens the file. */
export const openFileViewer = (path: string) => fileViewer.open(path);

export interface Attachment {
  uri: string;
  cropUri?: string;
  url?: string;
  name?: string;
}

/** Pictures open among the others, local files in the system's viewer, the rest as a page with a download button. */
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
