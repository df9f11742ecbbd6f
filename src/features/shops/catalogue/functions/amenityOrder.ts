import { getMilliseconds } from '@/core/utils/dates';

interface Amenity {
  id: unknown;
  count?: number | null;
  updated_at?: string | null;
  /** Set on the device when it is picked. */
  selected_at?: string | Date | null;
}

/** The picked amenities first, the latest pick leading. Then those that are used most. */
export function sortUtility<T extends Amenity>(amenities: readonly T[], picked: readonly Amenity[] = []): T[] {
  const picks = new Map(picked.map(amenity => [amenity.id, amenity]));
  const pickedAt = (amenity: T) => {
    const pick = picks.get(amenity.id);
    return pick && getMilliseconds(pick.selected_at ?? amenity.updated_at);
  };
  return [...amenities].sort((a, b) => {
    const [first, second] = [pickedAt(a), pickedAt(b)];
    if (first !== undefined && second !== undefined) return second - first;
    if (first !== undefined) return -1;
    if (second !== undefined) return 1;
    return (b.count ?? 0) - (a.count ?? 0) || getMilliseconds(b.updated_at) - getMilliseconds(a.updated_at);
  });
}
