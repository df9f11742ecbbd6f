/*
 * Subscribes to the priority levels in the planner store, so the returned `getEventPriority`
 * describes a letter by the levels of the current render.
 */
import { useStore } from 'zustand';
import type { Translate } from '@/core/i18n/i18n';
import { selectEventPriorities, vereriziStore } from '../data/vereriziStore';
import { describePriority } from '../functions/priorities';

export function useEventPriorityData() {
  const levels = useStore(vereriziStore, selectEventPriorities);
  return { getEventPriority: (letter: string | null | undefined, t: Translate) => describePriority(letter, levels, t) };
}
