import i18n from '@/core/i18n/i18n';
import { isKoreaLanguage } from '@/core/storage/settings';
import { SelectAddressData } from '@/core/utils/regions';
import { arrayToString, includeText, removeStringAllKey } from '@/core/utils/text';

/** A province, a district or a ward. */
export interface RegionNode {
  id: number;
  order: number;
  en: string;
  ko: string;
  vi?: string;
  children?: readonly RegionNode[];
  latitude?: number | null;
  longitude?: number | null;
}

/** What is chosen, without the lists below it. */
export interface AddressSelection {
  province?: RegionNode;
  district?: RegionNode;
  ward?: RegionNode;
}

/** A later level lies deeper in the tree. */
export const SelectAddressTab = { PROVINCE: 0, DISTRICT: 1, WARD: 2 } as const;
export type SelectAddressTab = (typeof SelectAddressTab)[keyof typeof SelectAddressTab];

/** Korea. */
export const DEFAULT_COUNTRY_ID = 1;

// --- Names ---

/** A node with a single child is called by the child's name. */
export function getSelectAddressDisplay(node: RegionNode | undefined): string | undefined {
  const named = node?.children?.length === 1 ? node.children[0] : node;
  return isKoreaLanguage() ? named?.ko : named?.en;
}

export const makeSelectAddressTabs = () => [
  { type: SelectAddressTab.PROVINCE, name: i18n.t('title_address_province') },
  { type: SelectAddressTab.DISTRICT, name: i18n.t('title_address_district') },
  { type: SelectAddressTab.WARD, name: i18n.t('title_address_ward') },
];

/** The level at which a selector opens: none can be chosen before the one above it. */
export function getPosTabOpen(selection: AddressSelection, wanted: SelectAddressTab): SelectAddressTab {
  if (!selection.province) return SelectAddressTab.PROVINCE;
  return wanted === SelectAddressTab.WARD && !selection.district ? SelectAddressTab.DISTRICT : wanted;
}

// --- Looking up ---

export const getSelectAddressModelsById = <Node extends RegionNode>(nodes: readonly Node[] | undefined, id: unknown) =>
  nodes?.find(node => node.id === id);

export const getSelectAddressModelsParent = (_parent: unknown, nodes?: readonly RegionNode[]) =>
  nodes?.length ? nodes : [];

export function withoutChildren<Node extends RegionNode>(node: Node): Omit<Node, 'children'> {
  const { children: _, ...raw } = node;
  return raw;
}

/** A copy without `children`, so that a chosen province doesn't carry its districts along. */
export const getSelectAddressRaw = (node: RegionNode | undefined): RegionNode | never[] =>
  node ? withoutChildren(node) : [];

interface AddressIds {
  province?: unknown;
  district?: unknown;
  ward?: unknown;
}

/** In Korea. A level isn't looked up when the one above it wasn't found. Stored ids may be texts. */
export function getSelectAddress(ids: AddressIds | null | undefined): AddressSelection | undefined {
  if (!ids) return undefined;
  const province = getSelectAddressModelsById<RegionNode>(SelectAddressData, Number(ids.province));
  const district = getSelectAddressModelsById(province?.children, Number(ids.district));
  const ward = getSelectAddressModelsById(district?.children, Number(ids.ward));
  const found = Object.entries({ province, district, ward });
  return Object.fromEntries(found.flatMap(([level, node]) => (node ? [[level, withoutChildren(node)]] : [])));
}

/** The nodes whose name contains the text. */
export const getResultAddressSearch = <Node extends RegionNode>(nodes: readonly Node[], search?: string): Node[] =>
  nodes.filter(node => !search || includeText(getSelectAddressDisplay(node), search));

// --- Names as geocoders write them ---

/**
 * What names are compared without. Applied one after the other: an earlier entry can take away a part of a later one, so
 * another order would give other names.
 */
const ADDRESS_REMOVE_KEYS = [
  'Province', 'District', '-gu', '-ro', '-gil', '-dong', '-do', '-daero', '-si', '-gun', '[(]i[)]', '[(]il[)]', '[(]sa[)]',
  '동', '길', '로', '군', '시', '도',
]; // prettier-ignore

export const standardized = (name?: string) => removeStringAllKey(name ?? '', ADDRESS_REMOVE_KEYS).trim();

/** The number of characters to insert, delete or replace to turn one text into the other. */
export function editDistance(from: string, to: string): number {
  const costs = Array.from({ length: to.length + 1 }, (_, i) => i);
  for (let i = 1; i <= from.length; i++) {
    let diagonal = costs[0]!;
    costs[0] = i;
    for (let j = 1; j <= to.length; j++) {
      const above = costs[j]!;
      costs[j] = from[i - 1] === to[j - 1] ? diagonal : 1 + Math.min(diagonal, above, costs[j - 1]!);
      diagonal = above;
    }
  }
  return costs[to.length]!;
}

/** From 0, nothing in common, to 1. */
export function similarity(a: string, b: string): number {
  const length = Math.max(a.length, b.length);
  return length === 0 ? 1 : (length - editDistance(a.toLowerCase(), b.toLowerCase())) / length;
}

/** The node whose name is the most like this one. Equal names win, then the first of the best. */
export function getSelectAddressModelByInput<Node extends RegionNode>(
  name: string | undefined,
  nodes: readonly Node[] | undefined,
): Node | undefined {
  if (!name || !nodes) return undefined;
  const key = standardized(name);
  let best = { score: 0, node: undefined as Node | undefined };
  for (const node of nodes) {
    const candidate = standardized(getSelectAddressDisplay(node));
    if (candidate === key) return node;
    const score = similarity(key, candidate);
    if (score > best.score) best = { score, node };
  }
  return best.node;
}

export interface GeoAddress {
  /** A name or the country's id. */
  country?: string | number;
  province?: string;
  district?: string;
  ward?: string;
  displayName?: string;
}

export const needHandleConvert = (names: GeoAddress | undefined) =>
  Boolean(names) && (!names?.country || ['South Korea', '대한민국', DEFAULT_COUNTRY_ID].includes(names.country));

/** Finds the regions that a geocoder has named. A level without a match holds an empty list. */
export function convertGeoApiToAddressSelected(names: GeoAddress | undefined, isProvinceOnly = false) {
  if (!names || !needHandleConvert(names)) return undefined;
  const province = getSelectAddressModelByInput<RegionNode>(names.province, SelectAddressData);
  if (isProvinceOnly) return { province };
  const district = getSelectAddressModelByInput(names.district, province?.children);
  const ward = getSelectAddressModelByInput(names.ward, district?.children);
  return {
    province: getSelectAddressRaw(province),
    district: getSelectAddressRaw(district),
    ward: getSelectAddressRaw(ward),
  };
}

export function getGeoAddressDisplay(names: GeoAddress | undefined): string {
  if (!names) return '';
  return names.displayName ?? arrayToString([names.ward, names.district, names.province].filter(Boolean));
}
