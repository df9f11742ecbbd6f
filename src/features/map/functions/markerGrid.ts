import type { MapMarker } from '@/features/mapView/constants/markers';

const COLUMNS = 3;

const keyOfGroup = (marker: MapMarker<'ALBUM' | 'BUSINESS_CARD'>) =>
  marker.markerType === 'ALBUM' ? marker.data.post_id : marker.data.business_card_id;

const likesOf = ({ data }: MapMarker) => ('total_likes' in data ? Number(data.total_likes ?? NaN) : NaN);

/** A copy: the records may be frozen in a store. */
const withTotal = <Marker extends MapMarker<'ALBUM' | 'BUSINESS_CARD'>>(marker: Marker, total: number): Marker => ({
  ...marker,
  data: { ...marker.data, total },
});

export interface MarkerLists {
  /** People and businesses. Each stands in a random column of a row of its own. */
  radomPosList: MapMarker[];
  /** Pictures and cards. Each post and each card is here once, with how many markers it stands for. */
  sortList: MapMarker[];
  otherList: MapMarker[];
}

/** Splits the markers under a tap into the lists of the panel's grid. A post shows its most liked picture. */
export function getMarkersByType(markers: readonly MapMarker[] | null | undefined): MarkerLists {
  const [radomPosList, ungrouped, otherList]: MapMarker[][] = [[], [], []];
  const groups = new Map<string, MapMarker<'ALBUM' | 'BUSINESS_CARD'>>();

  for (const marker of markers ?? []) {
    if (marker.markerType === 'USER_PROFILE' || marker.markerType === 'BUSINESS') radomPosList!.push(marker);
    else if (marker.markerType === 'ALBUM' || marker.markerType === 'BUSINESS_CARD') {
      const key = keyOfGroup(marker);
      if (!key) {
        ungrouped!.push(marker);
        continue;
      }
      const group = `${marker.markerType}-${key}`;
      const shown = groups.get(group);
      const isBetter = !shown || likesOf(shown) < likesOf(marker);
      groups.set(group, withTotal(isBetter ? marker : shown, (shown?.data.total ?? 0) + 1));
    } else otherList!.push(marker);
  }
  return { radomPosList: radomPosList!, sortList: [...ungrouped!, ...groups.values()], otherList: otherList! };
}

export const generateRandomPosList = (count: number, columns = COLUMNS) =>
  Array.from({ length: count }, () => Math.floor(Math.random() * columns));

/**
 * One list in grid order. Each row takes at most one item of `fixed`, in the column that `columnList` names; the cells
 * around it are filled with `sorted`, then with `other`.
 */
export function getArrangeMarkersIntoGrid<Item>(
  fixed: readonly Item[] = [],
  sorted: readonly Item[] = [],
  other: readonly Item[] = [],
  columnList: readonly number[] = [],
  columns = COLUMNS,
): Item[] {
  const rest = [...sorted, ...other];
  const rows = Math.max(fixed.length, Math.ceil((fixed.length + rest.length) / columns));
  const randomColumns = generateRandomPosList(rows, columns);
  let taken = 0;

  return Array.from({ length: rows }, (_, row) => {
    const hasFixed = row < fixed.length;
    const others = rest.slice(taken, taken + columns - (hasFixed ? 1 : 0));
    taken += others.length;
    return hasFixed ? others.toSpliced(columnList[row] ?? randomColumns[row]!, 0, fixed[row]!) : others;
  }).flat();
}
