import i18n from '@/core/i18n/i18n';
import { reasonOf } from '@/core/network/failure';
import { clipboard } from '@/core/platform/clipboard';
import { shareSheet } from '@/core/platform/shareSheet';
import { showSuccess } from '../feedback';

/** Offers a link to other apps, with a message if there is one. A browser without a share sheet copies it instead. */
export async function shareLink(url?: string | null, message = ''): Promise<void> {
  const text = [message, url].filter(Boolean).join('\n');
  if (!text) return;
  try {
    if ((await shareSheet.shareText({ message, url: url || undefined })) !== 'unavailable') return;
    await clipboard.copy(text);
    showSuccess(i18n.t('msg_app_copy_to_clipboard'), undefined, true);
  } catch (error) {
    console.warn('CheckShare: the link could not be handed over', reasonOf(error));
  }
}
