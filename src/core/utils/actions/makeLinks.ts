import { socialApi } from '@/core/network/services/registry';
import type { TovikLinkRequest } from '@/core/network/services/social';
import { hasLinkService, shortenLink } from '@/core/network/shortLinks';
import { END_POINT } from '@/core/platform/endpoints';
import { DynamicLinkType } from '../appLinks/dynamicLinkType';
import { holdLoading } from '../feedback';

/** The address under which app links live. It has no path of its own: a link's type must be the first segment. */
const FALLBACK_URL = `${(process.env.EXPO_PUBLIC_APP_LINK_URL || END_POINT.API_URL).replace(/\/+$/, '')}/`;

export const isOwnLink = (address: string) => address.startsWith(FALLBACK_URL);

type Fields = Record<string, string | number | boolean | null | undefined>;

/** Fields besides `type` and `id` go into the query. */
type LinkFields = Fields & { type: DynamicLinkType; id?: string };

function queryOf(fields: Fields) {
  const given = Object.entries(fields).filter(([, value]) => value !== undefined && value !== null);
  return new URLSearchParams(given.map(([key, value]): [string, string] => [key, String(value)])).toString();
}

/** What people share that names nobody. */
const SHORTENED = new Set<DynamicLinkType>([DynamicLinkType.BUSINESS, DynamicLinkType.CHAT, DynamicLinkType.VOUCHER]);

/**
 * The link service stores what it shortens, so it gets no link that tells of a person or lets anybody in: none with
 * fields, such as a token, and none to a chat whose id is made of a person's. Those are joined by "&" or "_".
 */
const mayShorten = ({ type, id = '', ...fields }: LinkFields) =>
  hasLinkService() && SHORTENED.has(type) && !/[&_]/.test(id) && !queryOf(fields);

/**
 * A link that opens a place in the app. If a link service is set up it is a short one, made under the loading overlay.
 * With `needFallback` it leads to the web page, not to the app store, on a device without the app.
 */
export async function generateLink(target: LinkFields, needFallback = false): Promise<string> {
  const { type, id = '', ...fields } = target;
  const link = `${FALLBACK_URL}${type}/${id}?${queryOf(fields)}`;
  if (!mayShorten(target)) return link;
  const hide = holdLoading();
  const shortLink = await shortenLink(link, needFallback);
  hide();
  return shortLink ?? link;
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
