/*
 * Mounts two pickers on one real store, to check that the shared selection survives the upper one
 * and is emptied when the last one closes.
 */
import { configureStore } from '@reduxjs/toolkit';
// @vitest-environment happy-dom
import { expect, test } from 'vitest';
import type { AppStore } from '@/app/store';
import { registerStore } from '@/core/store/store';
import { mountHook } from '@tests/helpers/mount';
import { getCurrentSelection } from '../data/cameraRollSelectors';
import { cameraRollReducer } from '../data/cameraRollSlice';
import { usePickerSelection } from './usePickerSelection';

test('a picker that opens above another puts its selection back', async () => {
  // The hook dispatches to the app's registered store and not through a provider, so this has to
  // come before the first mount.
  registerStore(configureStore({ reducer: { cameraRoll: cameraRollReducer } }) as unknown as AppStore);
  const lower = await mountHook(usePickerSelection, [{ uri: 'a' }]);
  const upper = await mountHook(usePickerSelection, undefined);
  expect(getCurrentSelection()).toEqual([]);
  await upper.unmount();
  expect(getCurrentSelection()).toEqual([{ uri: 'a' }]);
  await lower.unmount();
  expect(getCurrentSelection()).toEqual([]);
});
