import { expect, test } from 'vitest';
import type { PlannerDay } from '@/core/network/answers/planner';
import { layOutWeek } from './weekLayout';

/** "a b" are tasks, "! Seollal" a holiday, "* Jack" a birthday. */
function day(words: string): PlannerDay {
  const named = (mark: string) => [...words.matchAll(new RegExp(`\\${mark} (\\w+)`, 'g'))].map(([, name]) => name!);
  const tasks = words.replace(/[!*] \w+/g, '').match(/\w+/g) ?? [];
  return {
    tasks,
    holidays: named('!').map(holiday_name => ({ holiday_name })),
    birthdays: named('*').map(name => ({ id: name, name })),
  };
}

const stored = new Map([...'abcdefgh'].map(id => [id, { id }]));

/** Each column as "a0" for a bar in row 0, "a0-3" for one of three days, then holidays, birthdays and the count. */
const drawn = (days: string[], items: typeof stored | null = stored, rows?: number) =>
  layOutWeek(days.map(day), items ?? undefined, rows).map(({ bars, holidays, birthdays, more, moreRow }) =>
    [
      ...bars.map(({ item, row, span }) => item.id + row + (span > 1 ? `-${span}` : '')),
      ...holidays.map(({ holiday, row }) => holiday.holiday_name! + row),
      ...birthdays.map(({ person, row }) => person.name! + row),
      ...(more > 0 ? [`+${more} at ${moreRow}`] : []),
    ].join(' '),
  );

test.each([
  ['an item over three days is one bar', ['a', 'a', 'a', ''], ['a0-3', '', '', '']],
  ['a bar breaks where the day lists its item lower', ['a', 'a', 'b a'], ['a0-2', '', 'b0 a1']],
  ['a bar doesn’t run over a day that lacks its item', ['a', 'b', 'a'], ['a0', 'b0', 'a0']],
  ['two items side by side over the weekend', ['a b', 'a b'], ['a0-2 b1-2', '']],
  ['holidays and then birthdays take the free rows', ['a b ! Seollal * Jack * Ruth'], ['a0 b1 Seollal2 +2 at 3']],
  ['a birthday alone', ['* Jack'], ['Jack0']],
  ['an id whose item isn’t stored is counted but not drawn', ['a b x c d'], ['a0 b1 c2 +2 at 3']],
  ['the next item takes the row of one that isn’t stored', ['x a'], ['a0']],
])('a week: %s', (_, days, columns) => {
  expect(drawn(days)).toEqual(columns);
});

test('while the items are being read, holidays already stand where they will stay', () => {
  expect(drawn(['a ! Seollal'], null)).toEqual(['Seollal1']);
  expect(drawn(['a ! Seollal'])).toEqual(['a0 Seollal1']);
});

test('a low cell shows fewer rows and counts the others', () => {
  expect(drawn(['a b c ! Seollal'], stored, 2)).toEqual(['a0 b1 +2 at 2']);
});
