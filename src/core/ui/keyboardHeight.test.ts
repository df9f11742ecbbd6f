import { expect, test } from 'vitest';
import { setKeyboardHeight } from '@/core/storage/settings';
import { globalVariable, resetVariable } from '@/core/utils/globalVariable';
import { restoreKeyboardHeight } from './keyboardHeight';

test.each([
  ['a typical height while none is saved', undefined, 250],
  ['its saved height, even 0', 0, 0],
])('the keyboard starts with %s, and has it again after a reset', (_, saved, height) => {
  setKeyboardHeight(saved);
  restoreKeyboardHeight();
  expect(globalVariable.heightKeyboardShow).toBe(height);

  globalVariable.heightKeyboardShow = 300;
  setKeyboardHeight(300);
  resetVariable();
  expect(globalVariable.heightKeyboardShow).toBe(height);
});
