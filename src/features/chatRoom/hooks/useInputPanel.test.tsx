/*
 * Feeds made-up keyboard events to the real `useInputPanel` and checks that its height returns to
 * 0 however the keyboard goes away. The mocked keyboard controller stores listeners in a shared
 * map, and `tell` calls them inside `act`, so their state updates are applied before the next
 * check.
 */
import { act } from 'react';
import { Keyboard } from 'react-native';
import { expect, test, vi } from 'vitest';
import { mountHook } from '@tests/helpers/mount';
import { useInputPanel } from './useInputPanel';

/**
 * Hoisted because `vi.mock` factories run before the file's ordinary constants are set.
 */
const listeners = vi.hoisted(() => new Map<string, Set<(event: object) => void>>());

vi.mock('react-native-keyboard-controller', () => ({
  AndroidSoftInputModes: {},
  KeyboardController: { setInputMode() {}, setDefaultMode() {} },
  KeyboardEvents: {
    addListener(event: string, listener: (event: object) => void) {
      const all = listeners.get(event) ?? new Set();
      listeners.set(event, all.add(listener));
      return { remove: () => all.delete(listener) };
    },
  },
}));
// Without the ending, tests get the browser's form.
vi.mock('@/core/platform/keyboard', () => vi.importActual('@/core/platform/keyboard/index.ts'));
vi.mock('@/core/utils/platformInfo', () => ({ Platform: { isNative: true, Version: 35 } }));
vi.mock('@react-navigation/native', () => ({ useIsFocused: () => true }));
vi.mock('react-native-reanimated', async () => {
  const { useState } = await import('react');
  const newValue = (value: number) => ({ get: () => value, set: (next: number) => void (value = next) });
  return {
    ReduceMotion: {},
    // The end value comes at once, so the height can be read without waiting for an animation.
    withTiming: (value: number) => value,
    useSharedValue: (x: number) => useState(() => newValue(x))[0],
  };
});

const tell = (event: string, height: number) =>
  act(async () => listeners.get(event)?.forEach(listener => listener({ height })));

test.each([
  ['the keyboard closes by itself', ['keyboardWillHide', 'keyboardDidHide'], 1],
  // Such as the time picker. Its own field may already have the focus, so nothing may take that away.
  ['a modal opens over the keyboard', ['keyboardDidHide'], 0],
])('no gap stays under the field when %s', async (_, events, dismissals) => {
  // Calls counted in the case before must not add to this one's.
  const dismiss = vi.spyOn(Keyboard, 'dismiss').mockClear();
  const panel = await mountHook(useInputPanel);
  await tell('keyboardWillShow', 280);
  await tell('keyboardDidShow', 280);
  expect(panel.current().height.get()).toBe(280);
  // In the first case the "will" event dismisses and closes, so the "did" event finds nothing left
  // to do: one dismissal, not two.
  for (const event of events) await tell(event, 0);
  expect(panel.current().height.get()).toBe(0);
  expect(dismiss).toHaveBeenCalledTimes(dismissals);
  await panel.unmount();
});
