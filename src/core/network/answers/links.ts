import { isWebAddress } from '@/core/platform/webView/address';
import { record, text, where, type Decoded } from '../shapes';

export const DynamicLinkAnswer = record({}, { dynamic_link: text });
export type DynamicLinkAnswer = Decoded<typeof DynamicLinkAnswer>;

const address = where(text, isWebAddress);

/** A new short link. */
export const ShortLinkAnswer = record({ url: address });

/** What was stored with a short link: the long one. */
export const OpenedLinkAnswer = record({ data: record({ url: address }) });
