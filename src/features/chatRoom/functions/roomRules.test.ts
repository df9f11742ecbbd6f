import { afterEach, expect, test, vi } from 'vitest';
import i18n from '@/core/i18n/i18n';
import { getInputFontSize } from '@/core/ui/fontScale';
import type { ChatMessage } from '@/features/chat/data/members/observePeople';
import { getSwipeTarget } from '@/features/chat/functions/swipe';
import { toFontScale, toSliderValue } from './fontSlider';
import { getFirstOfEachDay } from './messageDays';
import { getChipDate, toRows } from './messageRows';
import { readPinned } from './pinnedText';
import { findScheduleProblem, formatScheduleTime, getMissedWorkingStart } from './scheduling';

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllEnvs();
});

const at = (day: number, time = '12:00') => new Date(`2030-03-0${day}T${time}`);

const OUTSIDE = 'invalid_schedule_message_in_working_time';
test.each([
  ['09:00', '18:00', at(2, '18:00'), undefined],
  ['09:00', '18:00', at(2, '18:05'), OUTSIDE],
  ['22:00', '06:00', at(2, '05:00'), undefined],
  ['22:00', '06:00', at(2, '12:00'), OUTSIDE],
  ['09:00', '18:00', at(1, '11:55'), 'invalid_schedule_message'],
])('scheduling in a group that works from %s to %s, for %s', (display_start_time, display_end_time, date, problem) => {
  vi.setSystemTime(at(1));
  const settings = { has_check_working_time: true, working_times: [{ display_start_time, display_end_time }] };
  expect(findScheduleProblem({ settings }, date)).toBe(problem);
});

// A group in Seoul that is open from nine to six. The first of March 2030 is a Friday.
test.each([
  ['Asia/Seoul', '09:00', '18:00', '2030-03-02T10:00+09:00', 'Mon 09:00'],
  ['Asia/Seoul', '09:00', '18:00', '2030-03-01T08:00+09:00', '09:00'],
  ['America/Los_Angeles', '16:00', '01:00', '2030-03-03T17:00-08:00', undefined],
  ['America/Los_Angeles', '16:00', '01:00', '2030-03-01T17:00-08:00', 'Sun 16:00'],
  ['Pacific/Auckland', '13:00', '22:00', '2030-03-01T13:00+13:00', undefined],
])('seen from %s, workdays are those of the group’s country', (zone, start, end, now, opening) => {
  vi.stubEnv('TZ', zone);
  const hours = { start_time: '09:00', end_time: '18:00', days_of_week: [0, 1, 2, 3, 4], country_code: 'KR' };
  const working_times = [{ ...hours, display_start_time: start, display_end_time: end }];
  const settings = { has_check_working_time: true, working_times };
  expect(getMissedWorkingStart({ settings }, new Date(now), i18n.t)).toBe(opening);
});

test.each([
  ['Asia/Seoul', 'Sat Dec 27 2025 09:00:00 GMT+0900'],
  ['America/St_Johns', 'Fri Dec 26 2025 20:30:00 GMT-0330'],
])('the time of a time edit in %s', (zone, text) => {
  vi.stubEnv('TZ', zone);
  expect(formatScheduleTime(new Date('2025-12-27T00:00Z'))).toBe(text);
});

const sent = (delivered_at: Date | null, schedule_at: Date | null = null) => ({ delivered_at, schedule_at });
test.each([
  ['the same day', sent(at(1, '00:00')), sent(at(1, '23:59')), undefined],
  ['the next day', sent(at(1, '23:59')), sent(at(2, '00:00')), at(2, '00:00')],
  ['the first scheduled message', sent(at(1)), sent(at(1), at(1, '13:00')), at(1, '13:00')],
  ['two scheduled for one day', sent(at(1), at(3)), sent(at(2), at(3, '13:00')), undefined],
  ['a message without a date', sent(at(1)), sent(null), undefined],
  ['one that was scheduled and recalled', sent(at(1)), { ...sent(at(1), at(3)), is_recalled: true }, undefined],
  ['a scheduled one after such a one', { ...sent(at(1), at(3)), is_recalled: true }, sent(at(1), at(3)), at(3)],
])('the day chip for %s', (_, older, newer, date) => {
  expect(getChipDate(older, newer)).toEqual(date);
});

test.each([
  ['the last read message', 3, [3]],
  ['the number of a message that only others got', 4, [3]],
  ['everything', 6, []],
  ['nothing unread when the room opened', undefined, []],
])('the mark of what was read, after %s', (_, lastRead, marked) => {
  const messages = [2, 3, 5, 6, 0].map(message_id => ({ message_id, content: {} }) as ChatMessage);
  const rows = toRows(messages, [], lastRead).filter(({ isLastRead }) => isLastRead);
  expect(rows.map(({ message }) => message.message_id)).toEqual(marked);
});

test('the day controls stop at the first message of each day', () => {
  const dates = [at(1), at(1, '23:59'), null, at(2, '00:00'), at(1), at(4)];
  expect(getFirstOfEachDay(dates.map((delivered_at, i) => ({ message_id: i + 1, delivered_at })))).toEqual([1, 4, 6]);
});

test.each([
  ['EVENT', { data: { id: 'p', content: 'Bins go out' } }, { kind: 'post', text: 'Bins go out', targetId: 'p' }],
  ['POLL', { event_id: 'v', polls: [{ title: 'Lunch' }] }, { kind: 'vote', text: 'Lunch', targetId: 'v' }],
  ['POLL', { polls: [{ title: 'Lunch' }, {}, {}] }, { kind: 'vote', text: 'Lunch and 2 other votes' }],
  ['POLL', { polls: [{ title: 'Lunch' }, {}] }, { kind: 'vote', text: 'Lunch and 1 other vote' }],
  ['POLL', { polls: 7 }, { kind: 'vote', text: '' }],
  ['POLL', { event_id: 'v', polls: [] }, { kind: 'vote', text: 'Poll has been deleted' }],
  ['DOCUMENT', {}, { kind: 'message', text: '[Document]' }],
])('a pinned %s with %j', (type, content, shown) => {
  expect(readPinned({ type, content }, i18n.t)).toEqual(shown);
});

test.each([
  [{ dx: 60, dy: 29 }, 'posts'],
  [{ dx: -60, dy: -29 }, 'options'],
  [{ dx: 60, dy: -30 }, undefined],
])('a swipe by %j', (travel, target) => {
  expect(getSwipeTarget(travel)).toBe(target);
});

test.each([
  [60, 0.6, 11.2],
  [99.9, 0.99, 11.98],
  [111, 1.1, 12.2],
  [180, 8, 26],
])('the font slider at %d percent', (percent, scale, size) => {
  expect(toFontScale(percent, 1)).toBe(scale);
  expect(toSliderValue(scale)).toBeCloseTo(Math.floor(percent));
  expect(getInputFontSize(scale, 14)).toBeCloseTo(size);
});

test('from 100 to 110 percent the font scale stays', () => {
  expect([100, 110].map(percent => toFontScale(percent, 0.99))).toEqual([0.99, 0.99]);
});
