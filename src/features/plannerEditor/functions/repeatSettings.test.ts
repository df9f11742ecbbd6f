import { expect, onTestFinished, test, vi } from 'vitest';
import { EventRepeatType, RepeatOption } from '@/core/storage/tables/taskValues';
import { formatDateDefaultServer, getEndOfDay } from '@/core/utils/dates';
import { onOwnDays } from '@/features/planner/functions/itemDays';
import { clampCount, clampInterval, monthRule, toggleChosen, withRepeat, yearRule } from './repeatSettings';

test.each([
  ['nothing', '', 'EVERY_DAY', ''],
  ['a leading zero', '05', 'EVERY_DAY', '5'],
  ['zero', '0', 'EVERY_DAY', '1'],
  ['more weeks than a year has', '60', 'EVERY_WEEK', '52'],
  ['too many months', '15', 'EVERY_MONTH', '12'],
  ['too many years', '11', 'EVERY_YEAR', '10'],
  ['Arabic digits', '٥', 'EVERY_DAY', '5'],
  ['no number yet', '-', 'EVERY_DAY', ''],
])('the interval corrects %s', (_, typed, type, shown) => {
  expect(clampInterval(typed, type)).toBe(shown);
});

test.each([
  ['', ''],
  ['0', '1'],
  ['1a2', '12'],
  ['１２', '12'],
  ['999', '720'],
])('the count shows "%s" as "%s"', (typed, shown) => {
  expect(clampCount(typed)).toBe(shown);
});

test('one day always stays chosen, and the others keep the order of choosing', () => {
  expect(toggleChosen([5], 2)).toEqual([5, 2]);
  expect(toggleChosen([5, 2], 5)).toEqual([2]);
  expect(toggleChosen([2], 2)).toEqual([2]);
});

const { REPEAT_MONTH_OPTION_1, REPEAT_MONTH_OPTION_2, REPEAT_MONTH_OPTION_3 } = RepeatOption;
const { REPEAT_YEAR_OPTION_1, REPEAT_YEAR_OPTION_2, REPEAT_YEAR_OPTION_3 } = RepeatOption;

// 25 January 2090 is a Wednesday in the last seven days of its month.
test.each([
  ['the day of the month', monthRule, REPEAT_MONTH_OPTION_1, 25, { repeat_monthday: [25] }],
  ['the last Wednesday', monthRule, REPEAT_MONTH_OPTION_2, 25, { repeat_weekday: [2], repeat_setpos: -1 }],
  ['the fourth Sunday', monthRule, REPEAT_MONTH_OPTION_2, 22, { repeat_weekday: [6], repeat_setpos: 4 }],
  ['chosen days', monthRule, REPEAT_MONTH_OPTION_3, 25, { repeat_monthday: [9, 3] }],
  ['the day of the year', yearRule, REPEAT_YEAR_OPTION_1, 25, { repeat_monthday: [25], repeat_month: [1] }],
  [
    'the last Wednesday of January',
    yearRule,
    REPEAT_YEAR_OPTION_2,
    25,
    { repeat_weekday: [2], repeat_setpos: -1, repeat_month: [1] },
  ],
  ['the day in chosen months', yearRule, REPEAT_YEAR_OPTION_3, 25, { repeat_monthday: [25], repeat_month: [9, 3] }],
])('a rule for %s', (_, ruleOf, option, day, rule) => {
  expect(ruleOf(option, new Date(2090, 0, day), [9, 3])).toEqual({ repeat_option: option, ...rule });
});

test.each([
  ['no repeat has no count', EventRepeatType.CANNOT_REPEAT, 'COUNT', 10, undefined],
  ['an end after some times', EventRepeatType.EVERY_DAY, 'COUNT', 10, 10],
  ['an empty count', EventRepeatType.EVERY_DAY, 'COUNT', '' as const, undefined],
  ['a count that is no longer meant', EventRepeatType.EVERY_DAY, 'FOREVER', 10, undefined],
])('the editor takes over: %s', (_, id, timeSelect, repeatCount, count) => {
  const chosen = { repeat: { id, title: '' }, timeSelect, repeatCount };
  expect(withRepeat({ repeat_type: EventRepeatType.EVERY_YEAR }, chosen)).toMatchObject({
    repeat_count: count,
    is_repeat_forever: timeSelect === 'FOREVER',
    repeat_interval: 1,
  });
});

test('the day that a series ends on may be written in any way', () => {
  const form = {
    repeat_type: EventRepeatType.EVERY_DAY,
    repeat_end_type: 'UNTIL',
    repeat_until: '2090-04-01T12:00:00Z',
  };
  const until = (repeatUtil: Date) =>
    withRepeat(form, { repeat: { id: form.repeat_type, title: '' }, timeSelect: 'UNTIL', repeatCount: 10, repeatUtil });
  expect(until(getEndOfDay(form.repeat_until))).toBe(form);
  expect(until(getEndOfDay('2090-04-02T12:00:00Z'))).not.toBe(form);
});

test('a series from New York ends on the same day in Tokyo, also with another interval', () => {
  vi.stubEnv('TZ', 'Asia/Tokyo');
  onTestFinished(() => void vi.unstubAllEnvs());
  const form = {
    from_date: '2090-03-05T05:00:00.000Z',
    to_date: '2090-03-06T04:59:59.999Z',
    repeat_type: EventRepeatType.EVERY_DAY,
    repeat_end_type: 'UNTIL',
    repeat_until: '2090-03-11T04:59:59.999Z',
  };
  // What the repeat settings open with, and give back.
  const repeatUtil = getEndOfDay(onOwnDays(form).repeat_until);
  const save = (repeatInterval: number) =>
    withRepeat(form, {
      repeat: { id: form.repeat_type, title: '' },
      timeSelect: 'UNTIL',
      repeatCount: 10,
      repeatUtil,
      repeatInterval,
    });
  expect(save(1)).toBe(form);
  expect(formatDateDefaultServer(save(2).repeat_until)).toBe('2090-03-10');
});
