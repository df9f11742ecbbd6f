import { formatDateHHmm, getDayChatDisplay, isSameDay, type DateInput } from '@/core/utils/dates';

/** When a chat was last written in: today the time, before that the day. */
export const getChatTime = (date: DateInput) =>
  isSameDay(date, new Date()) ? formatDateHHmm(date) : getDayChatDisplay(date);
