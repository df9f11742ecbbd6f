/*
 * Puts a base64 PNG either into the gallery or into the cache folder. The gallery path asks for
 * storage permission, checks the network under the loading overlay, then writes a temporary file
 * that the gallery save reads. Its outcome reaches the person as a message and the caller through
 * `done`.
 */
import i18n from '@/core/i18n/i18n';
import { checkNetworkReachable } from '@/core/network/reachability';
import { files } from '@/core/platform/files';
import { freshAddress } from '@/core/platform/files/freshAddress';
import { hideLoading, showError, showLoading, showSuccess } from '../feedback';
import { getDateTimeStamp } from '../files/names';
import { removeSpecialCharacter } from '../text';
import { withTemporaryFile } from './filePlaces';
import { requestFileStoragePermission } from './permissions';
import { saveToGallery } from './saveFiles';

type Name = string | null | undefined;

async function saveTicket(base64Png: string, title: Name) {
  const name = removeSpecialCharacter(title);
  // Keeps the title part within 25 characters: one of 30 becomes its first 22 and three dots.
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
  // `done` runs only once a save was attempted, so not after a refusal here or without a network.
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
  // Reached after success and failure alike, since the catch keeps the error; the overlay is told
  // to close before `done` runs.
  hideLoading();
  done?.(failure);
}

/** Writes a picture to the cache, for the share sheet. */
export async function saveBase64ToFile(base64: string) {
  const address = freshAddress(files.cacheFolder, `image_${Date.now()}.png`);
  await files.writeBase64(address, base64);
  return address;
}
