import i18n from '@/core/i18n/i18n';
import { clipboard } from '@/core/platform/clipboard';
import { shareSheet } from '@/core/platform/shareSheet';
import { showSuccess } from '@/core/utils/feedback';
import { DynamicLinkType } from '@/features/notifications/constants/dynamicLinkType';
import { generateLink } from '@/features/notifications/data/makeLinks';

/** Offers a link to the voucher to other apps. A browser without a share sheet copies it instead. */
export async function onShareVoucher(id: string): Promise<void> {
  try {
    const url = await generateLink({ type: DynamicLinkType.VOUCHER, id });
    if ((await shareSheet.shareText({ message: '', url })) !== 'unavailable' || !url) return;
    await clipboard.copy(url);
    showSuccess(i18n.t('msg_app_copy_to_clipboard'), undefined, true);
  } catch {
    console.warn('CheckShare: the voucher could not be shared');
  }
}
