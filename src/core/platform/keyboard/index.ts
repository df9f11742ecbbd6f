import { Keyboard as NativeKeyboard } from 'react-native';
import { AndroidSoftInputModes, KeyboardController, KeyboardEvents } from 'react-native-keyboard-controller';
import type { Keyboard } from './types';

const inputModes = {
  nothing: AndroidSoftInputModes.SOFT_INPUT_ADJUST_NOTHING,
  resize: AndroidSoftInputModes.SOFT_INPUT_ADJUST_RESIZE,
};

const stop = (subscription: { remove(): void }) => () => subscription.remove();

export const keyboard: Keyboard = {
  onWillShow: listener => stop(KeyboardEvents.addListener('keyboardWillShow', ({ height }) => listener(height))),
  onWillHide: listener => stop(KeyboardEvents.addListener('keyboardWillHide', () => listener())),
  onDidShow: listener =>
    stop(NativeKeyboard.addListener('keyboardDidShow', event => listener(event.endCoordinates.height))),
  onDidHide: listener => stop(NativeKeyboard.addListener('keyboardDidHide', () => listener())),
  dismiss: () => NativeKeyboard.dismiss(),
  setInputMode(mode) {
    if (mode === 'default') KeyboardController.setDefaultMode();
    else KeyboardController.setInputMode(inputModes[mode]);
  },
};
