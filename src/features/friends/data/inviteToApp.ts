import i18n from '@/core/i18n/i18n';
import { clipboard } from '@/core/platform/clipboard';
import { shareSheet } from '@/core/platform/shareSheet';
import { getMyReferCode, getUserName } from '@/core/storage/signInKeys';
import { showSuccess } from '@/core/utils/feedback';

/** Offers an invitation to other apps. A browser without a share sheet copies it instead. */
export async function inviteToApp(link?: string | null): Promise<void> {
  const code = i18n.t('title_invited_referral_code').format(getMyReferCode() ?? '');
  const message = i18n.t('title_invited_install_app').format(getUserName() ?? '', code);
  const url = link || undefined;
  try {
    if ((await shareSheet.shareText({ message, url })) !== 'unavailable') return;
    await clipboard.copy([message, url].filter(Boolean).join('\n'));
    showSuccess(i18n.t('msg_app_copy_to_clipboard'), undefined, true);
  } catch {
    console.warn('CheckShare: the invitation could not be handed over');
  }
}
