/*
 * Checks when a chat next opens, with clocks that move forward during the weekend under test. Each
 * row gives a moment, the hours and the expected opening.
 */
import { expect, test } from 'vitest';
import { getCountryOffset } from '../i18n/countryOffset';
import { findNextOpening } from './activeHours';

const WORKDAYS = [0, 1, 2, 3, 4];
/**
 * Gives 10 before the change and 11 after it. Monday 09:00 is therefore Sunday 22:00 UTC; with
 * Friday's offset it would come out an hour late.
 */
const inSydney = (at: number) => getCountryOffset('AU', at)!;

// The second of October 2026 is a Friday. Summer time begins in the night to Sunday.
test.each([
  ['on a working day', '2026-10-02T17:00+10:00', '09:00', '18:00', WORKDAYS, undefined],
  ['in the evening before a free day', '2026-10-02T18:01+10:00', '09:00', '18:00', WORKDAYS, '2026-10-05T09:00+11:00'],
  ['on a Saturday', '2026-10-03T11:00+10:00', '09:00', '18:00', WORKDAYS, '2026-10-05T09:00+11:00'],
  ['on a Saturday, when every day counts', '2026-10-03T11:00+10:00', '09:00', '18:00', [], undefined],
  ['at the end of Friday’s night', '2026-10-03T05:00+10:00', '22:00', '06:00', WORKDAYS, undefined],
  ['in the night before Monday', '2026-10-05T05:00+11:00', '22:00', '06:00', WORKDAYS, '2026-10-05T22:00+11:00'],
  ['after the only day', '2026-10-05T19:00+11:00', '09:00', '18:00', [0], '2026-10-12T09:00+11:00'],
])('when a chat opens %s', (_, at, start, end, days, opening) => {
  const found = findNextOpening({ start, end, days }, Date.parse(at), inSydney);
  // An expected `undefined` passes through unparsed and means that the hours are on.
  expect(found).toBe(opening && Date.parse(opening));
});
