import { isWebAddress } from './address';
import type { WebViewSource } from './types';

/** Makes links in an HTML string open in a new tab. */
const LINKS_OUTSIDE = '<base target="_blank">';

const TEXT_RIGHTS = 'allow-popups allow-popups-to-escape-sandbox';
const PAGE_RIGHTS = `${TEXT_RIGHTS} allow-forms allow-scripts`;

interface FrameContent {
  src?: string;
  srcDoc?: string;
  /** The iframe's `sandbox` attribute. */
  sandbox: string;
}

/**
 * The iframe's source and sandbox. A page on the app's own host, such as somebody's attachment, must not run in the
 * app's origin, where it could read all stored data.
 */
export function frameContent(source: WebViewSource, appOrigin: string): FrameContent {
  if ('html' in source) return { srcDoc: LINKS_OUTSIDE + source.html, sandbox: TEXT_RIGHTS };
  if (!isWebAddress(source.uri)) return { srcDoc: '', sandbox: TEXT_RIGHTS };
  const isOwn = !URL.canParse(source.uri) || new URL(source.uri).origin === appOrigin;
  return { src: source.uri, sandbox: isOwn ? PAGE_RIGHTS : `${PAGE_RIGHTS} allow-same-origin` };
}
