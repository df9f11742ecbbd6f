import { useStore } from 'zustand';
import { formatDateDefaultServer } from '@/core/utils/dates';
import { vereriziStore } from '@/features/planner/data/vereriziStore';

/** Every cell asks at every selection, so the date is only formatted once. */
let known: { date?: Date | string; day?: string } = {};

function dayOf(date: Date | string) {
  if (known.date !== date) known = { date, day: formatDateDefaultServer(date) };
  return known.day;
}

/** Whether the planner has selected this day. Only the two cells that a selection concerns render again. */
export const useDayCellSelected = (date: string) =>
  useStore(vereriziStore, ({ dateSelected }) => dayOf(dateSelected) === date);
