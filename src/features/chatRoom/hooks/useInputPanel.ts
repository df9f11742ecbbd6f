import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { ReduceMotion, useSharedValue, withTiming } from 'react-native-reanimated';
import { keyboard } from '@/core/platform/keyboard';
import { getKeyboardHeight, setKeyboardHeight } from '@/core/storage/settings';
import { globalVariable } from '@/core/utils/globalVariable';
import { useKeyBoardHandler } from '@/core/utils/hooks/useKeyBoardHandler';
import { useKeyBoardWillHide } from '@/core/utils/hooks/useKeyBoardWillHide';
import { useKeyBoardWillShow } from '@/core/utils/hooks/useKeyBoardWillShow';
import { Platform } from '@/core/utils/platformInfo';

/** What the panel below the text field is doing. */
export const InputFunction = { NONE: 'NONE', MORE: 'MORE', KEYBOARD: 'KEYBOARD', MEDIA: 'MEDIA' } as const;
export type InputFunction = keyof typeof InputFunction;

const ANIMATION = { duration: 150 };
/** Also for who wants no animations: if the panel jumps while the window turns, the messages don't stay at their end. */
const TURNING = { ...ANIMATION, reduceMotion: ReduceMotion.Never };
/** From this Android version on, the window can leave the keyboard's space to the panel. */
const ADJUSTS_NOTHING = 30;

function rememberKeyboardHeight(height: number) {
  globalVariable.heightKeyboardShow = height;
  if (!getKeyboardHeight()) setKeyboardHeight(height);
}

/**
 * The panel below the text field. It shows the attachments, or stays empty behind the keyboard so that the field is above
 * it. Both have the same height, so switching moves nothing. A browser makes room for its keyboard by itself.
 */
export function useInputPanel() {
  const isFocused = useIsFocused();
  const height = useSharedValue(0);
  const window = useWindowDimensions();
  const [current, setCurrent] = useState<InputFunction>(InputFunction.NONE);
  /** Ahead of `current`: keyboard events can come before the next render, and while the panel is closing. */
  const wantedRef = useRef(current);
  const closing = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(closing.current), []);

  /** On a phone on its side, a panel as high as the upright keyboard would end below the screen. */
  const highestPanel = 0.4 * window.height;

  const open = (wanted: InputFunction) => {
    wantedRef.current = wanted;
    setCurrent(wanted);
    const highest = wanted === InputFunction.MORE ? highestPanel : Infinity;
    height.set(withTiming(Math.min(globalVariable.heightKeyboardShow, highest), ANIMATION));
  };
  const close = () => {
    if (wantedRef.current === InputFunction.NONE) return;
    wantedRef.current = InputFunction.NONE;
    height.set(withTiming(0, ANIMATION));
    closing.current = setTimeout(() => setCurrent(wantedRef.current), ANIMATION.duration);
  };
  const dismiss = () => {
    close();
    keyboard.dismiss();
  };

  useKeyBoardWillShow(keyboardHeight => {
    if (!isFocused || !Platform.isNative) return;
    rememberKeyboardHeight(keyboardHeight);
    open(InputFunction.KEYBOARD);
    height.set(keyboardHeight);
  });
  useKeyBoardWillHide(() => {
    if (wantedRef.current === InputFunction.KEYBOARD) dismiss();
  });
  // Nothing is dismissed here: a modal has ended the keyboard, and its own field may have the focus by now.
  useKeyBoardHandler(isShown => {
    if (!isShown && wantedRef.current === InputFunction.KEYBOARD) close();
  });

  useEffect(() => {
    if (wantedRef.current !== InputFunction.MORE) return;
    height.set(withTiming(Math.min(globalVariable.heightKeyboardShow, highestPanel), TURNING));
  }, [height, highestPanel]);

  useEffect(() => {
    if (!isFocused) return undefined;
    keyboard.setInputMode(Number(Platform.Version) >= ADJUSTS_NOTHING ? 'nothing' : 'resize');
    return () => keyboard.setInputMode('default');
  }, [isFocused]);

  return {
    current,
    height,
    dismiss,
    isMoreOpen: () => wantedRef.current === InputFunction.MORE,
    setMoreFunction() {
      open(InputFunction.MORE);
      keyboard.dismiss();
    },
    onFieldFocus: () => (Platform.isNative ? open(InputFunction.KEYBOARD) : close()),
  };
}
