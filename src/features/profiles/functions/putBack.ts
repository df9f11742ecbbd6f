/** The list with a removed item at its old place: after the items that stood before it. */
export function putBack<T>(items: readonly T[], item: T, before: readonly T[]): readonly T[] {
  if (items.includes(item)) return items;
  const earlier = new Set(before.slice(0, before.indexOf(item)));
  const place = items.findLastIndex(other => earlier.has(other)) + 1;
  return [...items.slice(0, place), item, ...items.slice(place)];
}
