import { isWebAddress } from '@/core/platform/webView/address';
import { extractPathData } from '@/core/utils/appLinks/pathData';
import { converted, record, text, where, type Decoded } from '../shapes';

/** Only links to the address that the build names for them open the app, so the server's own lead there, too. */
function toLinkAddress(link: unknown): unknown {
  const address = process.env.EXPO_PUBLIC_APP_LINK_URL;
  if (!address || typeof link !== 'string') return link;
  try {
    const { origin } = new URL(link);
    return extractPathData(link).type ? address.replace(/\/+$/, '') + link.slice(origin.length) : link;
  } catch {
    return link;
  }
}

/** A link of the server's that people share. */
export const sharedLink = converted<string>(toLinkAddress, link => typeof link === 'string');

export const DynamicLinkAnswer = record({}, { dynamic_link: text });
export type DynamicLinkAnswer = Decoded<typeof DynamicLinkAnswer>;

const address = where(text, isWebAddress);

/** A new short link. */
export const ShortLinkAnswer = record({ url: address });

/** What was stored with a short link: the long one. */
export const OpenedLinkAnswer = record({ data: record({ url: address }) });
