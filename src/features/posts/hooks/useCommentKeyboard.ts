import { useIsFocused } from '@react-navigation/core';
import { useEffect } from 'react';
import { keyboard } from '@/core/platform/keyboard';
import { getKeyboardHeight, setKeyboardHeight } from '@/core/storage/settings';
import { globalVariable } from '@/core/utils/globalVariable';

/** While the screen is in front: the window makes room for the keyboard, whose height is noted for the chat's panels. */
export function useCommentKeyboard() {
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused) return undefined;
    keyboard.setInputMode('resize');
    const stop = keyboard.onWillShow(height => {
      globalVariable.heightKeyboardShow = height;
      if (!getKeyboardHeight()) setKeyboardHeight(height);
    });
    return () => {
      stop();
      keyboard.setInputMode('default');
    };
  }, [isFocused]);
}
