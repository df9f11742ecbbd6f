import { getCorrectLanguage } from '@/core/i18n/languages';
import { DOC_FILE_HOST } from '@/core/network/endpoints';
import { isDocument } from '@/core/utils/files';

/** In the viewer's address these would end or change the document's, unless they are escaped. */
const MEANS_SOMETHING = /[?&#%+\s]/;

function withQuery(address: string, query: string) {
  const end = address.includes('#') ? address.indexOf('#') : address.length;
  const page = address.slice(0, end);
  return `${page}${page.includes('?') ? '&' : '?'}${query}${address.slice(end)}`;
}

/** The page in the person's language, and never an old copy of it. Documents are shown by a viewer. */
export function pageAddress(url: string, openedAt: number) {
  const query = `lang=${getCorrectLanguage()}&t=${openedAt}`;
  if (!isDocument(url)) return withQuery(url, query);
  return DOC_FILE_HOST + (MEANS_SOMETHING.test(url) ? `${encodeURIComponent(url)}&${query}` : `${url}?${query}`);
}
