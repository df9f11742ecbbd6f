import { DynamicLinkType } from './dynamicLinkType';

/** The fields of a link's query. A text that holds a broken percent escape makes this fail. */
export function getParamsAsObject(link?: string | null): Record<string, string | undefined> {
  const query = link?.includes('?') ? link.slice(link.indexOf('?') + 1) : '';
  // Without a prototype, so that a field named "__proto__" or "constructor" is a field like any other.
  const fields: Record<string, string | undefined> = Object.create(null);
  for (const pair of query.split('&').filter(Boolean)) {
    const [key = '', value] = pair.split('=', 2).map(decodeURIComponent);
    fields[key] = value;
  }
  return fields;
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
  return { type: type ?? '', data: Object.assign(getParamsAsObject(link), { data: type ? rest.join('/') : '' }) };
}
