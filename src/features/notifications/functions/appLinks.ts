import { DynamicLinkType } from '../constants/dynamicLinkType';

/** The fields of a link's query. A text that holds a broken percent escape makes this fail. */
export function getParamsAsObject(link?: string | null): Record<string, string | undefined> {
  const query = link?.split('?')[1];
  const pairs = (query ?? '').split('&').filter(Boolean);
  return Object.fromEntries(pairs.map(pair => pair.split('=').map(decodeURIComponent) as [string, string | undefined]));
}

export interface PathData {
  /** Empty for an address that is no app link. */
  type: DynamicLinkType | '';
  /** The query's fields; `data` is what the path names after the type, mostly an id. */
  data: Record<string, string | undefined> & { data: string };
}

/** Reads an app link. Whose address it is doesn't matter; a text that is no address makes this fail. */
export function extractPathData(
  link: string,
  types: readonly DynamicLinkType[] = Object.values(DynamicLinkType),
): PathData {
  const [first, ...rest] = new URL(link).pathname.split('/').filter(Boolean);
  const type = types.find(known => known === first);
  return { type: type ?? '', data: { ...getParamsAsObject(link), data: type ? rest.join('/') : '' } };
}
