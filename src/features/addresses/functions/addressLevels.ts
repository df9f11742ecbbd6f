import { SelectAddressData } from '@/core/utils/regions';
import {
  getPosTabOpen,
  getSelectAddressModelsById,
  SelectAddressTab,
  withoutChildren,
  type AddressSelection,
  type RegionNode,
} from './selectAddress';

const NONE: readonly RegionNode[] = [];

/** What can be chosen at a level, given what is chosen above it. */
export function nodesOfLevel(level: SelectAddressTab, { province, district }: AddressSelection): readonly RegionNode[] {
  if (level === SelectAddressTab.PROVINCE) return SelectAddressData;
  const provinceNode = getSelectAddressModelsById<RegionNode>(SelectAddressData, province?.id);
  const districts = provinceNode?.children ?? NONE;
  if (level === SelectAddressTab.DISTRICT) return districts;
  return getSelectAddressModelsById(districts, district?.id)?.children ?? NONE;
}

/** Never a level with nothing to choose. */
export function levelToOpen(selection: AddressSelection, wanted: SelectAddressTab): SelectAddressTab {
  let level = getPosTabOpen(selection, wanted);
  while (nodesOfLevel(level, selection).length === 0) level = (level - 1) as SelectAddressTab;
  return level;
}

const levels = ['province', 'district', 'ward'] as const;

/** The selection after a press, and the level that follows. Without one, the selection is finished. */
export function choose(node: RegionNode, level: SelectAddressTab, selection: AddressSelection) {
  const next: AddressSelection = { ...selection, [levels[level]]: withoutChildren(node) };
  if (node.children?.length) return { selection: next, level: (level + 1) as SelectAddressTab };
  // What was chosen below belonged to another node.
  const kept = Object.entries(next).filter(([name]) => levels.indexOf(name as (typeof levels)[number]) <= level);
  return { selection: Object.fromEntries(kept) as AddressSelection };
}
