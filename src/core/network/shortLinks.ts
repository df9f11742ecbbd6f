import { isOnHost } from '@/core/platform/webView/address';
import { OpenedLinkAnswer, ShortLinkAnswer } from './answers/links';
import { tryDecode, type Shape } from './shapes';

/**
 * Branch shortens links. Its library would also watch people, so the app sends the two requests itself, and not with our
 * own client, which would add the sign-in and the device.
 */
const SERVICE = 'https://api2.branch.io/v1/url';

/** Milliseconds. Whoever shares something waits for the short link, and the long one works too. */
const TIME_TO_MAKE = 3000;
const TIME_TO_READ = 10_000;

/** Accounts without a host of their own get one here. */
const SERVICE_HOST = /^https:\/\/[\w-]+\.(?:test-)?app\.link\//i;

async function ask<Answer>(shape: Shape<Answer>, address: string, time: number, request?: RequestInit) {
  const tooLate = new AbortController();
  const timer = setTimeout(() => tooLate.abort(), time);
  try {
    const response = await fetch(address, { ...request, credentials: 'omit', signal: tooLate.signal });
    const answer = tryDecode(shape, await response.json());
    if (!answer) console.warn('CheckShortLink: the service names no link. Its status is', response.status);
    return answer;
  } catch {
    return undefined;
  } finally {
    clearTimeout(timer);
  }
}

export const hasLinkService = () => !!process.env.EXPO_PUBLIC_SHORT_LINK_KEY;

/**
 * Only with a service. Resolves to nothing if it fails or is slow: use the long link then. With `needsFallback`, the short
 * link leads to the long one on a device without the app, not to the app store.
 */
export async function shortenLink(url: string, needsFallback: boolean): Promise<string | undefined> {
  const branch_key = process.env.EXPO_PUBLIC_SHORT_LINK_KEY;
  const data = { $canonical_identifier: 'identifier', url, ...(needsFallback && { $fallback_url: url }) };
  const answer = await ask(ShortLinkAnswer, SERVICE, TIME_TO_MAKE, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ branch_key, data }),
  });
  return answer?.url;
}

export function isShortLink(address: string): boolean {
  const host = process.env.EXPO_PUBLIC_DYNAMIC_LINK_HOST;
  if (!hasLinkService()) return false;
  return host ? isOnHost(address, host) : SERVICE_HOST.test(address);
}

/** The long link behind a short one. Any other address, and one that can't be looked up, stays as it is. */
export async function longLinkOf(address: string): Promise<string> {
  if (!isShortLink(address)) return address;
  // The service's pages add to the query who has pressed the link, and where.
  const [url = address] = address.split(/[?#]/, 1);
  const query = new URLSearchParams({ url, branch_key: process.env.EXPO_PUBLIC_SHORT_LINK_KEY ?? '' });
  return (await ask(OpenedLinkAnswer, `${SERVICE}?${query}`, TIME_TO_READ))?.data.url ?? address;
}
