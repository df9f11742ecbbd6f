/*
 * Puts a state saved by an older app in place, then loads the planner store and checks what it was
 * completed with.
 */
import { expect, test } from 'vitest';
import { openKeyValueStore } from '@/core/platform/keyValue';

test('what an older app has saved of the settings is completed with today’s', async () => {
  const state = { vereriziSetting: { id: 'me', is_show_holidays: true }, dateSelected: '2090-03-01' };
  openKeyValueStore('Vererizi-Store').set('vererizi-storage', JSON.stringify({ state, version: 0 }));
  // Imported only now, because persist reads the saved copy while the store is being created.
  const { getVereriziStore } = await import('./vereriziStore');
  expect(getVereriziStore()).toMatchObject({
    vereriziSetting: { id: 'me', is_show_holidays: true, holidays_of_countries: {} },
    dateSelected: '2090-03-01',
    statuses: [],
  });
});
