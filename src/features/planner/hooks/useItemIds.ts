import { useSyncExternalStore } from 'react';
import { formatDateDefaultServer, type DateInput } from '@/core/utils/dates';
import { getEventListByDate, vereriziStorage } from '../data/dayLists';

function itemIdsOf(day: string) {
  const { tasks, events } = getEventListByDate(day);
  return [...new Set([...(tasks ?? []), ...(events ?? [])])];
}

/** For each of the days, the ids of its tasks and then of its events. A sync stores them late, so they are watched. */
export function useItemIds(dates: readonly DateInput[]): string[][] {
  const days = dates.map(date => formatDateDefaultServer(date) ?? '');

  function subscribe(onChange: () => void) {
    const stops = days.map(day => vereriziStorage.onChange(day, onChange));
    return () => stops.forEach(stop => stop());
  }

  // React compares snapshots by identity, so the snapshot is a text.
  return JSON.parse(useSyncExternalStore(subscribe, () => JSON.stringify(days.map(itemIdsOf)))) as string[][];
}
