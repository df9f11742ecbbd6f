import { formatDateMMDDYYYY, isSameDay } from '@/core/utils/dates';
import { PollType } from '../constants/poll';

interface Kind {
  type?: string | null;
}

export const isDatePoll = ({ type }: Kind) => type === PollType.DATE;

/** Falls on the same day from UTC-11 to UTC+12. */
const OPTION_TIME = 'T11:00:00.000Z';

/** The text of the option for a day, "YYYY-MM-DD". */
export const toDateOption = (day: string) => day.slice(0, 10) + OPTION_TIME;

/** The date to show for an option. Ours lose their time, which is already the next day in New Zealand's summer. */
export const getOptionDate = (text: string) => (text.endsWith(OPTION_TIME) ? text.slice(0, 10) : text);

export const getOptionTitle = (poll: Kind, text: string) =>
  text && isDatePoll(poll) ? formatDateMMDDYYYY(getOptionDate(text)) : text;

const DATE = /^\d{4}-\d\d-\d\d(T[\d:.]+Z)?$/;

/** For lists whose options come without the type of their poll. */
export const getListedOption = (text: string) => (DATE.test(text) ? formatDateMMDDYYYY(getOptionDate(text)) : text);

/** Dates are compared by their day: other apps send other times of day. */
export const hasOption = (poll: Kind & { options: readonly { text: string }[] }, text: string) =>
  poll.options.some(option =>
    isDatePoll(poll) ? isSameDay(getOptionDate(option.text), getOptionDate(text)) : option.text === text,
  );

/** The width of a result bar, in whole percent of all who have voted. */
export const getBarPercent = (votes: number, voters: number) =>
  voters > 0 ? Math.min(Math.round((votes * 100) / voters), 100) : 0;
