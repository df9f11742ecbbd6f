import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useAuth } from '@/core/store/useAuth';
import { useIsInFront } from '@/core/ui/useIsInFront';
import { getNowClean, type DateInput } from '@/core/utils/dates';
import type { NoPayload } from '@/core/utils/emitter';
import { useEmitter } from '@/core/utils/hooks/useEmitter';
import { getVereriziStore } from '@/features/planner/data/vereriziStore';
import { MonthWindow } from '../data/monthWindow';
import { refreshSettings } from '../data/plannerSettings';
import { monthOf, moveToMonth, pageOf } from '../functions/monthGrid';
import { useNewDay } from './useNewDay';

declare module '@/core/utils/emitter' {
  interface EventPayloads {
    /** The day screen shows another day. */
    UPDATE_DATE_VERERIZI_HEADER: { date: DateInput };
    UPDATE_SYNC_GOOGLE_CALENDAR: NoPayload;
  }
}

/** Lets the first render and its animation pass. */
const FIRST_FETCH_AFTER = 500;

const holidayChoice = () => {
  const { is_show_holidays, holidays_of_countries } = getVereriziStore().vereriziSetting;
  return JSON.stringify([is_show_holidays, holidays_of_countries]);
};

/**
 * The month on show. It goes with the planner's selected day, and what is around it is kept fetched for whoever is
 * signed in. The day is selected at once, never when an answer comes: by then the person may have chosen another.
 */
export function useShownMonth() {
  const isSignedIn = useAuth();
  const isFocused = useIsFocused();
  const isInFront = useIsInFront();
  const [planner] = useState(() => new MonthWindow());
  const [page, setPage] = useState(() => pageOf(isSignedIn ? undefined : getVereriziStore().dateSelected));
  /** The holidays chosen when the screen was covered. */
  const choiceBefore = useRef<string>(undefined);

  const include = (date: DateInput, showsLoading?: boolean) => {
    if (isSignedIn) void planner.include(date, showsLoading);
  };

  function fetchAnew(showsLoading: boolean) {
    choiceBefore.current = holidayChoice();
    if (isSignedIn) void planner.fetchAround(getVereriziStore().dateSelected, showsLoading);
  }

  function show(date: Date | string) {
    getVereriziStore().setDateSelected(date);
    setPage(pageOf(date));
  }

  function select(date: Date | string) {
    show(date);
    include(date);
  }

  const goToToday = () => select(getNowClean());
  useNewDay(() => getVereriziStore().dateSelected, goToToday);

  const followFocus = useEffectEvent(() => {
    if (!isFocused) {
      choiceBefore.current = holidayChoice();
      return;
    }
    const [{ dateSelected }, before] = [getVereriziStore(), choiceBefore.current];
    setPage(pageOf(dateSelected));
    // The screen has just been opened.
    if (before === undefined) return;
    if (before === holidayChoice()) include(dateSelected);
    else fetchAnew(false);
  });
  useEffect(() => followFocus(), [isFocused]);

  const start = useEffectEvent(() => {
    planner.forget();
    void refreshSettings();
    // A day screen that was opened together with this one has a day of its own.
    if (isInFront()) show(getNowClean());
    const timer = setTimeout(() => include(getNowClean()), FIRST_FETCH_AFTER);
    return () => clearTimeout(timer);
  });
  // oxlint-disable-next-line react/set-state-in-effect -- the selected day is kept outside React, and changes with it
  useEffect(() => (isSignedIn ? start() : undefined), [isSignedIn]);

  useEmitter('UPDATE_DATE_VERERIZI_HEADER', ({ date }) => include(date, true));
  useEmitter('UPDATE_HOLIDAY_SETTING', () => fetchAnew(true));
  useEmitter('UPDATE_SYNC_GOOGLE_CALENDAR', () => fetchAnew(true));

  return {
    page,
    /** Selects today in the current month, and the first day of any other. */
    turnTo(next: number) {
      if (isInFront()) return select(next === pageOf(undefined) ? getNowClean() : monthOf(next));
      // A swipe comes to rest a moment after it. Whoever has opened a day by then has selected that one, and comes back
      // to its month.
      setPage(next);
    },
    pickMonth: (date: Date) => select(moveToMonth(getVereriziStore().dateSelected, date)),
    goToToday,
  };
}
