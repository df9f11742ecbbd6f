/*
 * Turns a link or a message into either a text or one file and gives it to the system's share
 * sheet. handOver picks the form by what the message's type holds, and shareText and shareFile do
 * the work, each with a substitute where there is no sheet. Failures from any step meet in
 * shareToOtherApp, which shows the error and answers false.
 */
import i18n from '@/core/i18n/i18n';
import type { UploadedFile } from '@/core/network/answers/files';
import { tryDecode } from '@/core/network/shapes';
import { clipboard } from '@/core/platform/clipboard';
import { downloads } from '@/core/platform/downloads';
import { files } from '@/core/platform/files';
import { freshAddress } from '@/core/platform/files/freshAddress';
import { shareSheet } from '@/core/platform/shareSheet';
import { hideLoading, showError, showLoading, showSuccess } from '@/core/utils/feedback';
import { FileType } from '@/core/utils/files/fileType';
import { getFileKind, getMimeType, isVideo } from '@/core/utils/files/kinds';
import { getFileUrl, getPhotoUrl, getVideoUrl, isLocalUrl } from '@/core/utils/files/mediaUrls';
import { getSavedFileName } from '@/core/utils/files/names';
import { formatPhone } from '@/core/utils/phone';
import { traitsOf } from '@/features/chat/functions/messageTraits';
import { Contact, Profile } from '@/features/messages/functions/contentShapes';
import { contentOf, type SharedMessage } from '../functions/sharedCopies';

/** Most desktop browsers have no share sheet. There a text is copied and a file is downloaded. */
async function shareText(message: string): Promise<boolean> {
  const result = await shareSheet.shareText({ message });
  if (result === 'unavailable') {
    await clipboard.copy(message);
    showSuccess(i18n.t('msg_app_copy_to_clipboard'), undefined, true);
  }
  // A copied text counts as shared, so 'unavailable' gives true and just a dismissed sheet gives
  // false.
  return result !== 'dismissed';
}

/** The copy stays in the cache: the other app may read it long after the sheet has closed. */
async function shareFile(url: string, { origin_name }: UploadedFile): Promise<boolean> {
  const name = getSavedFileName(url, origin_name);
  const address = freshAddress(files.cacheFolder, name);
  showLoading();
  // The file must be fully in the cache before the sheet gets its address. The finally takes the
  // loading overlay away even when the copy or download fails, and the error still travels on.
  await (isLocalUrl(url) ? files.copy(url, address) : files.download(url, address)).finally(hideLoading);
  const result = await shareSheet.shareFile({ address, name, mimeType: getMimeType(url) });
  if (result === 'unavailable') await downloads.handOut(address, name);
  return true;
}

/**
 * Videos and photos get their addresses from different helpers, so the kind is settled before the
 * file is fetched.
 */
const shareMedia = (file: UploadedFile) =>
  shareFile(isVideo(file.url) ? getVideoUrl(file.url) : getPhotoUrl(file.url), file);

const shareDocument = (file: UploadedFile) => shareFile(getFileUrl(file.url), file);

function handOver(message: SharedMessage | undefined, link: string | undefined): Promise<boolean> | boolean {
  const content = contentOf(message);
  const file = content.files?.[0];
  // A link wins over whatever the message holds, so its type is never looked at then.
  if (link) return shareText(link);
  switch (traitsOf(message?.type)?.holds) {
    case 'text':
      return shareText(content.message || '');
    case 'media':
      // Without a file there is nothing to do, and that counts as success: no error is shown.
      return !file || shareMedia(file);
    case 'documents':
      return !file || shareDocument(file);
    case 'note': {
      // Missing parts are dropped before joining: title "Trip" without a message gives "Trip",
      // with no line break after it. A note's file is shared just when both are missing.
      const text = [content.title, content.message].filter(Boolean).join('\n');
      if (text || !file) return shareText(text);
      return getFileKind(file) === FileType.FILE ? shareDocument(file) : shareMedia(file);
    }
    case 'person': {
      // The contact is read as a Profile first, then as a Contact. If neither fits, the empty
      // object keeps the destructuring from throwing.
      const { name, phone } = tryDecode(Profile, content.contact)?.user ?? tryDecode(Contact, content.contact) ?? {};
      return shareText([name, formatPhone(phone)].filter(Boolean).join('\n'));
    }
    case 'data':
    case undefined:
      return true;
  }
}

/** Hands a link, a text or else a message's first file to another app. False if that failed, or a text wasn't taken. */
export async function shareToOtherApp(message: SharedMessage | undefined, link?: string): Promise<boolean> {
  try {
    // The await is needed: returning the bare promise would let its rejection pass by the catch
    // below.
    return await handOver(message, link);
  } catch {
    showError(i18n.t('error_share_message_error'));
    return false;
  }
}
