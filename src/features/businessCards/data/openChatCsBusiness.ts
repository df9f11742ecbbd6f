import { getCorrectLanguage } from '@/core/i18n/languages';
import { isLoggedApp } from '@/core/storage/signInKeys';
import { openAppLink, openUrl } from '@/core/utils/actions/links';

/** Opens the chat in which a customer asks the owner of a business card; in a browser for a guest. */
export async function openChatCsBusiness(supportLink: string | null | undefined) {
  if (!supportLink) return;
  if (isLoggedApp()) await openAppLink(supportLink);
  else await openUrl(`${supportLink}${supportLink.includes('?') ? '&' : '?'}lang=${getCorrectLanguage()}`);
}
