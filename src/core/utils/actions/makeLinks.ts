import { socialApi } from '@/core/network/services/registry';
import type { TovikLinkRequest } from '@/core/network/services/social';
import { deepLinks } from '@/core/platform/deepLinks';
import { END_POINT } from '@/core/platform/endpoints';
import type { DynamicLinkType } from '../appLinks/dynamicLinkType';

/** The address under which app links live. It has no path of its own: a link's type must be the first segment. */
const FALLBACK_URL = `${(process.env.EXPO_PUBLIC_APP_LINK_URL || END_POINT.API_URL).replace(/\/+$/, '')}/`;

type Fields = Record<string, string | number | boolean | null | undefined>;

/** Fields besides `type` and `id` go into the query. */
type LinkFields = Fields & { type: DynamicLinkType; id?: string };

function queryOf(fields: Fields) {
  const given = Object.entries(fields).filter(([, value]) => value !== undefined && value !== null);
  return new URLSearchParams(given.map(([key, value]): [string, string] => [key, String(value)])).toString();
}

/**
 * A link that opens a place in the app: a short one if a link service is set up, and empty if that fails. With
 * `needFallback` it leads to the web page, not to the app store, on a device without the app.
 */
export async function generateLink({ type, id = '', ...fields }: LinkFields, needFallback = false): Promise<string> {
  try {
    const link = `${FALLBACK_URL}${type}/${id}?${queryOf(fields)}`;
    return (await deepLinks.shorten(link, { fallbackUrl: needFallback ? link : undefined })) ?? link;
  } catch {
    return '';
  }
}

/** A link with all its fields in the query, made without the link service. */
export const generateMyLink = (fields: Fields, isInApp = false): string =>
  `${FALLBACK_URL}?${queryOf({ ...fields, goToStore: !isInApp })}`;

/** A link of the server's own, into the shop with the person signed in there. Empty when it can't be had. */
export async function generateTovikLink(request: TovikLinkRequest): Promise<string> {
  try {
    return (await socialApi.createTovikDynamicLink(request)).dynamic_link ?? '';
  } catch {
    return '';
  }
}
