import { entryOf } from '../kernel/reading';
import { englishPages, translatedPages } from './pageTexts';

const style = `body{font:16px/1.6 system-ui,sans-serif;margin:0 auto;max-width:40rem;padding:1.25rem;color:#222;background:#fff}
h1{font-size:1.35rem;line-height:1.3}@media(prefers-color-scheme:dark){body{color:#eee;background:#16161a}}`;

/** Where the app's code isn't the language's own. */
const locales: Record<string, string> = { cn: 'zh', jp: 'ja', eg: 'ar' };

/** A page that the app shows in its web view, by service and path. */
export function findPage(name: string, asked = 'en'): string | undefined {
  const translated = entryOf(translatedPages, asked);
  const text = entryOf(translated ?? englishPages, name);
  if (!text) return undefined;
  const language = translated ? (locales[asked] ?? asked) : 'en';
  const [title, ...paragraphs] = text;
  const body = paragraphs.map(paragraph => `<p>${paragraph}</p>`).join('');
  return `<!doctype html><html lang="${language}" dir="${language === 'ar' ? 'rtl' : 'ltr'}"><head><meta charset="utf-8">
<meta name="viewport" content="width=device-width"><title>${title}</title><style>${style}</style></head>
<body><h1>${title}</h1>${body}</body></html>`;
}
