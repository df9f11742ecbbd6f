import type { DateInput } from '@/core/utils/dates';
import { hideLoading, showLoading } from '@/core/utils/feedback';
import { fetchEventListByDate } from '@/features/planner/data/syncRange';
import { isInWindow, windowAround, type FetchWindow } from '../functions/fetchWindow';

/** Keeps the planner fetched for a year on each side of the days that a month screen shows. */
export class MonthWindow {
  private held: FetchWindow | undefined;
  private asked: { window: FetchWindow; answer: Promise<void> } | undefined;

  forget() {
    this.held = undefined;
    this.asked = undefined;
  }

  /** Fetches around the date, unless it lies within what has been fetched or asked for. */
  include(date: DateInput, showsLoading = false): Promise<void> {
    if (isInWindow(this.held, date)) return Promise.resolve();
    return this.asked && isInWindow(this.asked.window, date) ? this.asked.answer : this.fetchAround(date, showsLoading);
  }

  fetchAround(date: DateInput, showsLoading = false): Promise<void> {
    const window = windowAround(date);
    const asked = { window, answer: this.fetch(window, showsLoading) };
    this.asked = asked;
    return asked.answer.finally(() => {
      if (this.asked === asked) this.asked = undefined;
    });
  }

  private async fetch(window: FetchWindow, showsLoading: boolean) {
    if (showsLoading) showLoading();
    const answer = await fetchEventListByDate({ from_date: window.start, to_date: window.end });
    if (showsLoading) hideLoading();
    if (answer) this.held = window;
  }
}
