/** The business's categories that are among the wanted ones; all of them if none is. */
export function getCorrectDefaultArea(areas: readonly string[], wanted?: readonly string[]) {
  const common = areas.filter(area => wanted?.includes(area));
  return common.length > 0 ? common : areas;
}
