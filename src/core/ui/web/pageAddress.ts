import { getCorrectLanguage } from '@/core/i18n/languages';
import { DOC_FILE_HOST } from '@/core/network/endpoints';
import { isDocument } from '@/core/utils/files';
import { wait } from '@/core/utils/timing';

const ATTEMPTS = 10;
const NO_CONTENT = 204;

/** The page in the person's language, and never an old copy of it. Documents are shown by a viewer. */
export function pageAddress(url: string, openedAt: number) {
  const separator = url.includes('?') ? '&' : '?';
  return `${isDocument(url) ? DOC_FILE_HOST : ''}${url}${separator}lang=${getCorrectLanguage()}&t=${openedAt}`;
}

/** The viewer answers without content until it has read the document. False when it never gets there. */
export async function waitForDocument(address: string) {
  for (let attempt = 0; attempt < ATTEMPTS; attempt += 1) {
    // From another host, a browser lets the app see only that an answer came.
    const { status, type } = await fetch(address, { mode: 'no-cors' });
    if (status === 200 || type === 'opaque') return true;
    await wait(1000);
    if (status !== NO_CONTENT) return false;
  }
  return false;
}
