/*
 * Picks the tiles for a cluster's panel: one list is sorted, highest value first, and goes with
 * the others to the grid arranger, whose result is cut short unless all of it is wanted.
 */
import { utcToTimestamp } from '@/core/storage/database/rows';
import type { MarkerRecords } from '@/features/mapView/constants/markers';
import { MapPostSortType } from '../constants/posts';
import { getArrangeMarkersIntoGrid } from './markerGrid';

type MarkerRecord = MarkerRecords[keyof MarkerRecords];

interface Selection {
  radomPosList: readonly MarkerRecord[];
  sortList: readonly MarkerRecord[];
  otherList: readonly MarkerRecord[];
  posList: readonly number[];
}

const FIRST_COUNT = 6;

function valueOf(record: MarkerRecord, sort: MapPostSortType): number {
  const { total_likes, created_at } = record as MarkerRecords['ALBUM'];
  // A missing count or a date that yields NaN becomes 0, so the subtraction in the sort always has
  // numbers to work with.
  return (sort === MapPostSortType.LIKE ? total_likes : utcToTimestamp(created_at ?? '')) || 0;
}

/** The tiles of a cluster's panel: two rows at first, then all. */
export function clusterTiles(
  { radomPosList, sortList, otherList, posList }: Selection,
  sort: MapPostSortType,
  isWhole: boolean,
) {
  // prettier-ignore
  const sorted = [...sortList].sort((a, b) => valueOf(b, sort) - valueOf(a, sort));
  const all = getArrangeMarkersIntoGrid(radomPosList, sorted, otherList, posList);
  const tiles = isWhole ? all : all.slice(0, FIRST_COUNT);
  // With ten tiles and `isWhole` false, `total` is 10, six are shown and `remaining` is 4.
  return { total: all.length, tiles, remaining: all.length - tiles.length };
}
