import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef } from 'react';
import { isSameDay, type DateInput } from '@/core/utils/dates';
import { useToday } from '@/core/utils/hooks/useClock';

/** Whoever has left a screen of the planner on today finds it on today again. */
export function useNewDay(shownDay: () => DateInput, goToToday: () => void) {
  const isFocused = useIsFocused();
  const today = useToday();
  const lastToday = useRef(today);

  const followToday = useEffectEvent(() => {
    if (!isFocused || lastToday.current === today) return;
    const wasOnToday = isSameDay(shownDay(), lastToday.current);
    lastToday.current = today;
    if (wasOnToday) goToToday();
  });
  useEffect(() => followToday(), [isFocused, today]);
}
