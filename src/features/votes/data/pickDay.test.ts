import { expect, test, vi } from 'vitest';
import { fetchEventListByDate } from '@/features/planner/data/syncRange';
import { pickDayWithPlans } from './pickDay';

vi.mock('@/core/navigation/navigation');
vi.mock('@/features/planner/data/syncRange');

test('just before New Year, a vote’s calendar also has the plans of January', async () => {
  vi.useFakeTimers({ now: new Date('2026-12-30T12:00') });
  await pickDayWithPlans(() => {});
  expect(fetchEventListByDate).toHaveBeenCalledWith(
    expect.objectContaining({ from_date: '2026-12-01', to_date: '2027-12-01' }),
  );
  vi.useRealTimers();
});
