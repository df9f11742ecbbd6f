import { expect, test } from 'vitest';
import { defaultWorkingTime, workingTimeSettings } from '@/features/groups/functions/workingTimeSettings';
import { readWorkingTime } from './workingTimeValues';

test.each(['AU', 'IN', 'US', 'JP', 'KR'])('a form shows the hours that another form has saved for %s', country => {
  const chosen = { ...defaultWorkingTime, isOnWorkingTime: true, startTime: '07:30', country };
  expect(readWorkingTime(workingTimeSettings(chosen))).toEqual(chosen);
});

test.each([10, 5.5, -5, 9])('hours stored with the offset %d alone do not move when a form saves them', tz => {
  const stored = { has_check_working_time: true, working_times: [{ start_time: '09:00', end_time: '17:00', tz }] };
  expect(workingTimeSettings(readWorkingTime(stored))).toMatchObject(stored);
});
