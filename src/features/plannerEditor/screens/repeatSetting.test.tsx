import { act } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { expect, test, vi } from 'vitest';
import { mount } from '@tests/helpers/mount';
import type { RepeatRecord } from '../constants/repeatRecord';
import { VereriziRepeatSettingScreen } from './VereriziRepeatSettingScreen';

vi.mock('@/core/platform/database', () => import('@/core/platform/database/index.node'));

const params = vi.hoisted(() => ({ current: {} }));
vi.mock('@/core/navigation/useRouteParams', () => ({ useRouteParams: () => params.current }));

const metrics = { insets: { top: 0, bottom: 0, left: 0, right: 0 }, frame: { x: 0, y: 0, width: 390, height: 844 } };

test('the chosen weekdays outlast another tap on their type', async () => {
  const callback = vi.fn<(chosen: RepeatRecord) => void>();
  params.current = { data: { repeat_type: 'EVERY_WEEK', repeat_weekday: [0, 2], is_repeat_forever: true }, callback };
  const { unmount } = await mount(
    <SafeAreaProvider initialMetrics={metrics}>
      <VereriziRepeatSettingScreen />
    </SafeAreaProvider>,
  );
  const press = (selector: string) => act(async () => document.querySelector<HTMLElement>(selector)!.click());
  await press('[role=radio][aria-label="Weekly"]');
  await press('[aria-label="Save"]');
  expect(callback).toHaveBeenCalledWith(expect.objectContaining({ repeatWeekDay: [0, 2] }));
  await unmount();
});
