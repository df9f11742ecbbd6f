/**
 * The point packs as products of the phone's purchase store, by their price in US dollars. The operator creates
 * consumable products with these ids there.
 */
export const EListProductIds = {
  5: 'vemochat.points.5',
  10: 'vemochat.points.10',
  20: 'vemochat.points.20',
  30: 'vemochat.points.30',
  50: 'vemochat.points.50',
  100: 'vemochat.points.100',
} as const;

export const ListProductIds: readonly string[] = Object.values(EListProductIds);
