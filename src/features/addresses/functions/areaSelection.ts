import type { District, Province } from '@/core/utils/regionTree';
import { withoutChildren } from './selectAddress';

/** A chosen province. Without `children`, or with none in it, all of it is chosen. */
export interface ChosenProvince extends Omit<Province, 'children'> {
  children?: readonly District[];
}

/** Undefined: nothing is chosen. An empty list: the whole country. These two are opposites. */
export type AreaSelection = readonly ChosenProvince[] | undefined;

export const WHOLE_COUNTRY: AreaSelection = [];

const byOrder = (a: { order: number }, b: { order: number }) => a.order - b.order;

export const isWholeCountry = (selection: AreaSelection) => selection?.length === 0;
export const isWholeProvince = (chosen: ChosenProvince | undefined) => chosen !== undefined && !chosen.children?.length;

export const selectWhole = (province: Province): AreaSelection => [withoutChildren(province)];

/** All provinces are the country, and none is nothing. */
function settle(chosen: readonly ChosenProvince[], tree: readonly Province[]): AreaSelection {
  if (chosen.length === 0) return undefined;
  return chosen.length === tree.length ? WHOLE_COUNTRY : [...chosen].sort(byOrder);
}

/** Adds a whole province, in place of what was chosen of it. */
export function putProvince(selection: AreaSelection, province: Province, tree: readonly Province[]): AreaSelection {
  const others = (selection ?? []).filter(({ id }) => id !== province.id);
  return settle([...others, withoutChildren(province)], tree);
}

export function toggleProvince(selection: AreaSelection, province: Province, tree: readonly Province[]): AreaSelection {
  if (!selection) return selectWhole(province);
  const isOther = ({ id }: { id: number }) => id !== province.id;
  if (isWholeCountry(selection)) return tree.filter(isOther).map(withoutChildren);
  const others = selection.filter(isOther);
  return settle(others.length < selection.length ? others : [...selection, withoutChildren(province)], tree);
}

/** Districts are chosen within one province, so what was chosen of others goes. */
export function toggleDistrict(selection: AreaSelection, province: Province, district: District): AreaSelection {
  const chosen = selection?.find(({ id }) => id === province.id);
  const withDistricts = (children: readonly District[]): AreaSelection => [{ ...province, children }];
  const allButThis = () => province.children.filter(({ id }) => id !== district.id);

  if (!chosen) return withDistricts(isWholeCountry(selection) ? allButThis() : [district]);
  const known = chosen.children ?? [];
  const others = known.filter(({ id }) => id !== district.id);
  if (known.length > 0 && others.length === 0) return undefined;
  const next = known.length === 0 ? allButThis() : others.length < known.length ? others : [...known, district];
  return next.length === province.children.length || next.length === 0
    ? withDistricts([])
    : withDistricts([...next].sort(byOrder));
}

export const toggleCountry = (selection: AreaSelection): AreaSelection =>
  isWholeCountry(selection) ? undefined : WHOLE_COUNTRY;

export function toggleWholeProvince(selection: AreaSelection, province: Province): AreaSelection {
  const isWhole = isWholeCountry(selection) || isWholeProvince(selection?.find(({ id }) => id === province.id));
  return isWhole ? undefined : selectWhole(province);
}

/** What has a tick: the row above the list, and rows by id. A set, because a state of Australia has thousands. */
export function ticksOf(selection: AreaSelection, focused: Province | undefined) {
  const nodes = focused ? selection?.find(({ id }) => id === focused.id) : undefined;
  const isAll = isWholeCountry(selection) || isWholeProvince(nodes);
  const chosen = new Set((focused ? nodes?.children : selection)?.map(({ id }) => id));
  return { isAll, isTicked: (id: number) => isAll || chosen.has(id) };
}
