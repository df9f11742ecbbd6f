import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { formatDateDefaultServer, getNowClean, type DateInput } from '@/core/utils/dates';
import { myEmitter, type NoPayload } from '@/core/utils/emitter';
import { useDebounce } from '@/core/utils/hooks/useDebounce';
import { useEmitter } from '@/core/utils/hooks/useEmitter';
import { getVereriziStore } from '@/features/planner/data/vereriziStore';
import { gridSpan } from '../functions/monthGrid';
import { useFetchWeathers } from './useFetchWeathers';
import { useNewDay } from './useNewDay';

declare module '@/core/utils/emitter' {
  interface EventPayloads {
    UPDATE_WEATHER_LOCATION_SETTING: NoPayload;
  }
}

/** After the last of several quick changes. */
const AT_REST = { leading: false, trailing: true };

/**
 * The day that a day screen shows, with its weather. A later `opened` doesn't move the screen, which may have gone on to
 * another day.
 */
export function useShownDay(opened: string | undefined) {
  const [day, setDay] = useState(() => formatDateDefaultServer(opened || getVereriziStore().dateSelected)!);
  const { weather, fetchWeather } = useFetchWeathers();
  /** The first day of the six weeks whose weather was last asked for. */
  const weatherFrom = useRef<string>(undefined);

  function checkWeather() {
    const { first, last } = gridSpan(day);
    if (weatherFrom.current === first) return;
    weatherFrom.current = first;
    void fetchWeather(first, last);
  }

  const checkWeatherLater = useDebounce(checkWeather, 500, AT_REST);
  const announce = useDebounce(
    (date: DateInput) => myEmitter.emit('UPDATE_DATE_VERERIZI_HEADER', { date }),
    300,
    AT_REST,
  );

  function prepare(date: Date | string) {
    checkWeatherLater();
    announce(date);
  }
  function showDay(date: Date | string) {
    prepare(date);
    setDay(formatDateDefaultServer(date)!);
  }
  const prepareOpened = useEffectEvent(() => prepare(day));
  useEffect(() => prepareOpened(), [opened]);

  useNewDay(
    () => day,
    () => {
      const today = getNowClean();
      getVereriziStore().setDateSelected(today);
      showDay(today);
    },
  );

  useEmitter('UPDATE_WEATHER_LOCATION_SETTING', () => {
    weatherFrom.current = undefined;
    checkWeather();
  });

  return { day, showDay, weather: weather?.weather_data?.find(({ date }) => date === day) };
}
