import i18n from '@/core/i18n/i18n';
import { links } from '@/core/platform/links';
import { showError } from '../feedback';

/** Opens the device's text messages with a message to the number, which the person sends. */
export async function writeTextMessage(phone: string | null | undefined, body = ''): Promise<void> {
  // Numbers also come from other people, and anything else in one would change the link.
  const number = (phone ?? '').replace(/[^\d+]/g, '');
  if (!number) return showError(i18n.t('error_user_not_display_phone'));
  const isOpen = await links.open(`sms:${number}${body && `?body=${encodeURIComponent(body)}`}`);
  if (!isOpen) showError(i18n.t('error_app_link_open').format(number));
}
