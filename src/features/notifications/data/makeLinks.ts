import { socialApi } from '@/core/network/services/registry';
import type { TovikLinkRequest } from '@/core/network/services/social';
import { deepLinks } from '@/core/platform/deepLinks';
import { END_POINT } from '@/core/platform/endpoints';
import type { DynamicLinkType } from '../constants/dynamicLinkType';

/** The address under which app links live. */
const LINKS = process.env.EXPO_PUBLIC_APP_LINK_URL || END_POINT.API_URL;

interface LinkFields {
  type: DynamicLinkType;
  id?: string;
  /** Further fields go into the query. */
  [field: string]: string | undefined;
}

/** A link that opens a place in the app, short where that can be had. */
export async function generateLink({ type, id = '', ...fields }: LinkFields): Promise<string> {
  const given = Object.entries(fields).filter((field): field is [string, string] => field[1] !== undefined);
  const link = `${LINKS}/${type}/${id}?${new URLSearchParams(given)}`;
  return (await deepLinks.shorten(link).catch(() => undefined)) ?? link;
}

/** A link of the server's own, into the shop with the person signed in there. Empty when it can't be had. */
export async function generateTovikLink(request: TovikLinkRequest): Promise<string> {
  try {
    return (await socialApi.createTovikDynamicLink(request)).dynamic_link ?? '';
  } catch {
    return '';
  }
}
