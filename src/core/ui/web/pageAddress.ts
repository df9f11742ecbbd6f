import { getCorrectLanguage } from '@/core/i18n/languages';
import { isDocument } from '@/core/utils/files/kinds';
import { DOC_FILE_HOST } from '@/core/utils/files/mediaHosts';

/** A document URL with these characters must be escaped inside the viewer's URL. */
const MEANS_SOMETHING = /[?&#%+\s]/;

function withQuery(address: string, query: string) {
  const end = address.includes('#') ? address.indexOf('#') : address.length;
  const page = address.slice(0, end);
  return `${page}${page.includes('?') ? '&' : '?'}${query}${address.slice(end)}`;
}

/** Adds the user's language and a cache buster to the URL. Documents are opened through the online viewer. */
export function pageAddress(url: string, openedAt: number) {
  const query = `lang=${getCorrectLanguage()}&t=${openedAt}`;
  if (!isDocument(url)) return withQuery(url, query);
  return DOC_FILE_HOST + (MEANS_SOMETHING.test(url) ? `${encodeURIComponent(url)}&${query}` : `${url}?${query}`);
}
