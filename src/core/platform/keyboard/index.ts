/*
 * Passes keyboard events on to listeners and controls how the window adjusts to the keyboard.
 * Events and input modes go through the keyboard controller library, while dismissing uses React
 * Native's own module.
 */
import { Keyboard as NativeKeyboard } from 'react-native';
import {
  AndroidSoftInputModes,
  KeyboardController,
  KeyboardEvents,
  type KeyboardEventData,
} from 'react-native-keyboard-controller';
import type { Keyboard } from './types';

const inputModes = {
  nothing: AndroidSoftInputModes.SOFT_INPUT_ADJUST_NOTHING,
  resize: AndroidSoftInputModes.SOFT_INPUT_ADJUST_RESIZE,
};

/**
 * Returns a function that removes just this subscription, which every `on...` method hands to its
 * caller.
 */
function on(event: Parameters<typeof KeyboardEvents.addListener>[0], listener: (data: KeyboardEventData) => void) {
  const subscription = KeyboardEvents.addListener(event, listener);
  return () => subscription.remove();
}

export const keyboard: Keyboard = {
  onWillShow: listener => on('keyboardWillShow', ({ height }) => listener(height)),
  onWillHide: listener => on('keyboardWillHide', () => listener()),
  onDidShow: listener => on('keyboardDidShow', ({ height }) => listener(height)),
  onDidHide: listener => on('keyboardDidHide', () => listener()),
  dismiss: () => NativeKeyboard.dismiss(),
  setInputMode(mode) {
    // `default` has no entry in `inputModes`, because the library has a separate call to restore
    // it.
    if (mode === 'default') KeyboardController.setDefaultMode();
    else KeyboardController.setInputMode(inputModes[mode]);
  },
};
