/*
 * Makes up a forecast for a span of days at a place, without any stored data. Each day gets chance
 * values hashed from its date and rounded position, and these are laid over a yearly temperature
 * curve, so equal requests get equal answers.
 */
import type { DayWeather, WeatherAnswer } from '@/core/network/answers/planner';
import { forMembers, type Call } from '../kernel/calls';
import { readTime } from '../kernel/changeClock';
import type { Feature } from '../kernel/feature';
import { place, text, type Body } from '../kernel/reading';
import { badRequest } from '../kernel/refusal';
import { DAY, dayText } from './plannerZone';

/* The weather is made up. It follows the seasons of the place, and is the same whenever it is asked for. */

const MOST_DAYS = 62;

/** Between 0 and 1, always the same for the same text. */
function chanceOf(words: string): number {
  let hash = 2_166_136_261;
  for (const letter of words) hash = Math.imul(hash ^ letter.charCodeAt(0), 16_777_619);
  // `>>> 0` makes the hash unsigned, so the result is at least 0 and stays below 1.
  return ((hash ^ (hash >>> 15)) >>> 0) / 2 ** 32;
}

function warmthOf(latitude: number, day: number): number {
  const distance = Math.abs(latitude);
  const warmest = latitude < 0 ? 20 : 202;
  // The cosine peaks on the warmest day, which lies about half a year apart in the two
  // hemispheres. At latitude 36 the base is 16.2 and the swing 11.3, so the year runs from about
  // 4.9 to 27.5.
  const season = Math.cos((2 * Math.PI * ((day % 365.25) - warmest)) / 365.25);
  return 27 - distance ** 2 / 120 + season * (1 + distance / 3.5);
}

function iconFor(sky: number, warmth: number): string {
  if (sky < 0.45) return 'weather-sun.svg';
  if (sky < 0.75) return 'weather-cloud.svg';
  return warmth < 2 ? 'weather-snow.svg' : 'weather-rain.svg';
}

function weatherOn(day: number, { latitude, longitude }: { latitude: number; longitude: number }): DayWeather {
  const date = dayText(day);
  const words = `${date} ${Math.round(latitude)} ${Math.round(longitude)}`;
  // The prefix gives the sky a chance of its own, apart from the one that shifts the warmth by up
  // to 4 degrees either way.
  const [sky, warmth] = [chanceOf(`sky ${words}`), warmthOf(latitude, day) + (chanceOf(words) - 0.5) * 8];
  const tenths = (value: number) => Math.round(value * 10) / 10;
  return { date, icon: iconFor(sky, warmth), max_temp: tenths(warmth + 5 - sky * 2), min_temp: tenths(warmth - 4) };
}

const dayOf = (value: unknown) => Math.floor((readTime(text(value)) ?? NaN) / DAY);

function forecast(body: Body, _call: Call): WeatherAnswer {
  const at = place(body.latitude, body.longitude);
  const [first, last] = [dayOf(body.start_date), dayOf(body.end_date)];
  // An unreadable date becomes NaN, which fails `last >= first`; testing `last < first` instead
  // would let it through. A span of 62 days, both ends counted, is the longest allowed.
  if (!at || !(last >= first) || last - first >= MOST_DAYS) throw badRequest();
  return {
    location: { name: `${at.latitude.toFixed(1)}, ${at.longitude.toFixed(1)}` },
    weather_data: Array.from({ length: last - first + 1 }, (_, i) => weatherOn(first + i, at)),
  };
}

export const weatherFeature: Feature = {
  routes: { social: { 'weather/weather-info-v2': forMembers(forecast) } },
};
