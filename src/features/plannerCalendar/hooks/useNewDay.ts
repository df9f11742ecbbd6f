import { useIsFocused } from '@react-navigation/native';
import { useRef } from 'react';
import { isSameDay, type DateInput } from '@/core/utils/dates';
import { useToday } from '@/core/utils/hooks/useClock';
import { useWatchedEffect } from '@/core/utils/hooks/useWatchedEffect';

/** Whoever has left a screen of the planner on today finds it on today again. */
export function useNewDay(shownDay: () => DateInput, goToToday: () => void) {
  const isFocused = useIsFocused();
  const today = useToday();
  const lastToday = useRef(today);

  useWatchedEffect(() => {
    if (!isFocused || lastToday.current === today) return;
    const wasOnToday = isSameDay(shownDay(), lastToday.current);
    lastToday.current = today;
    if (wasOnToday) goToToday();
  }, [isFocused, today]);
}
