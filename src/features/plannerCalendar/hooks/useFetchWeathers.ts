import { useState } from 'react';
import type { WeatherAnswer } from '@/core/network/answers/planner';
import { vereriziApi } from '@/core/network/services/registry';
import { isLoggedApp } from '@/core/storage/signInKeys';
import { getCurrentLocationWithPermission } from '@/core/utils/actions/location';
import { latest } from '@/core/utils/generation';
import { getVereriziStore } from '@/features/planner/data/vereriziStore';
import { settingsAreKnown } from '../data/plannerSettings';

export function useFetchWeathers() {
  const [weather, setWeather] = useState<WeatherAnswer>();

  /** Asks for the weather of these days where the person is. Says nothing if there is none. */
  async function fetchWeather(start_date: string, end_date: string) {
    if (!isLoggedApp() || !(await settingsAreKnown())) return;
    if (!getVereriziStore().vereriziSetting.is_show_current_location_weather) return;
    const isWanted = latest('weather');
    const position = await getCurrentLocationWithPermission();
    if (!position || !isWanted()) return;
    try {
      const answer = await vereriziApi.fetchWeatherInfo({ ...position, start_date, end_date });
      if (isWanted()) setWeather(answer);
    } catch (error) {
      console.debug('CheckPlanner: no weather', error);
    }
  }

  return { weather, fetchWeather };
}
