import type { District, Province } from '@/core/utils/regionTree';

export interface DistrictChoice {
  province?: Province;
  districts: readonly District[];
}

export const hasAllDistricts = ({ province, districts }: DistrictChoice) =>
  !!province && districts.length === province.children.length;

interface Given {
  /** What was chosen before. Only the ids count: the rest may come from an older list. */
  province?: { id: number | string };
  district?: readonly { id: number }[];
}

/** What a stored area means in the tree, or undefined if the tree doesn't have it. */
export function findChoice(
  tree: readonly Province[],
  { province: given, district = [] }: Given,
): DistrictChoice | undefined {
  const province = tree.find(({ id }) => id === given?.id);
  const first = province?.children.find(({ id }) => id === district[0]?.id);
  if (!province || !first) return province && { province, districts: [] };
  return { province, districts: district.length === 1 ? [first] : (district as readonly District[]) };
}

/** Of one, or of several in their order. */
export function toggleDistrict(ticked: readonly District[], district: District, isSingle: boolean): District[] {
  const others = ticked.filter(({ id }) => id !== district.id);
  if (others.length < ticked.length) return others;
  return isSingle ? [district] : [...ticked, district].sort((one, other) => one.order - other.order);
}

export const toggleAll = (choice: DistrictChoice): readonly District[] =>
  hasAllDistricts(choice) ? [] : (choice.province?.children ?? []);
