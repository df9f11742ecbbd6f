import { getCurrentYear } from '@/core/utils/dates';

export interface WheelEntry<Value = number> {
  value: Value;
  label: string;
}

export const FIRST_YEAR = 1900;
export const LAST_YEAR = 2100;
const MINUTES_A_DAY = 24 * 60;

const twoDigits = (value: number) => String(value).padStart(2, '0');

export const getHours = (): WheelEntry[] =>
  Array.from({ length: 24 }, (_, value) => ({ value, label: twoDigits(value) }));

interface MinuteSteps {
  step: number;
  length?: number;
  /** Otherwise the wheel starts at one step, and holds `length` itself. */
  startsAtZero: boolean;
  labelOf?: (value: number) => string;
}

export const getMinutes = ({ step, length = 60, startsAtZero, labelOf = twoDigits }: MinuteSteps): WheelEntry[] =>
  Array.from({ length: Math.ceil(length / step) }, (_, index) => {
    const value = (startsAtZero ? index : index + 1) * step;
    return { value, label: labelOf(value) };
  });

export const yearsBetween = (first: number, last: number): WheelEntry[] =>
  Array.from({ length: last - first + 1 }, (_, index) => ({ value: first + index, label: String(first + index) }));

/** Up to this year, newest first. */
export const years = yearsBetween(FIRST_YEAR, getCurrentYear()).reverse();

export interface ClockTime {
  hour: number;
  minute: number;
}

/** Carries 60 minutes into the hour, and wraps at midnight. */
function carry({ hour, minute }: ClockTime): ClockTime {
  const total = (hour * 60 + minute) % MINUTES_A_DAY;
  return { hour: Math.floor(total / 60), minute: total % 60 };
}

/** Where the wheels start: the "HH:mm" time, rounded up to a step. */
export function startingTime(time: string, step: number): ClockTime {
  const [hour = 0, minute = 0] = time.split(':').map(part => Number(part) || 0);
  return carry({ hour, minute: Math.ceil(minute / step) * step });
}

export function clockText(time: ClockTime) {
  const { hour, minute } = carry(time);
  return `${twoDigits(hour)}:${twoDigits(minute)}`;
}
