import { LinkifyIt } from 'linkify-it';
import type { LinkPreview } from '@/core/network/answers/messages';

/** Web addresses only, with or without a scheme: a mail address has no page to preview. */
const finder = new LinkifyIt({ fuzzyLink: true }).add('mailto:', null).add('//', null);

/** Previews that came with messages, by address. */
const cache = new Map<string, LinkPreview>();

export const getLinkCached = (address: string | undefined) => (address ? cache.get(address) : undefined);

export function setLinkCached(address: string, preview: LinkPreview) {
  cache.set(address, preview);
}

/** The addresses come from people's messages. */
export const forgetLinks = () => cache.clear();

/** The links in a text, in order, each as the URL that a tap would open. */
export const extractLinks = (text: string | null | undefined): string[] =>
  (text ? finder.match(text) : null)?.map(link => link.url) ?? [];

/** The cached preview of the text's first link. Without one, just the URL: the server fills in the rest. */
export async function fetchLinksData(text: string | null | undefined): Promise<Partial<LinkPreview>> {
  const [url] = extractLinks(text);
  return getLinkCached(url) ?? { url };
}

export const useLinkPreview = () => ({ extractLinks, fetchLinksData });
