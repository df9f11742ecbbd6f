import { isWebAddress } from './address';
import type { WebViewSource } from './types';

/** Links of a text open in a tab of their own. */
const LINKS_OUTSIDE = '<base target="_blank">';

const TEXT_RIGHTS = 'allow-popups allow-popups-to-escape-sandbox';
const PAGE_RIGHTS = `${TEXT_RIGHTS} allow-forms allow-scripts`;

interface FrameContent {
  src?: string;
  srcDoc?: string;
  /** What it may do. */
  sandbox: string;
}

/**
 * What a browser's frame shows, and what that may do. A page from the app's own host, an attachment of a stranger for
 * example, must not count as part of the app: it could read all that is stored there.
 */
export function frameContent(source: WebViewSource, appOrigin: string): FrameContent {
  if ('html' in source) return { srcDoc: LINKS_OUTSIDE + source.html, sandbox: TEXT_RIGHTS };
  if (!isWebAddress(source.uri)) return { srcDoc: '', sandbox: TEXT_RIGHTS };
  const isOwn = !URL.canParse(source.uri) || new URL(source.uri).origin === appOrigin;
  return { src: source.uri, sandbox: isOwn ? PAGE_RIGHTS : `${PAGE_RIGHTS} allow-same-origin` };
}
