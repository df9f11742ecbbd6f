import { AppState, type AppStateStatus } from 'react-native';
import { expect, test, vi } from 'vitest';

vi.mock('react-native', () => ({ AppState: { addEventListener: vi.fn() } }));

// Without the ending, tests get the browser's form.
await vi.importActual('./index.ts');

const DAY = 86_400_000;

test('each time the app comes to the front, it asks for the hour of a day that Hermes can’t have cached', () => {
  const [, tell] = vi.mocked(AppState.addEventListener).mock.lastCall! as [string, (state: AppStateStatus) => void];
  const getHours = vi.spyOn(Date.prototype, 'getHours');
  for (let time = 0; time < 250; time += 1) {
    tell('background');
    tell('active');
  }
  const asked = getHours.mock.contexts.map(Number);
  expect(asked).toHaveLength(250);
  // Hermes keeps 32 stretches of time, and lengthens one by up to 19 days without looking at the time zone.
  const isNew = (moment: number, index: number) =>
    moment > Date.now() + 365 * DAY &&
    asked.slice(Math.max(0, index - 32), index).every(earlier => Math.abs(moment - earlier) > 19 * DAY);
  expect(asked.every(isNew)).toBe(true);
});
