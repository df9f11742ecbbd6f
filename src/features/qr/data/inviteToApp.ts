/*
 * Formats the referral code into its own sentence first, then puts that sentence and the user's
 * name into the invitation that goes out with the link.
 */
import i18n from '@/core/i18n/i18n';
import { getMyReferCode, getUserName } from '@/core/storage/signInKeys';
import { shareLink } from '@/core/utils/actions/shareLink';

/** Offers an invitation to other apps. */
export async function inviteToApp(link?: string | null): Promise<void> {
  const code = i18n.t('title_invited_referral_code').format(getMyReferCode() ?? '');
  await shareLink(link, i18n.t('title_invited_install_app').format(getUserName() ?? '', code));
}
