/*
 * Builds small self-contained HTML pages from the stored texts. findPage chooses the language's
 * table, then the path in it, and hands the wrapped paragraphs to pageOf, which adds the head, the
 * style and the writing direction. An unknown path gives undefined.
 */
import { isoLanguage } from '@/core/i18n/languageRows';
import { entryOf } from '../kernel/reading';
import { englishPages, translatedPages } from './pageTexts';

const style = `body{font:16px/1.6 system-ui,sans-serif;margin:0 auto;max-width:40rem;padding:1.25rem;color:#222;background:#fff}
h1{font-size:1.35rem;line-height:1.3}@media(prefers-color-scheme:dark){body{color:#eee;background:#16161a}}`;

export const localeOf = (language: string) => (language === 'tw' ? 'zh-TW' : isoLanguage(language));

/** A whole page; `title` and `body` are HTML. */
export const pageOf = (locale: string, title: string, body: string, more = '') =>
  `<!doctype html><html lang="${locale}" dir="${locale === 'ar' ? 'rtl' : 'ltr'}"><head><meta charset="utf-8">
<meta name="viewport" content="width=device-width"><title>${title}</title><style>${style}${more}</style></head>
<body><h1>${title}</h1>${body}</body></html>`;

/** A page that the app shows in its web view, by service and path. */
export function findPage(name: string, asked = 'en'): string | undefined {
  const translated = entryOf(translatedPages, asked);
  const text = entryOf(translated ?? englishPages, name);
  if (!text) return undefined;
  const [title, ...paragraphs] = text;
  const body = paragraphs.map(paragraph => `<p>${paragraph}</p>`).join('');
  // After a fallback the page is marked 'en' and not with the language asked for, so that lang and
  // dir fit the text.
  return pageOf(translated ? localeOf(asked) : 'en', title, body);
}
