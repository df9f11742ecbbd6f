import { addDays } from '@/core/utils/dates';
import { sha256 } from '@server/kernel/accounts';

export const names = ['Ann', 'Bo', 'Cy'] as const;
export const PIN = sha256('246810');
export const MINUTE = 60_000;

/** Each person has two devices, whose clocks are minutes off. */
export const clocks = [0, 4 * MINUTE, -5 * MINUTE, 0, 3 * MINUTE, -2 * MINUTE];
/** The days that the planner shows. */
export const RANGE = {
  from_date: addDays(undefined, -30).format('YYYY-MM-DD'),
  to_date: addDays(undefined, 40).format('YYYY-MM-DD'),
};
