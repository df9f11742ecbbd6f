export type ChipType = number | string;

/**
 * The selection after a tap on a chip, where several can be chosen. The `all` chip, if there is one, stands for every other:
 * it is chosen alone.
 */
export function toggleChip<Type extends ChipType>(
  selected: readonly Type[],
  tapped: Type,
  count: number,
  all?: Type,
): Type[] {
  if (tapped === all) return selected.includes(tapped) ? [] : [tapped];
  const rest = selected.filter(type => type !== tapped && type !== all);
  if (selected.includes(tapped)) return rest;
  const more = [...rest, tapped];
  return all !== undefined && more.length === count - 1 ? [all] : more;
}
