import { AppState, type AppStateStatus } from 'react-native';
import { expect, test, vi } from 'vitest';

vi.mock('react-native', () => ({ AppState: { addEventListener: vi.fn() } }));

// Without the ending, tests get the browser's form.
await vi.importActual('./index.ts');

const DAY = 86_400_000;

test('after each journey between zones with one standard time, today’s hour is right as soon as the app is in front', () => {
  const [, tell] = vi.mocked(AppState.addEventListener).mock.lastCall! as [string, (state: AppStateStatus) => void];
  let zone = 0;
  // Hermes keeps 32 stretches of time, and lengthens one by up to 19 days without looking at the time zone.
  let cache: { day: number; zone: number }[] = [];
  vi.spyOn(Date.prototype, 'getHours').mockImplementation(function (this: Date) {
    const day = Number(this) / DAY;
    const stretch = cache.find(known => Math.abs(known.day - day) <= 19) ?? { day, zone };
    cache = [stretch, ...cache.filter(known => known !== stretch)].slice(0, 32);
    return stretch.zone;
  });
  for (; zone < 250; zone += 1) {
    tell('active');
    expect(new Date().getHours()).toBe(zone);
    tell('background');
  }
});
